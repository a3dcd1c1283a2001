// What holds whenever the home view is at rest: nothing is left over of what came before.

#include <fmt/format.h>

#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/Caverne/ChasseAuTresor.h"
#include "Scripts/CoinPusher/BulleParlerCochon.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/CoinPusher/InfoBulleGainsJackpot.h"
#include "Scripts/CoinPusher/Machines/StartMachine.h"
#include "Scripts/CoinPusher/NiveauCoinPusher.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Merge/MiniJeux/MiniJeux.h"
#include "Scripts/Models/Joueur/ModelTuto.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/PopUps/PopupsInterActions.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/UI/RoundedRectMask.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Background.h"
#include "engine/device/Dialogs.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScreenImage.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/input/Touch.h"
#include "engine/net/Http.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/visite/Play.h"

namespace {

bool IsCovered() { return PopupManager::HasPopup() || Dialogs::Shown() || FenetreDoublure::Ouverte(); }
bool Plays() { return Vue_CoinPusher::BilleEnCours || VariablesGlobales::MiniJeuEnCours || VariablesGlobales::attaqueEnCours; }

/// By the view's word: its buttons may be missing. While the mascot teaches, only they tell.
bool AwaitsLaunch(const Vue_CoinPusher& view) {
    // One launcher within reach is enough under the mascot, who may allow just one side.
    return ModelTuto::GetTutoActu() ? Reaches("Lanceurs/Gauche") || Reaches("Lanceurs/Droite") : view.AttendLancer();
}

/// What covers the screen, lies over what is drawn at this place, and lets it shine through.
std::string Veils(int place) {
    // Pictures that are this faint or fainter count as gone, so the last trace of a fade is not
    // reported.
    constexpr float FAINT = 0.02f;
    std::string veils;
    const bool explains = IsExplained();
    for (const Ref<SpriteRenderer>& sprite : Scene::FindAll<SpriteRenderer>()) {
        if (!sprite->IsSeen() || sprite->color.a <= FAINT) continue;
        if (explains && sprite->Get<RoundedRectMask>()) continue;  // it lights what is spoken of
        // Both corners are taken to the screen by the main camera; a picture is a veil when it
        // reaches or passes all four edges. One that leaves a strip free at any side is not.
        const Box box = sprite->WorldBounds();
        const Vec3 low = Camera::Main().ToScreen(box.low), high = Camera::Main().ToScreen(box.high);
        const bool covers = low.x <= 0 && low.y <= 0 && high.x >= Screen::Width() && high.y >= Screen::Height();
        // Strictly greater: what is drawn at the same place or before it cannot lie over it.
        if (covers && Renderer::PlaceOf(sprite->Object()) > place) veils += " " + sprite->Object().name;
    }
    // These images have no place compared: each that runs and is not faint is a veil, whatever
    // place was asked for.
    for (const Ref<ScreenImage>& image : Scene::FindAll<ScreenImage>())
        if (image->IsRunning() && image->color.a > FAINT) veils += " " + image->Object().name;
    return veils;
}

/// In a mini-game: its hint for who touches nothing, and the header.
bool LeadsNowhere(const SceneObject& button) {
    const Ref<SceneObject> header = Scene::Find("Header");
    return button.name == "Ecran" || (header && button.IsBelow(*header));
}

bool Holds(const TouchArea& area, const Vec3& place) {
    // Measured in the area's own space, so a moved or scaled object needs no extra care. With a
    // width of 100, offsets between -50 and 50 are inside, and the edge itself is not.
    const Vec3 off = area.Object().ToLocal(place) - area.center;
    return std::abs(off.x) < area.size.x / 2 && std::abs(off.y) < area.size.y / 2;
}

}  // namespace

// True while a speech bubble is active or the table of jackpot gains is out. Veils() then forgives
// masked pictures, as they belong to the explanation.
bool IsExplained() {
    return std::ranges::any_of(Scene::FindAll<BulleParlerCochon>(), [](const auto& bubble) { return bubble->IsActive(); }) ||
           std::ranges::any_of(Scene::FindAll<InfoBulleGainsJackpot>(), [](const auto& table) { return table->isBulleAfficher; });
}

// Home is a state, not just a view: the pusher view is current, nothing covers it, no ball,
// mini-game or attack is under way, and a launch is awaited. Any other kind of view gives null in
// the cast and ends the test at once.
bool IsHome() {
    const Ref<Vue_CoinPusher> view = GameController::CurVue().As<Vue_CoinPusher>();
    return view && !IsCovered() && !Plays() && AwaitsLaunch(*view);
}

