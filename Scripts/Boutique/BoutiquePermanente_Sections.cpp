// What the shop sells: each section's cards, and what a purchase brings.

#include <algorithm>
#include <numeric>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Boutique/BoutiquePermanente.h"
#include "Scripts/Boutique/CarteBoutique.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Boutique/ModelAchatBoucliers.h"
#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/Boutique/ModelAchatPromos.h"
#include "Scripts/CoinPusher/CompteurBouclier.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPastillesNotifs.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/Params/ParamsAchatsMedailles.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/data/Templates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

using B = BoutiquePermanente;

// Rebuilds the whole list from the models: the old cards go, then each section lays itself out
// from y downward and leaves y at its own bottom edge. The calls therefore stand in the order in
// which the sections show. It runs again after purchases and server updates, so cards and places
// kept from an earlier run are void afterwards.
void B::Remplir() {
    for (Ref<SceneObject> carte : contenu->Children()) Scene::Destroy(carte);
    // Copied before places is cleared, because sectionVue is an index into the old list and the
    // same section may have another index, or none, in the new one.
    const Place vue = sectionVue >= 0 ? places[size_t(sectionVue)] : Place{};
    places.clear();
    cartesBilles.clear();
    carteGratuite = {};
    y = hautVisible / 2;
    sectionVue = -1;
    const bool complete = ModelPrincipal::EtatBoutique >= 1;  // at first it sells balls only
    const bool promo = ModelAchatPromos::PromoEnCours();
    if (complete && promo) Promotion();
    if (complete) {
        const Offres jetons = Jetons();
        // The token section counts as promoted once one of its offers has a countdown, while balls
        // and shields follow the running promotion.
        Section(TypeAchatBoutique::Jetons, ModelTexte::BOUTIQUE_TITRE_JETON(), jetons,
                std::any_of(jetons.begin(), jetons.end(), [](const auto& offre) { return bool(offre.reste); }));
    }
    Section(TypeAchatBoutique::Billes, ModelTexte::BOUTIQUE_TITRE_BILLE_OFFRE(), Billes(), promo);
    if (complete && ModelPrincipal::AfficheBoucliersDansBoutique())
        Section(TypeAchatBoutique::Boucliers, ModelTexte::GetTexteBoucliers(-1), Boucliers(), promo);
    if (!modeTuto && ModelJoueur::medailles >= 0) Section(TypeAchatBoutique::Medailles, ModelTexte::GetTexte(1200), Medailles(), false);
    // The last section may come up to the awning too.
    const float derniere = places.empty() ? 0 : places.back().y;
    // The list scrolls by what hangs below the visible area, or further if the last section needs
    // it to reach the top. With hautVisible 10 and y ending at -12, 7 units hang below; if the
    // last section starts 9 units down, 9 is used.
    liste->SetContentOverflowY(0, std::max({0.f, -y - hautVisible / 2, derniere}));
    // What he looks at stays in view when a section above it has come or gone.
    for (const Place& place : places)
        if (place.type == vue.type && place.y != vue.y) liste->SetScrollPositionYUnit(contenu->LocalPosition().y + place.y - vue.y, 0);
    masque->ForceMaj();

    // What the hand pointed at stands elsewhere now.
    if (!tutoMontre) return MainTuto::HideMain();
    // The hand is taken down first and shown again only once the list stands at the balls, so that
    // it points at the new cards.
    CacherTuto();
    Defiler(TypeAchatBoutique::Billes, false);
    MontrerTuto();
}

// Only the first byte changes. The cast is needed because toupper is undefined for negative
// values, which a plain char may hold for accented letters in UTF-8.
static std::string Majuscule(std::string titre) {
    if (!titre.empty()) titre[0] = char(std::toupper(static_cast<unsigned char>(titre[0])));
    return titre;
}

