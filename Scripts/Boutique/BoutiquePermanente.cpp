#include "Scripts/Boutique/BoutiquePermanente.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "Scripts/Actions/ActionsBoutique.h"
#include "Scripts/Boutique/CarteBoutique.h"
#include "Scripts/Boutique/Gratuit/EspaceJetonsGratuit.h"
#include "Scripts/Boutique/ModelAchatBilles.h"
#include "Scripts/Boutique/ModelAchatBoucliers.h"
#include "Scripts/Boutique/ModelAchatJetons.h"
#include "Scripts/Boutique/PopupSortieBoutique.h"
#include "Scripts/CoinPusher/Vue_CoinPusher.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Mains/Abs_vue.h"
#include "Scripts/Models/FromServer/FromValidePaiementMobile.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsAchatsBilles.h"
#include "Scripts/Models/Params/ParamsAchatsJetons.h"
#include "Scripts/Models/Params/ParamsAchatsMedailles.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Models/Params/ParamsGlobal.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/MainTuto.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/UI/SpriteScrollController.h"
#include "Scripts/UI/StencilMaskGroup.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/ResolutionUtils.h"
#include "Scripts/Utilities/StaticManager.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Declarations.h"
#include "engine/core/Statics.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(BoutiquePermanente, AsyncBehaviour) {
    REQUIRED(contenu);
    REQUIRED(panneau);
    REQUIRED(liste);
    REQUIRED(espaceJetonsGratuit);
    FIELD(largeurCarte);
    FIELD(hauteurCarte);
    FIELD(hauteurTitre);
}

static Ref<BoutiquePermanente> instance = AtLoad(instance);
static bool ouvre = AtLoad(ouvre);  // it waits for the offers
static std::optional<RetientPopups> retient;

static constexpr float HORS_ECRAN = 11;

static void Detruire() {
    ouvre = false;
    retient.reset();
    if (instance) Scene::Destroy(&instance->Object());
}
PROGRAM_LOAD(BoutiquePermanente) {
    retient.reset();
    StaticManager::AddResetStaticAction(&Detruire);
}

bool BoutiquePermanente::IsOpen() { return instance && instance->isOpen; }

// Opening

void BoutiquePermanente::AfficherBoutique(bool onVuePusher, const Action<>& onCloseBoutique, TypeAchatBoutique typeAchatBoutique,
                                          const Action<>& onAffichedBoutique) {
    if (ouvre || instance) return;
    ouvre = true;
    auto attente = std::make_shared<CouvreEcran>("loadboutique", 0.3f, false);
    // Whatever the answer: then the offers are those that were known.
    ActionsBoutique::MajBoutique(Unowned{[=](bool) mutable {
        attente.reset();
        if (!std::exchange(ouvre, false)) return;
        PopupManager::OnBoutiqueAffiche();
        retient.emplace("AfficherBoutique");
        instance = Templates::Instantiate<BoutiquePermanente>("Vues/BoutiquePermanente");
        if (!instance) {
            retient.reset();
            return onCloseBoutique();
        }
        instance->onVuePusher = onVuePusher;
        instance->_onCloseBoutique = onCloseBoutique;
        instance->demandee = typeAchatBoutique;
        instance->isOpen = true;
        onAffichedBoutique();
    }}, false, true);
}

void BoutiquePermanente::Started() {
    Navigation::AfficherHeader(true, true);
    Navigation::ModeBoutonClose(&BoutiquePermanente::FermerBoutique, true, true);
    MainTuto::HideMain();
    Vue_CoinPusher::StaticActiveDetectInactive(false);
    Echelle();
    Remplir();
    if (demandee != TypeAchatBoutique::Neutre) Defiler(demandee, false);
    else if (ModelAchatBilles::AssezDeJetonsPourAchat()) Defiler(TypeAchatBoutique::Billes, false);
    Object().SetX(HORS_ECRAN);
    Tweens::MoveX(Object(), 0, 0.3f).Ease(Easing::OutBack, 0.6f);
}

void BoutiquePermanente::GestionScale(bool) {
    if (!instance || !instance->isOpen) return;
    instance->Echelle();
    instance->Remplir();
}
void BoutiquePermanente::Echelle() {
    constexpr float ENTRE_ENTETE_ET_PIED = 9;
    const float echelle = std::min(1.15f, ResolutionUtils::SpriteViewWidth() / 5.85f);
    panneau->SetLocalScale(echelle);
    hautVisible = ENTRE_ENTETE_ET_PIED / echelle;
}

