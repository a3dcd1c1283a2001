// What a road does and sees: fingers, eyes and patience.

#include <fmt/format.h>

#include <random>
#include <unordered_set>

#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/Abs_Bouton.h"
#include "Scripts/UI/TextPro_RotatingCounter2.h"
#include "engine/core/Background.h"
#include "engine/core/Failure.h"
#include "engine/core/Time.h"
#include "engine/core/Utf.h"
#include "engine/core/Wait.h"
#include "engine/device/Dialogs.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/input/TextField.h"
#include "engine/input/Touch.h"
#include "engine/net/Http.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/visite/Play.h"

namespace {

using Kind = InputEvent::Kind;

bool IsOnScreen(Vec2 at) { return Rect{0, 0, Screen::Width(), Screen::Height()}.Contains(at); }

/// "Name", or "Parent/Name" where the parent may stand anywhere above.
bool IsCalled(const SceneObject& object, std::string_view path) {
    // Split at the last slash: for "A/B/C" the object must be C, and some object above it must
    // answer to "A/B" in turn. Without a slash, npos + 1 is 0 and the whole path is the name.
    const size_t slash = path.rfind('/');
    if (object.name != path.substr(slash + 1)) return false;
    if (slash == path.npos) return true;
    for (Ref<SceneObject> above = object.Parent(); above; above = above->Parent())
        if (IsCalled(*above, path.substr(0, slash))) return true;
    return false;
}

/// As it is read: without tags, on one line.
std::string Words(const Text& text) {
    std::string words;
    for (const TextCharacter& c : text.Layout().characters) {
        // No-break spaces, wide and narrow, and line breaks read as plain blanks, and the
        // left-to-right mark is left out. Otherwise texts that look alike would not compare as
        // equal.
        const bool blank = c.character == '\n' || c.character == 0xA0 || c.character == 0x202F;
        if (c.character != 0x200E) Utf::Append(words, blank ? U' ' : c.character);
    }
    return words;
}

/// Looked for once a frame: a robot asks for places again and again.
const std::vector<Ref<Camera>>& Cameras() {
    static std::vector<Ref<Camera>> cameras;
    static long frame = -1;
    // The exchange stores the new frame number and hands back the old one, so the search runs at
    // the first call of a frame. A camera may vanish before the frame ends, hence the test for
    // null in PixelOf().
    if (std::exchange(frame, Time::FrameCount()) != Time::FrameCount()) cameras = Scene::FindAll<Camera>();
    return cameras;
}

/// Where a place of an object is on the screen. What covers the game has a camera of its own, which draws later.
Vec2 PixelOf(const SceneObject& object, const Vec3& place) {
    Vec3 at = Camera::Main().ToScreen(place);
    for (const Ref<Camera>& other : Cameras()) {
        // The layers are bits: an object on layer 5 is drawn by cameras that have bit 32 set.
        if (!other || other->order <= 0 || !(other->layers & 1u << object.layer)) continue;
        // The last such camera that has the place on the screen wins; if none has, the main
        // camera's answer stands.
        if (const Vec3 there = other->ToScreen(place); IsOnScreen({there.x, there.y})) at = there;
    }
    return {at.x, at.y};
}
Vec2 PixelOf(const Text& text) { return PixelOf(text.Object(), text.WorldBounds().Center()); }

enum class Saying { Else, Part, Whole };
// Whole is tested first, since an exact match is also a partial one. The words are given in
// French, and OnScreen() supplies what may stand for them on the screen.
Saying Compare(const std::string& shown, const std::string& french) {
    const std::vector<std::string>& wanted = OnScreen(french);
    if (std::find(wanted.begin(), wanted.end(), shown) != wanted.end()) return Saying::Whole;
    const bool holds = std::any_of(wanted.begin(), wanted.end(), [&](const std::string& words) { return shown.find(words) != shown.npos; });
    return holds ? Saying::Part : Saying::Else;
}

/// The texts on the screen that say so, those that say nothing else first.
std::vector<Ref<Text>> Texts(const std::string& words) {
    // Two lists, because callers go through the result from the front: for "Play" the button
    // "Play" must come before a sentence that contains the word.
    std::vector<Ref<Text>> whole, part;
    for (const Ref<Text>& text : Scene::FindAll<Text>()) {
        if (!text->IsRunning() || text->color.a < 0.1f || text->WorldBounds().IsEmpty()) continue;
        const Saying says = Compare(Words(*text), words);
        if (says != Saying::Else && IsOnScreen(PixelOf(*text))) (says == Saying::Whole ? whole : part).push_back(text);
    }
    whole.insert(whole.end(), part.begin(), part.end());
    return whole;
}

// What is no button at all is not held back here; just a button can be switched off.
bool Reacts(const SceneObject& object) {
    const Ref<Abs_Bouton> button = object.Get<Abs_Bouton>();
    return !button || button->isActive;
}

/// Where a finger touches an area: in its middle, or beside what covers that.
std::optional<Vec2> Place(const TouchArea& area) {
    // Shares of the whole size from the middle: in an area 200 wide the second try is 60 to the
    // left, well inside the edge at 100. The first spot where the area itself answers is taken, so
    // a partly covered button still counts.
    for (Vec2 share : {Vec2{0, 0}, {-0.3f, 0}, {0.3f, 0}, {0, -0.3f}, {0, 0.3f}}) {
        const Vec2 at = PixelOf(area.Object(), area.Object().ToWorld(area.center + Vec3(area.size.x * share.x, area.size.y * share.y, 0)));
        if (IsOnScreen(at) && Touch::ObjectUnder(at) == Ref<SceneObject>(area.Object())) return at;
    }
    return {};
}

/// Wherever the screen is touched: such as the curtain below a pop-up.
bool TakesAnyTouch(const SceneObject& object) {
    const Ref<TouchArea> area = object.Get<TouchArea>();
    if (!area) return false;
    const Vec2 low = PixelOf(object, object.ToWorld(area->center - area->size * 0.5f)), high = PixelOf(object, object.ToWorld(area->center + area->size * 0.5f));
    return low.x <= 0 && low.y <= 0 && high.x >= Screen::Width() && high.y >= Screen::Height();
}

/// None while a finger does not reach it.
std::optional<Vec2> Place(const std::string& what) {
    if (Input::IsDiverted()) {  // a dialog covers the game
        // In a dialog the words must match as a whole, unlike in the game, where a part will do.
        for (const Ref<Text>& text : Scene::FindAll<Text>())
            if (IsCalled(text->Object(), "Dialog/Button") && (IsCalled(text->Object(), what) || Compare(Words(*text), what) == Saying::Whole)) return PixelOf(*text);
        return {};
    }
    for (const Ref<TouchArea>& area : Scene::FindAll<TouchArea>())
        if (area->IsRunning() && IsCalled(area->Object(), what) && Reacts(area->Object()))
            if (auto place = Place(*area)) return place;
    for (const Ref<Text>& text : Texts(what)) {
        const Vec2 at = PixelOf(*text);
        const Ref<SceneObject> under = Touch::ObjectUnder(at);
        // The text itself need not take touches. It is enough that it lies below the object
        // touched, or that this object lies below the text's parent, as with a label beside its
        // button.
        if (under && Reacts(*under) && (text->Object().IsBelow(*under) || under->IsBelow(*text->Object().Parent()))) return at;
    }
    return {};
}

std::string Names(const std::vector<Target>& targets) {
    std::string all;
    for (const Target& target : targets) all += (all.empty() ? "" : ", ") + target.name;
    return all.empty() ? "nothing" : all;
}

// Tests before it waits, so a condition that already holds costs no time. Condition and text are
// taken by value, because the coroutine may go on after the caller's temporaries are gone.
template <class Condition>
Task<> Await(Condition condition, std::string what, double patience) {
    const double until = Time::UnscaledNow() + patience;
    while (!condition()) {
        if (Time::UnscaledNow() > until) Fail(fmt::format("{} after {:.0f} s; a finger reaches {}", what, patience, Names(Touchable())));
        co_await UnscaledSeconds(0.1);
    }
}

// Gives a spot that both answers and can be seen. Place() is asked anew after each wait, because
// the target may have moved or been covered meanwhile.
Task<Vec2> Find(std::string what, double patience) {
    constexpr double LOOK = 0.6;  // as long as a player looks before he taps
    // The limit is for a target that answers but stays hidden; each round also gives Reach() the
    // full patience.
    for (const double until = Time::UnscaledNow() + patience;;) {
        co_await Reach(what, patience);
        co_await UnscaledSeconds(LOOK);
        // It went away while being looked at: start over instead of tapping an old spot.
        if (!Place(what)) continue;
        co_await PictureOfScreen(what);
        const auto at = Place(what);
        if (at && !IsHidden(*at)) co_return *at;
        if (at && Time::UnscaledNow() > until) Fail(what + " answers a finger, but cannot be seen");
    }
}

}  // namespace