// Hangs a card with its top edge at y, so its centre lies half its height lower. It leaves y
// alone: the caller moves it once a row is full, which lets several cards share a row.
B::Carte B::AjouterCarte(const char* modele, const ContenuCarte& offre, float x, float hauteur) {
    auto carte = Templates::Instantiate<CarteBoutique>(modele, contenu);
    carte->Init(offre, {this, &B::FinOffre});
    carte->Object().SetLocalPosition({x, y - hauteur / 2, 0});
    return carte;
}

// Adds a title and its cards below what is already there. Without offers it adds neither, and the
// section gets no entry in places.
void B::Section(TypeAchatBoutique type, const std::string& titre, const Offres& offres, bool promo) {
    if (offres.empty()) return;
    Ref<SceneObject> bandeau = Templates::Instantiate("Boutique/Titre", contenu);
    bandeau->SetLocalPosition({0, y - HAUTEUR_TITRE / 2, 0});
    bandeau->GetInChildren<Text>(true)->SetText(Majuscule(titre));
    // A place counts downward from the top of the list, while y falls: with hautVisible 10, a y of
    // 5 gives 0 and a y of -2 gives 7. It is taken before the title's height is subtracted, so it
    // marks the title and not the first card.
    places.push_back({type, hautVisible / 2 - y, Majuscule(titre), promo, bandeau});
    y -= HAUTEUR_TITRE;

    constexpr size_t PAR_RANG = 3;
    Texte::Textes prix, nombres;
    // The first token card noted becomes carteGratuite. This relies on Jetons() putting the free
    // card ahead of the packs, and on the welcome card, which may precede it, not being noted.
    const auto noter = [&](const Carte& carte) {
        if (type == TypeAchatBoutique::Billes) cartesBilles.push_back(carte);
        if (type == TypeAchatBoutique::Jetons && !carteGratuite) carteGratuite = carte->Object();
    };
    // The header does not advance i; each branch does. The last one moves by at least one card,
    // since the offer at i is known there to have no levels.
    for (size_t i = 0; i < offres.size();) {
        if (offres[i].bienvenue) {
            constexpr float HAUTEUR = 1.65f;
            AjouterCarte("Boutique/Bienvenue", offres[i++], 0, HAUTEUR);
            y -= HAUTEUR;
            continue;
        }
        // Filled levels are what sends an offer to a wide card, which takes a row for itself.
        if (!offres[i].billes.empty()) {
            noter(AjouterCarte("Boutique/CarteLarge", offres[i++], 0, HAUTEUR_CARTE_LARGE));
            y -= HAUTEUR_CARTE_LARGE;
            continue;
        }
        // A row takes up to three small cards and ends early before a wide one, so five small
        // offers in a run make a row of three and a row of two.
        size_t fin = i;
        while (fin < offres.size() && fin < i + PAR_RANG && offres[fin].billes.empty()) ++fin;
        for (const size_t debut = i; i < fin; ++i) {
            // Centres the row whatever its length: three cards stand at -1, 0 and 1 card widths,
            // two at -0.5 and 0.5, a single one at 0.
            const auto carte = AjouterCarte("Boutique/Carte", offres[i], (float(i - debut) - float(fin - debut - 1) / 2) * LARGEUR_CARTE, HAUTEUR_CARTE);
            prix.push_back(carte->txtPrix);
            nombres.push_back(carte->txtNombre);
            noter(carte);
        }
        y -= HAUTEUR_CARTE;
    }
    // Fitted once for the section and not row by row, so that a short last row matches those above
    // it.
    Texte::FitTextsSize(prix);
    Texte::FitTextsSize(nombres);
    y -= 0.3f;
}