// Its cards

void BoutiquePermanente::Remplir() {
    for (Ref<SceneObject> carte : contenu->Children()) Scene::Destroy(carte);
    places.clear();
    y = hautVisible / 2;
    const bool complete = ModelPrincipal::EtatBoutique >= 1;  // at first it sells balls only
    if (complete) Section(TypeAchatBoutique::Jetons, ModelTexte::BOUTIQUE_TITRE_JETON(), Jetons());
    Section(TypeAchatBoutique::Billes, ModelTexte::BOUTIQUE_TITRE_BILLE_OFFRE(), Billes());
    if (complete && ModelPrincipal::AfficheBoucliersDansBoutique())
        Section(TypeAchatBoutique::Boucliers, ModelTexte::GetTexteBoucliers(-1), Boucliers());
    if (ModelPrincipal::EtatBoutique >= 2 && ModelJoueur::medailles >= 0)
        Section(TypeAchatBoutique::Medailles, ModelTexte::GetTexte(1200) + ": " + Texte::ToSpacedString(ModelJoueur::medailles), Medailles());
    liste->SetContentOverflowY(0, std::max(0.f, -y - hautVisible / 2));
}

static std::string Majuscule(std::string titre) {
    if (!titre.empty()) titre[0] = char(std::toupper(static_cast<unsigned char>(titre[0])));
    return titre;
}

void BoutiquePermanente::Section(TypeAchatBoutique type, const std::string& titre, const std::vector<Offre>& offres) {
    if (offres.empty()) return;
    places.push_back({type, hautVisible / 2 - y});
    Ref<SceneObject> bandeau = Templates::Instantiate("Boutique/Titre", contenu);
    bandeau->SetLocalPosition({0, y - hauteurTitre / 2, 0});
    bandeau->GetInChildren<Text>()->SetText(Majuscule(titre));
    y -= hauteurTitre;

    constexpr size_t PAR_RANG = 3;
    Texte::Textes prix, nombres;
    for (size_t i = 0; i < offres.size(); ++i) {
        const size_t rang = i / PAR_RANG, dansRang = std::min(PAR_RANG, offres.size() - rang * PAR_RANG);
        auto carte = Templates::Instantiate<CarteBoutique>("Boutique/Carte", contenu);
        const Offre& offre = offres[i];
        carte->Init(offre.icone, offre.nombre, offre.detail, offre.prix, offre.enAvant,
                    {this, [acheter = offre.acheter, objet = Ref<SceneObject>(carte->Object())] { acheter(objet); }});
        carte->Object().SetLocalPosition({(float(i % PAR_RANG) - float(dansRang - 1) / 2) * largeurCarte, y - hauteurCarte * (float(rang) + 0.5f), 0});
        prix.push_back(carte->txtPrix);
        nombres.push_back(carte->txtNombre);
    }
    Texte::FitTextsSize(prix);
    Texte::FitTextsSize(nombres);
    y -= hauteurCarte * float((offres.size() + PAR_RANG - 1) / PAR_RANG) + 0.3f;
}

static std::string Prix(int nombre, const char* icone) { return Texte::ToSpacedString(nombre) + Texte::THIN_SPACE + icone; }

std::vector<BoutiquePermanente::Offre> BoutiquePermanente::Jetons() {
    auto packs = ModelAchatJetons::GetOffres(0);
    if (auto bienvenue = ModelAchatJetons::OffreWelcome()) packs.insert(packs.begin(), bienvenue);
    const int gratuits = ModelJetonsGratuits::JetonsGratuitsRestantGlobal();
    std::vector<Offre> offres{{Texte::ICONE_JETON, Texte::ToSpacedString(gratuits), ModelTexte::GetTexteJetons(gratuits), ModelTexte::GetTexte(1244),
                               {this, [this](Ref<SceneObject>) { DemanderEspaceGratuit(); }}}};
    for (const auto& pack : packs) {
        const bool limitee = pack->isWelcome || pack->isSpecial;
        offres.push_back({Texte::ICONE_JETON, Texte::ToSpacedString(pack->nb_jetons), limitee ? ModelTexte::GetTexte(1195) : ModelTexte::GetTexteJetons(pack->nb_jetons),
                          pack->prix, {this, [this, pack](Ref<SceneObject> carte) {
            pack->Acheter({this, [this, pack, carte](bool ok, std::string erreur) {
                if (ok) {
                    ConsommableCommun::AnimationGainJeton(pack->nb_jetons, carte);
                    Defiler(TypeAchatBoutique::Billes, true);
                } else if (!erreur.empty()) {
                    NativeDialogs::AfficheDialog("", erreur, ModelTexte::GetTexte(28), {});
                }
            }});
        }}, limitee});
    }
    return offres;
}