// All that a finger can do now. With a dialog open these are its buttons alone, as the game below
// gets no touches.
std::vector<Target> Touchable() {
    std::vector<Target> targets;
    if (Input::IsDiverted()) {
        for (const Ref<Text>& text : Scene::FindAll<Text>())
            if (IsCalled(text->Object(), "Dialog/Button")) targets.push_back({Words(*text), PixelOf(*text)});
        return targets;
    }
    for (const Ref<TouchArea>& area : Scene::FindAll<TouchArea>()) {
        const SceneObject& object = area->Object();
        const bool answers = object.Get<Abs_Bouton>() || object.Get<TextField>();
        if (!area->IsRunning() || !answers || !Reacts(object)) continue;
        const Ref<SceneObject> parent = object.Parent();
        // Named "Parent/Name" where there is a parent, in the form that IsCalled() understands, so
        // a name from a failure message can be used in a road.
        if (auto at = Place(*area)) targets.push_back({(parent ? parent->name + "/" : "") + object.name, *at});
    }
    return targets;
}

std::string ScreenName() {
    // From the front to the back: a dialog lies over a pop-up, and a pop-up over the view.
    if (Dialogs::Shown()) return "Dialog";
    if (const auto popup = PopupManager::PopupActu()) return popup->Object().name;
    const auto view = GameController::CurVue();
    return view ? view->Object().name : "Start";
}