// Cards call this in every frame once their countdown has run out, and several may do so at once.
// The two guards turn that into one request at a time, begun at least five seconds after the last.
void B::FinOffre() {
    constexpr double ENTRE_MAJ = 5;  // its end by the server's clock may come later than by ours
    if (majEnCours || Time::UnscaledNow() < prochaineMaj) return;
    prochaineMaj = Time::UnscaledNow() + ENTRE_MAJ;
    // The screen cover doubles as the mark that a request is running, so it must be released when
    // the answer comes, whether it succeeded or not.
    majEnCours = std::make_unique<CouvreEcran>("MajBoutiqueFinPromo", 0.3f, false);
    ActionsBoutique::MajBoutique({this, [this](bool) {
        // If the offer is still listed with no time left, its new card calls FinOffre again and
        // the delay decides when to ask next.
        majEnCours.reset();
        Remplir();
    }}, false, false);
}

// The promotion

void B::Promotion() {
    constexpr float HAUTEUR = 3.1f;
    const auto& titres = ModelTexte::BOUTIQUE_PROMOS_TITRES;
    // The cast also turns a negative number into a huge one, so that both ends of the range are
    // refused by one test and the shop then opens without this section.
    if (size_t(ModelAchatPromos::NumPromo) >= titres.size()) return;
    const std::string titre = ModelTexte::GetTexte(1282);
    Ref<SceneObject> bandeau = Templates::Instantiate("Boutique/Titre", contenu);
    bandeau->SetLocalPosition({0, y - HAUTEUR_TITRE / 2, 0});
    bandeau->GetInChildren<Text>(true)->SetText(titre);
    // The place is 0 because Remplir() calls this before the other sections, while y is still at
    // the top.
    places.push_back({TypeAchatBoutique::Promos, 0, titre, true, bandeau});
    y -= HAUTEUR_TITRE;
    // This card sells nothing itself: its button carries the title of the ball section and scrolls
    // there.
    ContenuCarte promo{.nombre = ModelTexte::GetTexte(titres[size_t(ModelAchatPromos::NumPromo)]), .detail = ModelTexte::GetTexte(1286),
                        .prix = Majuscule(ModelTexte::BOUTIQUE_TITRE_BILLE_OFFRE()),
                        .acheter = {this, [this](Ref<SceneObject>) { Defiler(TypeAchatBoutique::Billes, true); }}};
    // Gives the card a countdown, whose end leads to FinOffre() like that of a limited offer.
    promo.reste = &ModelAchatPromos::TempsRestant;
    // Not awaited: the layout goes on at once, and the picture comes when it is ready.
    MontrerImagePromo(AjouterCarte("Boutique/Promo", promo, 0, HAUTEUR));
    y -= HAUTEUR + 0.3f;
}

// The card is passed by value because the coroutine outlives the call that started it.
Task<> B::MontrerImagePromo(Carte carte) {
    const Shared<Sprite> image = co_await ModelAchatPromos::GetImagePromo();
    // Remplir() may have destroyed the card during the wait. Without a picture the card stays as
    // its template made it.
    if (!image || !carte) co_return;
    const Ref<SpriteRenderer> cadre = carte->Object().FindChild("Image")->Get<SpriteRenderer>();
    // The frame's size is read first and put back afterwards, so that the new picture's own
    // dimensions do not change the layout.
    const Vec2 taille = cadre->Size();
    cadre->SetSprite(image);
    cadre->SetSize(taille);
    cadre->SetAlpha(1);
}

// Tokens

/// The more an offer brings than those before it, the larger its pile.
static std::string Tas(size_t rang, const char* icone) {
    // Ranks 0 to 3 show one, two, three and five icons, and higher ranks keep the five.
    static constexpr const char* TAS[] = {"{i}", "{i}{i}", "{i}\n{i}{i}", "{i}{i}\n{i}{i}{i}"};
    return Texte::Replace(TAS[std::min(rang, std::size(TAS) - 1)], {"{i}"}, {icone});
}

static std::string Prix(int nombre, const char* icone) { return Texte::ToSpacedString(nombre) + Texte::THIN_SPACE + icone; }