// Balls for several levels: their sum, and below it how many each level gets.
static std::string Total(std::vector<int> billes, const std::vector<int>& enPlus, std::string& detail) {
    for (size_t i = 0; i < std::min(billes.size(), enPlus.size()); ++i) billes[i] += enPlus[i];
    detail.clear();
    for (int nombre : billes)
        if (nombre > 0) detail += (detail.empty() ? "" : " + ") + std::to_string(nombre);
    const int total = std::accumulate(billes.begin(), billes.end(), 0);
    if (billes.size() < 2) detail = ModelTexte::GetTextePerles(total);
    return Texte::ToSpacedString(total);
}

// The more an offer brings than those before it, the larger its pile.
static std::string Tas(size_t rang) {
    static constexpr const char* TAS[] = {"<sprite=21>", "<sprite=21><sprite=21>", "<sprite=21>\n<sprite=21><sprite=21>"};
    return TAS[std::min(rang, std::size(TAS) - 1)];
}

template <class O>
void BoutiquePermanente::AcheterBilles(const O& offre, Ref<SceneObject> carte) {
    offre->Acheter({this, [this, carte](bool ok) {
        if (!ok) return Defiler(TypeAchatBoutique::Jetons, true);  // he has too few tokens
        ConsommableCommun::UpdateStaticJetonText(-1, false);
        const std::vector<int> billes = FromValidePaiementMobile::EchangeJetonsBillesRecues;
        if (!onVuePusher) return Remplir();
        Vue_CoinPusher::FxGainBilles(billes, carte ? carte->Position() : Vec3(), true, {this, &BoutiquePermanente::Fermer});
    }});
}

std::vector<BoutiquePermanente::Offre> BoutiquePermanente::Billes() {
    std::vector<Offre> offres;
    for (const auto& offre : ModelAchatBilles::ListeOffres) {
        std::string detail, nombre = Total(offre->nbBilles, offre->GetNbBillesAddPromo(), detail);
        offres.push_back({Tas(offres.size()), nombre, detail, Prix(offre->nbJetons, Texte::ICONE_JETON),
                          {this, [this, offre](Ref<SceneObject> carte) { AcheterBilles(offre, carte); }}, offre->offreLimitee});
    }
    return offres;
}

std::vector<BoutiquePermanente::Offre> BoutiquePermanente::Medailles() {
    std::vector<Offre> offres;
    for (const auto& offre : ParamsAchatsMedailles::liste_offres) {
        std::vector<int> billes = offre->nbBilles;
        billes.resize(std::min(billes.size(), size_t(ModelPusher::NiveauMax + 1)));
        std::string detail, nombre = Total(billes, {}, detail);
        offres.push_back({Tas(offres.size()), nombre, detail, Prix(offre->nbMedailles, "<sprite=22>"),
                          {this, [this, offre](Ref<SceneObject> carte) {
            if (ModelJoueur::medailles >= offre->nbMedailles) AcheterBilles(offre, carte);
        }}});
    }
    return offres;
}

std::vector<BoutiquePermanente::Offre> BoutiquePermanente::Boucliers() {
    std::vector<Offre> offres;
    for (const auto& offre : ModelAchatBoucliers::GetOffres()) {
        const int nombre = offre->nb_boucliers + offre->GetNbBoucliersAddPromo();
        offres.push_back({"<sprite=0>", Texte::ToSpacedString(nombre), ModelTexte::GetTexteBoucliers(nombre), Prix(offre->nb_jetons, Texte::ICONE_JETON),
                          {this, [this, offre, nombre](Ref<SceneObject> carte) {
            offre->Acheter({this, [this, carte, nombre](bool ok) {
                if (!ok) return Defiler(TypeAchatBoutique::Jetons, true);
                ConsommableCommun::UpdateStaticJetonText(-1, false);
                if (!onVuePusher) return;
                Vue_CoinPusher::FxGain(FXGains::TypeGain::BOUCLIER, nombre, carte ? carte->Position() : Vec3(), true,
                                       {this, &BoutiquePermanente::Fermer});
            }});
        }}});
    }
    return offres;
}