// Fingers

Task<> TapAt(Vec2 pixel) {
    // Seeded once, at the first tap; the same seed then gives the same row of slips and a run can
    // be repeated.
    static std::mt19937 hand(unsigned(Playing().seed));
    // The slip is meant for a screen 960 high: 5 becomes 10 pixels at a height of 1920. The
    // division by 57.3 turns degrees into radians.
    const float way = float(hand() % unsigned(Playing().slip + 1)) * Screen::Height() / 960, angle = float(hand() % 360) / 57.3f;
    // The finger lands exactly on the spot and slips from there, so the touch begins on the target
    // found.
    co_await Move(pixel, pixel + Vec2{std::cos(angle), std::sin(angle)} * way, 0.1);
    co_await NextFrame();
}

Task<> Tap(std::string what, double patience) {
    const Vec2 at = co_await Find(what, patience);
    Say("taps " + what);
    co_await TapAt(at);
}

// Holds the finger without any move between down and up, so that the press is not taken for a
// drag.
Task<> LongPress(std::string what, double seconds) {
    const Vec2 at = co_await Find(what, PATIENCE);
    Input::Push({Kind::FingerDown, at});
    co_await UnscaledSeconds(seconds);
    Input::Push({Kind::FingerUp, at});
    Say(fmt::format("held {} for {:.1f} s", what, seconds));
}