// Lists the welcome offer if there is one, then the free tokens, then the packs. Section() depends
// on the free card coming before the packs.
B::Offres B::Jetons() {
    const int gratuits = ModelJetonsGratuits::JetonsGratuitsRestantGlobal();
    Offres offres;
    const ContenuCarte gratuite{.icone = Texte::ICONE_JETON, .nombre = Texte::ToSpacedString(gratuits), .detail = ModelTexte::GetTexteJetons(gratuits),
                                .prix = ModelTexte::GetTexte(1244), .acheter = {this, [this](Ref<SceneObject>) { DemanderEspaceGratuit(); }},
                                .attend = ModelPastillesNotifs::NotifsJetonsGratuitsAll() > 0};
    const auto ajouter = [&](const Shared<OffreJeton>& pack, size_t rang) {
        // The pack is captured by value, as the button is pressed long after this loop has ended.
        ContenuCarte offre{Tas(rang, Texte::ICONE_JETON), Texte::ToSpacedString(pack->nb_jetons), ModelTexte::GetTexteJetons(pack->nb_jetons), pack->PrixAffiche(),
                            {this, [this, pack](Ref<SceneObject> carte) { AcheterJetons(pack, carte->Get<CarteBoutique>()->txtNombre->Object()); }}, pack->isSpecial, pack->isWelcome};
        // The welcome card says amount and unit in one sentence, so nombre is composed from both
        // before detail is overwritten.
        if (pack->isWelcome) {
            offre.nombre = Texte::Replace(ModelTexte::GetTexte(1198), {"{nb}", "{txtJetons}"}, {offre.nombre, offre.detail});
            offre.detail = ModelTexte::GetTexte(1196);
        }
        // Ordinary packs get no countdown, so they neither expire nor mark the section as
        // promoted.
        if (pack->isSpecial || pack->isWelcome) offre.reste = [pack] { return pack->TempsRestant(); };
        offres.push_back(offre);
    };
    if (const auto bienvenue = ModelAchatJetons::OffreWelcome()) ajouter(bienvenue, 0);
    offres.push_back(gratuite);
    // Counted apart from offres.size(), so that the welcome and free cards do not enlarge the
    // piles: the first pack shows one icon.
    size_t rang = 0;
    for (const auto& pack : ModelAchatJetons::GetOffres(0)) ajouter(pack, rang++);
    return offres;
}

// The gain flies from depart, the number on the card, and what follows waits for the end of that
// animation, because Remplir() destroys the card.
void B::AcheterJetons(const Shared<OffreJeton>& pack, Ref<SceneObject> depart) {
    pack->Acheter({this, [this, pack, depart](bool ok, std::string erreur) {
        if (!ok) {
            // A failure without a message passes silently, except for the welcome offer, which
            // gets a text of its own.
            if (erreur.empty() && pack->isWelcome) erreur = ModelTexte::GetTexte(400);
            if (!erreur.empty()) NativeDialogs::AfficheDialog("", erreur, ModelTexte::GetTexte(28), {});
            return;
        }
        ConsommableCommun::AnimationGainJeton(pack->nb_jetons, depart, {this, [this] {
            if (!onVuePusher) return Fermer();
            Remplir();  // the welcome offer is gone
            Defiler(TypeAchatBoutique::Billes, true);
        }});
    }});
}

// Balls

static std::vector<int> Avec(std::vector<int> billes, const std::vector<int>& enPlus) {
    // Adds level by level over the levels both lists have: {10, 5} with {2} gives {12, 5}, and
    // surplus entries in enPlus are ignored.
    for (size_t i = 0; i < std::min(billes.size(), enPlus.size()); ++i) billes[i] += enPlus[i];
    return billes;
}