void BoutiquePermanente::Defiler(TypeAchatBoutique type, bool anime) {
    for (const Place& place : places) {
        if (place.type != type) continue;
        const float vers = std::min(place.y, liste->OverflowYMax());
        Tweens::Kill(contenu);
        if (anime) Tweens::MoveLocalY(*contenu, vers, 0.25f).Ease(Easing::OutQuart);
        else contenu->SetLocalY(vers);
    }
}

// Free tokens

void BoutiquePermanente::DemanderEspaceGratuit() {
    Navigation::HeaderSurPopup(false, true);
    Abs_vue::ActionSociale({this, [this](bool possible) {
        if (possible) OuvrirEspaceGratuit();
        else Navigation::HeaderSurPopup(true, false);
    }}, false, {}, ActionsSociales::EspaceGratuitGlobal, true);
}

void BoutiquePermanente::OuvrirEspaceGratuit() {
    if (ModelJoueur::jetons >= ParamsGlobal::JetonsMax) {
        const Action<> depenser(this, [this] {
            Navigation::HeaderSurPopup(true, false);
            DepenserJetons();
        });
        if (onVuePusher) return PopupManager::AffichePopup(typePopUps::DepenseJetons, false, true, {}, false, depenser);
        AffichageTexte::AfficheMessage(1302);
        return Navigation::HeaderSurPopup(true, false);
    }
    Navigation::PlayFlash();
    Navigation::MasquerHeader(false);
    panneau->SetActive(false);
    espaceJetonsGratuit->Object().SetActive(true);
    espaceJetonsGratuit->InitEspaceJetonsGratuit({this, &BoutiquePermanente::FermerEspaceGratuit}, {this, &BoutiquePermanente::DepenserJetons});
}

void BoutiquePermanente::FermerEspaceGratuit() {
    if (!espaceJetonsGratuit->Object().IsActive()) return;
    Navigation::PlayFlash();
    espaceJetonsGratuit->Object().SetActive(false);
    panneau->SetActive(true);
    Navigation::AfficherHeader(false, true);
    ConsommableCommun::UpdateStaticJetonText(-1, false);
    Remplir();
}

void BoutiquePermanente::DepenserJetons() {
    if (onVuePusher) Defiler(TypeAchatBoutique::Billes, true);
}

// Closing

void BoutiquePermanente::FermerBoutique() {
    if (instance && instance->isOpen && !instance->Retenir()) instance->Fermer();
}

bool BoutiquePermanente::Retenir() {
    constexpr int PRESQUE_PLUS_DE_BILLES = 10;
    const int billes = ModelPusher::NBBillesTotal() + ModelPusher::GetNiveau(ModelPusher::NiveauMaxApres).nbBillesNiveau;
    if (!onVuePusher || ModelPrincipal::NoBoutiqueFermeture || billes > PRESQUE_PLUS_DE_BILLES) return false;
    const bool peutPayer = ModelAchatBilles::AssezDeJetonsPourAchat();
    const EtapesTuto question = ParamsDialoguesGrumbo::GetSequence(peutPayer ? TypeSequenceDialogue::BoutiqueSortieCAS1 : TypeSequenceDialogue::BoutiqueSortieCAS2);
    if (question.empty()) return false;
    Navigation::HeaderSurPopup(false, true);
    PopupSortieBoutique::AfficherPopupSortieBoutique({this, &BoutiquePermanente::Fermer}, {this, [this, peutPayer] {
        Navigation::HeaderSurPopup(true, false);
        Defiler(peutPayer ? TypeAchatBoutique::Billes : TypeAchatBoutique::Jetons, true);
    }}, question);
    return true;
}

void BoutiquePermanente::Fermer() {
    if (!std::exchange(isOpen, false)) return;
    Navigation::ModeBoutonFleche(true);
    Navigation::AfficherHeader(true, false);
    Vue_CoinPusher::StaticActiveDetectInactive(onVuePusher);
    std::exchange(_onCloseBoutique, {})();
    Tweens::MoveX(Object(), HORS_ECRAN, 0.3f).Ease(Easing::InBack, 0.6f).OnEnd({this, [this] { Scene::Destroy(&Object()); }});
}

void BoutiquePermanente::Destroyed() {
    retient.reset();
    PopupManager::OnBoutiqueClose();
}