// Paced by real time, not by frames: a slow frame makes a larger step, not a longer move.
Task<> Move(Vec2 from, Vec2 to, double seconds) {
    Input::Push({Kind::FingerDown, from});
    co_await NextFrame();
    const double start = Time::UnscaledNow();
    for (float share = 0; share < 1;) {
        // Cut off at 1, so the last move lands exactly on the goal before the finger goes up. If
        // half the time has passed, the finger is halfway.
        share = std::min(1.f, float((Time::UnscaledNow() - start) / seconds));
        Input::Push({Kind::FingerMove, Lerp(from, to, share)});
        co_await NextFrame();
    }
    Input::Push({Kind::FingerUp, to});
    co_await NextFrame();
}

// The way is given in shares of the screen: {0, 0.2} moves by a fifth of its height, whatever its
// size.
Task<> Drag(std::string what, Vec2 by) {
    const Vec2 at = co_await Find(what, PATIENCE);
    co_await Move(at, at + Vec2{by.x * Screen::Width(), by.y * Screen::Height()}, 0.6);
    Say("dragged " + what);
}

Task<> Scroll(std::string list, std::string to) {
    constexpr int MOST = 20;  // drags down the list, then as many up
    auto isThere = [&] {
        const auto at = Place(to);
        return at && !IsHidden(*at);
    };
    for (int i = 0; i < 2 * MOST && !isThere(); ++i) {
        // The first 20 drags go one way and the next 20 the other, so the list may stand anywhere
        // at the start. The pause after each lets it come to rest before the goal is looked for.
        co_await Drag(list, {0, i < MOST ? 0.2f : -0.2f});
        co_await UnscaledSeconds(0.5);
    }
    // Passes at once if the goal was found, and otherwise fails with what a finger reaches
    // instead.
    co_await Reach(to, 1);
}

Task<> Swipe(Vec2 from, Vec2 to) {
    const Vec2 size = Screen::Size();
    co_await Move({from.x * size.x, from.y * size.y}, {to.x * size.x, to.y * size.y}, 0.15);
    Say("swiped");
}

Task<> Type(std::string text) {
    co_await Await([] { return Input::IsDiverted() || TextField::Selected(); }, "no field takes text", PATIENCE);
    // Goes by characters, not bytes, so an accented letter is typed in one piece. A backspace in
    // the text is sent as a key.
    for (char32_t c : Utf::ToCharacters(text)) {
        if (c == '\b') Input::Type(Key::Backspace);
        else Input::Type(Utf::FromCharacters({&c, 1}));
        co_await UnscaledSeconds(0.05);
    }
    Say("typed " + text);
}

// Eyes

bool Sees(const std::string& what) {
    if (!Texts(what).empty()) return true;
    for (const Ref<Drawable>& drawn : Scene::FindAll<Drawable>()) {
        bool called = false;
        // A name also stands for all that is drawn below it, so an object without a picture of its
        // own is seen through its children.
        for (Ref<SceneObject> object = drawn->Object(); object && !called; object = object->Parent()) called = IsCalled(*object, what);
        const Vec3 at = called ? Camera::Main().ToScreen(drawn->WorldBounds().Center()) : Vec3();
        if (called && drawn->IsRunning() && !drawn->WorldBounds().IsEmpty() && IsOnScreen({at.x, at.y})) return true;
    }
    return false;
}
std::set<std::string> SeenNow() {
    std::set<std::string> names;
    std::unordered_set<const SceneObject*> known;
    for (const Ref<Drawable>& drawn : Scene::FindAll<Drawable>()) {
        if (!drawn->IsRunning() || drawn->WorldBounds().IsEmpty() || !IsOnScreen(PixelOf(drawn->Object(), drawn->WorldBounds().Center()))) continue;
        // Stops at the first object already known, as its name and those above it were entered
        // then.
        for (Ref<SceneObject> object = drawn->Object(); object && known.insert(&*object).second; object = object->Parent()) {
            names.insert(object->name);
            if (const Ref<SceneObject> parent = object->Parent()) names.insert(parent->name + "/" + object->name);
        }
    }
    return names;
}
bool Reaches(const std::string& what) { return Place(what).has_value(); }