/// Balls of one level stand on a small card, those of several on a wide one that also explains them.
static ContenuCarte OffreBilles(size_t rang, const std::vector<int>& billes, const std::vector<int>& enPlus, const std::string& prix,
                                 const std::string& titre, const Action<>& info) {
    const std::vector<int> toutes = Avec(billes, enPlus);
    const int total = std::accumulate(toutes.begin(), toutes.end(), 0);
    // The number of levels listed decides, even if some hold no balls. The extras are already
    // within billes here, and enPlus only lets the card show them apart.
    if (billes.size() > 1) return {.nombre = titre, .prix = prix, .billes = toutes, .enPlus = enPlus, .info = info};
    // With 100 balls and 20 extra, the card shows 120 and, below it, 100+20; without extras the
    // second line is the word for balls.
    const bool plus = !enPlus.empty() && enPlus[0] > 0;
    return {.icone = Tas(rang, "<sprite=21>"), .nombre = Texte::ToSpacedString(total),
            .detail = plus ? Texte::ToSpacedString(billes[0]) + "+" + Texte::ToSpacedString(enPlus[0]) + Texte::THIN_SPACE + "<sprite=21>"
                           : ModelTexte::GetTextePerles(total),
            .prix = prix};
}

// Callers give one of the two offers and null for the other: Billes() the token offer, Medailles()
// the medal offer.
void B::Expliquer(const std::string& titre, const Shared<OffreJetonEnBille>& offre, const Shared<OffreMedaillesEnBilles>& medailles) {
    PopupManager::AffichePopup(std::make_shared<Data_InfoBoutique>(titre, offre, medailles), false, true);
}

void B::RefuserJetons() {
    Abs_vue::PasAssezJeton(1);
    ConsommableCommun::UpdateStaticJetonText(-1, false);  // they may have been spent on another device
    Defiler(TypeAchatBoutique::Jetons, true);
}

/// Beside the home view nothing flies: the number rises from its card.
static void MontrerNombre(FXGains::TypeGain type, int nombre, const Vec3& ici) {
    FXGains::StartFXGain({.type = type, .from = {ici.x, ici.y}, .cnt = nombre, .sortingLayer = SortingLayer::SurPopUp, .sortingOrder = 3});
}

// Serves both token and medal offers, which need only an Acheter that reports a bool. The caller
// supplies refuse, since what to say depends on the currency that fell short.
template <class O>
void B::AcheterBilles(const O& offre, Ref<SceneObject> carte, const Action<>& refuse) {
    CacherTuto();
    offre->Acheter({this, [this, carte, refuse](bool ok) {
        if (!ok) return refuse();
        Taire();
        // Both balances are refreshed, as this template does not know which one paid.
        ConsommableCommun::UpdateStaticJetonText(-1, false);
        ConsommableCommun::UpdateStaticTextMedaille(-1);
        const std::vector<int> billes = FromValidePaiementMobile::EchangeJetonsBillesRecues;
        // The card may have been destroyed while the server answered. Its position is kept as a
        // value because Remplir() below destroys the card before the number has finished rising.
        const Vec3 ici = carte ? carte->Position() : Vec3();
        if (onVuePusher) {
            _onCloseBoutique = {};  // the view goes on by itself, once the balls have landed there
            CouvrirVue(false);
            return Vue_CoinPusher::FxGainBilles(billes, ici, true, {this, &B::Fermer});
        }
        MontrerNombre(FXGains::TypeGain::BILLE1, std::accumulate(billes.begin(), billes.end(), 0), ici);
        Remplir();
    }});
}

// Titles go by the count of wide offers before this one, not by position: after a small offer, the
// first wide one still gets the first title. Beyond the last title, the last is reused.
B::Offres B::Billes() {
    Offres offres;
    size_t larges = 0;
    for (const auto& offre : ModelAchatBilles::ListeOffres) {
        const auto& titres = ModelTexte::BOUTIQUE_OFFRE_PERLES_TITRES;
        const std::string titre = ModelTexte::GetTexte(titres[std::min(larges, titres.size() - 1)]);
        if (offre->nbBilles.size() > 1) ++larges;
        // The size before the push is the offer's rank, which sets its pile on a small card.
        offres.push_back(OffreBilles(offres.size(), offre->nbBilles, offre->GetNbBillesAddPromo(), Prix(offre->nbJetons, Texte::ICONE_JETON), titre,
                                     {this, [this, titre, offre] { Expliquer(titre, offre, nullptr); }}));
        offres.back().enAvant = offre->offreLimitee;
        // A running promotion takes precedence over the limited label, though a limited offer
        // still stands out through enAvant.
        if (ModelAchatPromos::PromoEnCours()) offres.back().etiquette = ModelTexte::GetTexte(1204);
        else if (offre->offreLimitee) offres.back().etiquette = ModelTexte::GetTexte(1195);
        offres.back().acheter = {this, [this, offre](Ref<SceneObject> carte) { AcheterBilles(offre, carte, {this, &B::RefuserJetons}); }};
    }
    return offres;
}