// Finds buttons that are seen but whose touches go to another button drawn behind them. For each
// visible button it asks what a finger in its middle would hit, then compares the drawing places
// of the two. Empty when nothing is wrong.
std::string Covered() {
    std::string wrong;
    for (const Ref<TouchArea>& area : Scene::FindAll<TouchArea>()) {
        SceneObject& shown = area->Object();
        const Ref<SpriteRenderer> picture = shown.Get<SpriteRenderer>();
        // Just buttons that a player takes for one are asked: running, with a picture of their own
        // that is seen and at least half opaque.
        if (!area->IsRunning() || !shown.Get<Abs_Bouton>() || !picture || !picture->IsSeen() || picture->color.a < 0.5f) continue;
        const Vec3 place = shown.ToWorld(area->center), middle = Camera::Main().ToScreen(place);
        if (area->within && !Holds(*area->within, place)) continue;  // its list is cut there
        const Vec2 pixel{middle.x, middle.y};
        const TouchHit hit = Touch::Find(pixel);
        if (!hit || Touch::ObjectUnder(pixel) != Ref<SceneObject>(hit.Object())) continue;  // a dialog lies over the game
        SceneObject& answers = hit.Object();
        // A button may hold another one, so an answer from above or below in the same branch is no
        // mistake.
        if (&answers == &shown || !answers.Get<Abs_Bouton>() || answers.IsBelow(shown) || shown.IsBelow(answers)) continue;
        // The frontmost of its pictures counts. It stays -1 for a button that draws nothing, which
        // has no place to compare and is not reported.
        int front = -1;  // an area may lie over pictures of its own
        for (const Ref<Drawable>& drawn : answers.GetAll<Drawable>()) front = std::max(front, Renderer::PlaceOf(drawn->Object()));
        // If the shown button is drawn at 40 and the frontmost picture of the answering one at 25,
        // the player sees the first and hits the second. At 45 the second is in front, and rightly
        // answers.
        if (front >= 0 && front < Renderer::PlaceOf(shown)) wrong += fmt::format("Where {} shows, {} answers. ", shown.name, answers.name);
    }
    return wrong;
}

/// Who sees no adverts takes the tokens of all videos at once, and cannot leave before.
constexpr const char* ALL_VIDEOS = "Videos/Lire";

/// The other places of the game, those that lie over others first.
const struct Elsewhere {
    // Just for the messages; nothing looks a place up by it.
    const char* name;
    // Several may be true at once, as with the shop opened over the map. The first in the table
    // then decides, so a new entry must stand before those it can cover.
    bool (*isHere)();
    // Whether the header must be there: both a missing one and one too many are reported.
    bool hasHeader;
} ELSEWHERE[] = {
    {"free tokens", [] { return Sees("Jetons/Fermer") || Reaches(ALL_VIDEOS); }, false},
    {"shop", BoutiquePermanente::IsOpen, true},
    {"albums", [] { return Vue_Collections::CollectionActu && Vue_Collections::CollectionActu->Object().IsActive(); }, true},
    {"hunt's panel", [] { return bool(Scene::FindFirst<ChasseAuTresor>()); }, false},
    {"given gifts", [] { return Sees("VueCadeauLivres"); }, false},
    {"cave", Vue_CoinPusher::isOnCaverne, true},
    {"map", Vue_CoinPusher::isOnMap, true},
};

// Says whether the screen has settled at one of the places in the table, so that it is fair to
// judge it. Home is left out, as Leftovers() has its own checks for it.
bool RestsElsewhere() {
    // Requests and loads under way may still change what is shown, and a cover or the mascot
    // blocks the ways on for a good reason.
    const bool busy = IsCovered() || Plays() || ModelTuto::GetTutoActu() || Http::Running() > 0 || Loading::Count() > 0;
    if (busy || IsHome() || !GameController::CurVue().As<Vue_CoinPusher>()) return false;
    return std::ranges::any_of(ELSEWHERE, [](const Elsewhere& place) { return place.isHere(); }) &&
           !Touchable().empty();  // a show takes all touches until it is over
}

/// The player may go on from there, and nothing stands in his way.
std::string LeftoversElsewhere() {
    if (!RestsElsewhere()) return "";
    for (const Elsewhere& place : ELSEWHERE) {
        if (!place.isHere()) continue;
        std::string wrong;
        constexpr const char* WAYS_ON[] = {"Fermer", "Fermer/Bouton", "Menu/Bouton", "Commun/Bouton", "CarteVolante/Zone", "Boutons/Choix", ALL_VIDEOS};
        // One way that a finger reaches is enough. The list serves all places, so a way on with a
        // new name has to be added here.
        if (std::ranges::none_of(WAYS_ON, Reaches)) wrong += fmt::format("{}: no way leads on. ", place.name);
        const bool header = Navigation::HeaderAffiche && Sees("Navigation/Header");
        if (header != place.hasHeader) wrong += fmt::format("{}: {} header. ", place.name, header ? "a" : "no");
        // Just the frontmost place is judged; those beneath it may rightly have no way on and
        // another header.
        return wrong;
    }
    return "";
}