// Tells whether a spot that answers shows nothing of its object. The frame is drawn with the
// object's pictures and once more without them; if no pixel differs, something else covers them.
// This is costly, so it is asked for single targets and not for whole lists.
bool IsHidden(Vec2 pixel) {
    const Ref<SceneObject> touched = Input::IsDiverted() ? nullptr : Touch::ObjectUnder(pixel);
    // Dialog buttons, and areas that span the whole screen, are not tested: a curtain may well
    // have nothing to show.
    if (!touched || TakesAnyTouch(*touched)) return false;
    std::vector<Ref<Drawable>> drawn;  // an area may stand for pictures beside it
    // Climbs until an object has something drawn at or below it.
    for (Ref<SceneObject> shown = touched; shown && drawn.empty(); shown = shown->Parent()) drawn = shown->GetAll<Drawable>(false);
    Renderer::DrawFrame();
    const Picture with = Gpu::ReadScreen();
    std::vector<std::optional<Rect>> clips;
    for (const Ref<Drawable>& part : drawn) {
        const Vec3 corner = part->WorldBounds().low;
        // An empty clip hides the part for one frame; the old clip is kept in the same order as
        // the parts.
        clips.push_back(std::exchange(part->clip, Rect{corner.x, corner.y, 0, 0}));  // nobody is told, unlike when it is switched off
    }
    Renderer::DrawFrame();
    // Must be put back for all parts before returning, or they would stay cut away. The frame read
    // next is already drawn and does not change by it.
    for (size_t i = 0; i < drawn.size(); ++i) drawn[i]->clip = clips[i];
    return Gpu::ReadScreen().rgba == with.rgba;
}

Task<> See(std::string what, double patience) {
    co_await Await([what] { return Sees(what); }, what + " cannot be seen", patience);
}
Task<> Reach(std::string what, double patience) {
    co_await Await([what] { return Reaches(what); }, what + " cannot be touched", patience);
}
Task<> Gone(std::string what, double patience) {
    co_await Await([what] { return !Sees(what); }, what + " is still there", patience);
}

// Waits until requests, loads and rolling counters are done and the targets have stayed the same
// for 0.7 s in a row. Any change starts that span anew.
Task<> Rest(double patience) {
    constexpr double STILL = 0.7;
    const double until = Time::UnscaledNow() + patience;
    std::vector<Target> before;
    for (double since = Time::UnscaledNow(); Time::UnscaledNow() - since < STILL;) {
        bool busy = Http::Running() > 0 || Loading::Count() > 0;
        for (const auto& counter : Scene::FindAll<TextPro_RotatingCounter2>()) busy |= counter->AnimeEnCours() || counter->AnimeEnCoursXY();
        std::vector<Target> now = Touchable();
        // No target at all counts as unrest: a show or a change of view takes the touches for a
        // while. The first round starts anew too, as there is nothing earlier to compare with.
        if (busy || now.empty() || now != before) since = Time::UnscaledNow();
        before = std::move(now);
        if (Time::UnscaledNow() > until) Fail(fmt::format("no rest after {:.0f} s", patience));
        co_await UnscaledSeconds(0.1);
    }
}

// Pictures

Task<> TakePicture(std::string name) {
    static int number = 0;
    // The name becomes part of a file name, where a slash would mean a folder.
    for (char& c : name)
        if (c == '/' || c == ' ') c = '-';
    co_await NextFrame();
    co_await NextFrame();  // the one before is drawn now, with all that lies over it
    // The number runs through all pictures, so that they sort in the order taken: 3 is written as
    // 03.
    Files::Write(fmt::format("{}/{:02}-{}.png", Playing().folder, ++number, name), Gpu::ReadScreen().Png());
}

Task<> PictureOfScreen(std::string tapped) {
    static std::vector<std::string> taken;
    const std::string name = ScreenName() + "-" + tapped;
    // One picture for each pair of screen and target; a robot that taps the same button again adds
    // none.
    if (std::count(taken.begin(), taken.end(), name)) co_return;
    // Noted before the wait, so a second call during it does not take the same picture.
    taken.push_back(name);
    co_await TakePicture(name);
}