B::Offres B::Medailles() {
    Offres offres;
    for (const auto& offre : ParamsAchatsMedailles::liste_offres) {
        std::vector<int> billes = offre->nbBilles;
        // Levels above the player's highest are not shown: with NiveauMax 2, levels 0 to 2 remain.
        // The min keeps resize from adding empty levels, and an offer cut to one level gets a
        // small card.
        billes.resize(std::min(billes.size(), size_t(ModelPusher::NiveauMax + 1)));
        const int total = std::accumulate(billes.begin(), billes.end(), 0);
        const std::string titre = ModelTexte::GetTexte(1200);
        // A wide medal card is headed by its total, while titre serves only the explanation. Medal
        // offers have no promotion extras, hence the empty list.
        offres.push_back(OffreBilles(offres.size(), billes, {}, Prix(offre->nbMedailles, "<sprite=22>"),
                                     Texte::ToSpacedString(total) + " " + ModelTexte::GetTextePerles(total),
                                     {this, [this, titre, offre] { Expliquer(titre, nullptr, offre); }}));
        offres.back().acheter = {this, [this, offre](Ref<SceneObject> carte) {
            AcheterBilles(offre, carte, Unowned{[offre] { Abs_vue::PasAssezDeMedaille(offre->nbMedailles); }});
        }};
    }
    return offres;
}

// Shields

B::Offres B::Boucliers() {
    Offres offres;
    for (const auto& offre : ModelAchatBoucliers::GetOffres()) {
        // The total includes the extras, and it is what the card shows and what the gain animation
        // counts: 10 with 2 extra gives 12, detailed as 10+2.
        const int plus = offre->GetNbBoucliersAddPromo(), nombre = offre->nb_boucliers + plus;
        offres.push_back({"<sprite=0>", Texte::ToSpacedString(nombre),
                          plus > 0 ? Texte::ToSpacedString(offre->nb_boucliers) + "+" + Texte::ToSpacedString(plus) + Texte::THIN_SPACE + "<sprite=0>"
                                   : ModelTexte::GetTexteBoucliers(nombre),
                          Prix(offre->nb_jetons, Texte::ICONE_JETON), {this, [this, offre, nombre](Ref<SceneObject> carte) {
            offre->Acheter({this, [this, carte, nombre](bool ok) {
                if (!ok) return RefuserJetons();
                ConsommableCommun::UpdateStaticJetonText(-1, false);
                const Vec3 ici = carte ? carte->Position() : Vec3();
                // Here the shop stays open and the cards stay as they are, so only the counter and
                // the rising number need an update.
                if (!onVuePusher) {
                    CompteurBouclier::_UpdateBoucliers();
                    return MontrerNombre(FXGains::TypeGain::BOUCLIER, nombre, ici);
                }
                Taire();
                CouvrirVue(false);
                // The exchange hands the closing action to the animation and leaves the member
                // empty, so that Fermer(), called later, does not find it again.
                Vue_CoinPusher::FxGain(FXGains::TypeGain::BOUCLIER, nombre, ici, true, {this, &B::Fermer}, std::exchange(_onCloseBoutique, {}));
            }});
        }}});
        if (plus > 0) offres.back().etiquette = ModelTexte::GetTexte(1204);
    }
    return offres;
}