// Tells whether the player is stuck: one target that would really do something is enough. Being in
// reach of a finger is not, because a button may take the touch and still ignore it while others
// alone are allowed.
bool CanGoOn() {
    if (ModelTuto::GetTutoActu() && Vue_CoinPusher::isOnCaverne()) return true;  // the mascot waits for a swipe there
    if (Vue_CoinPusher::BilleEnCours) return !Touchable().empty();  // ten balls at once may roll for minutes
    const std::vector<Ref<SceneObject>>& only = BoutonSprite::GetAutoriseOnly();
    return std::ranges::any_of(Touchable(), [&](const Target& target) {
        const Ref<SceneObject> touched = Touch::ObjectUnder(target.at);
        const Ref<BoutonSprite> button = touched ? touched->Get<BoutonSprite>() : nullptr;
        // With a dialog open each target is one of its buttons. What has no BoutonSprite, or one
        // that can be clicked at any time, is not bound by the list of allowed buttons.
        if (Input::IsDiverted() || !button || button->ToujoursCliquable) return true;
        // An empty list means no restriction. Otherwise the target must be in the list itself, or
        // in a pop-up that lies above the tutorial.
        if (!only.empty() && std::ranges::find(only, touched) == only.end() && !PopupManager::EstAuDessusDuTuto(*touched, only)) return false;
        // In a mini-game without a pop-up, the header and the hint do not count as a way to go on
        // with it.
        return !MiniJeux::instanceMiniJeu || PopupManager::HasPopup() || !LeadsNowhere(*touched);
    });
}

/// What a mini-game offers lies under no veil, unless the mascot leads elsewhere.
std::string LeftoversInGame() {
    // A cover, a restriction to some buttons, or data still on its way explains a veil, so nothing
    // is judged until these are gone.
    if (IsCovered() || !BoutonSprite::GetAutoriseOnly().empty() || Http::Running() > 0 || Loading::Count() > 0) return "";
    std::string wrong;
    for (const Target& target : Touchable()) {
        const Ref<SceneObject> button = Touch::ObjectUnder(target.at);
        if (!button || LeadsNowhere(*button)) continue;
        // Stays at -1 for a button without pictures, for which no veil is looked for.
        int front = -1;
        for (const Ref<Drawable>& drawn : button->GetAll<Drawable>()) front = std::max(front, Renderer::PlaceOf(drawn->Object()));
        const std::string veils = front < 0 ? "" : Veils(front);
        if (!veils.empty()) wrong += fmt::format("Over {} lies{}. ", target.name, veils);
    }
    return wrong;
}

// Picks the checks that suit the current state and returns all that is wrong as one text, empty
// when all is well. The mini-game is asked first, as it has rules of its own; then home is told
// from the other places. Compare() calls this again and again, so a passing fault is no failure
// yet.
std::string Leftovers() {
    const Ref<Vue_CoinPusher> view = GameController::CurVue().As<Vue_CoinPusher>();
    if (MiniJeux::instanceMiniJeu) return LeftoversInGame();
    if (!IsHome()) return LeftoversElsewhere();
    // The mascot's lessons limit the buttons and cover parts of the view, which the checks below
    // would take for leftovers.
    if (ModelTuto::GetTutoActu()) return "";
    std::string wrong;
    // Collects instead of stopping at the first fault, so one message tells the whole state.
    auto check = [&](bool right, const std::string& what) {
        if (!right) wrong += what + ". ";
    };
    check(Navigation::HeaderAffiche && Sees("Navigation/Header"), "no header");
    check(Navigation::FooterAffiche && Sees("Navigation/Footer"), "no footer");
    check(Reaches("Lanceurs/Gauche") && Reaches("Lanceurs/Droite"), "a launch button does not answer");
    check(Reaches("Menu/Bouton"), "the header's menu button does not answer");
    // Below state 1 the button is not asked for; the check then passes by its first half.
    check(ModelPrincipal::EtatBoutique < 1 || Reaches("Plus/Bouton"), "the header's \"+\" does not answer");
    check(BoutonSprite::GetAutoriseOnly().empty(), "some buttons only take clicks");
    check(PopupsInterActions::CanShowRewards(), "pop-ups are held back");

    // The view is not null here, since IsHome() held above. A page without a level makes at()
    // throw.
    const NiveauCoinPusher& level = *view->Niveaux().at(size_t(view->PageActuelle()));
    // The text of the launcher serves as the mark: what covers the screen and is drawn after it
    // would dim the launcher too.
    const std::string veils = Veils(Renderer::PlaceOf(level.GetMachineStart()->Object().GetInChildren<Text>()->Object()));
    check(veils.empty(), "a veil is left:" + veils);
    for (const Ref<CochonCoinPusher>& mascot : Scene::FindAll<CochonCoinPusher>()) {
        if (mascot->Object().Parent()->name != "PorteCochon") continue;
        // Off by 0.05 both ways is a distance of about 0.07 and passes; 0.08 both ways is about
        // 0.11 and does not.
        const Vec3 off = mascot->Object().Position() - level.GetPosCochon()->Position();
        check(mascot->IsRunning() && off.Length() < 0.1f, fmt::format("the mascot stands {:.1f} {:.1f} beside his place", off.x, off.y));
    }
    return wrong;
}
