/*
 * Runs the screen of one wall, where the player puts keys into locks until it opens. InitMur
 * dresses the wall, and OnNextAction offers either to send a key he owns or to choose one.
 * AvancerTresor and ChoisirCle both note the key and where it starts, then Envoyer asks the
 * server; OnCompleteAvanceTresor flies the key into a lock and makes the next offer, or ends the
 * stage through _onCompleteEtape. While a key is under way, cleEnRoute holds back new offers and
 * the idle hint.
 */
#include "Scripts/Caverne/EtapeMurMap.h"

#include "Scripts/Actions/ActionsTresor.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Caverne/ItemMurMap.h"
#include "Scripts/CoinPusher/CochonCoinPusher.h"
#include "Scripts/Collections/AnimCleOffre.h"
#include "Scripts/Collections/Vue_Collections.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Effets/MouvementsEnBoucle.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Models/Joueur/ModelCollections.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/Params/ParamsCollections.h"
#include "Scripts/Models/Params/ParamsDialoguesGrumbo.h"
#include "Scripts/Navigation/ConsommableCommun.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

DESCRIBE(EtapeMurMap, EcranTresor) {
    REQUIRED(titreEtape);
    REQUIRED(cochonMur);
    REQUIRED(fondForeground);
    REQUIRED(fondBackground);
    REQUIRED(fondsForeground);
    REQUIRED(fondsBackground);
    REQUIRED(infosMurEtape);
    REQUIRED(infosCochonEtape);
    REQUIRED(minXPos);
    REQUIRED(maxXPos);
    REQUIRED(minYPos);
    REQUIRED(maxYPos);
    FIELD(nbSerrureMaxX);
    FIELD(scaleMinSerrure);
    FIELD(scaleMinSerrureType2);
    FIELD(randomRotation);
    FIELD(randomPosY);
    REQUIRED(portePierre);
    REQUIRED(porteGold);
    REQUIRED(serrurePorteGold);
    REQUIRED(glow_gold_door);
    REQUIRED(sr_nez_support);
    REQUIRED(yeux_gold_blanc);
    REQUIRED(parent_support);
    REQUIRED(lumieres_support);
    REQUIRED(etincelles);
    FIELD(colorNezSupport);
    REQUIRED(cleVolante);
    FIELD(scaleCle);
}

void EtapeMurMap::InitMur(const Action<>& onCompleteEtape) {
    // Kept so that ChoisirCle can give the close button its action back after the collections
    // screen.
    ActionCloseAvant = Navigation::ActionClose();
    _onCompleteEtape = onCompleteEtape;
    // Must come before SetBonDecor, which places the stone door only when this is not the last
    // stage.
    isLastEtape = ModelTresor::last_etape_tresor();
    cochonMur->DisplayOmbre(true);
    SetBonDecor();
    SetActionsBoutique();
    const std::string numero = Texte::ToSpacedString(ModelTresor::num_etape_tresor + 1);
    titreEtape->SetText(Texte::Replace(ModelTexte::GetTexte(486), {"{num}"}, {numero}));
    titreEtape->color = isLastEtape ? Color{1, 0.99f, 0, 1} : Color{1, 1, 1, 1};
    cleVolante->Object().SetActive(false);
    portePierre->SetActive(!isLastEtape);
    porteGold->SetActive(isLastEtape);
    if (isLastEtape) PreparerPorteGold();
    else AfficherSerrure(ModelTresor::nb_cle_objectif);
}

void EtapeMurMap::SetBonDecor() {
    struct Decor {
        int devant, derriere;  // -1: none
    };
    constexpr std::array<Decor, 8> DECORS{{{0, -1}, {1, 0}, {2, 1}, {3, 0}, {2, 1}, {1, 0}, {3, 0}, {4, -1}}};
    const int etape = ModelTresor::num_etape_tresor;
    // Stages count from 0: stage 2 gets foreground 2 and background 1. Outside the table the
    // former fondDecor and background stay.
    if (etape >= 0 && etape < int(DECORS.size())) {
        fondDecor = DECORS[etape].devant;
        fondBackground->SetSprite(ExtensionsList::GetOrEmpty(fondsBackground, DECORS[etape].derriere));
    }
    fondForeground->SetSprite(ExtensionsList::GetOrEmpty(fondsForeground, fondDecor));
    if (!isLastEtape && fondDecor < int(infosMurEtape.size())) {
        // The z here is no depth but the door's scale; the mascot's places below use theirs in the
        // same way.
        const Vec3 mur = infosMurEtape[fondDecor];
        portePierre->SetLocalPosition({mur.x, mur.y, 0});
        portePierre->SetLocalScale(mur.z);
    }
    if (fondDecor >= int(infosCochonEtape.size())) return;
    const Vec3 place = infosCochonEtape[fondDecor];
    SceneObject& cochon = cochonMur->Object();
    cochon.SetLocalPosition({place.x, place.y, 0});
    const Vec3 echelle = cochon.LocalScale();
    // The width is worked out from the height and not from itself, so repeated calls do not add
    // up. A negative z mirrors him: height 0.5 and z -1 give a width of -0.5.
    cochon.SetLocalScale({echelle.y * place.z, echelle.y, echelle.z});
}

void EtapeMurMap::SetActionsBoutique() { ConsommableCommun::SetActionsBoutique(false, {}, {this, &EtapeMurMap::OnNextAction}); }

// Locks

void EtapeMurMap::CreerSerrures(int nb) {
    // Locks are reused from one call to the next and only the lacking ones are made: with 3 there
    // and 5 wanted, 2 more. If one cannot be made the list stays shorter, so callers must go by
    // its size and not by NB.
    while (int(listeSerrure.size()) < nb) {
        const auto serrure = Templates::Instantiate<ItemMurMap>("Tresor/Serrure", Object());
        if (!serrure) return;
        listeSerrure.push_back(serrure);
    }
}

// The golden door has a single lock. Apart from that, this undoes what AnimLastEtapeTerminee
// changes, so the nose, lights, sparks and eyes start from rest.
void EtapeMurMap::PreparerPorteGold() {
    CreerSerrures(1);
    if (!listeSerrure.empty()) {
        SceneObject& serrure = listeSerrure[0]->Object();
        serrure.SetPosition(serrurePorteGold->Position());
        serrure.SetLocalScale(0.41f);
        listeSerrure[0]->Init(ModelTresor::nb_cle > 0);
    }
    glow_gold_door->SetAlpha(0);
    sr_nez_support->color = {1, 1, 1, 1};
    sr_nez_support->Object().SetLocalScale(1);
    parent_support->SetEnabled(false);
    lumieres_support->SetActive(false);
    etincelles->Stop();
    etincelles->Clear();
    for (const auto& oeil : yeux_gold_blanc) oeil->SetAlpha(0);
}

void EtapeMurMap::AfficherSerrure(int nb) {
    CreerSerrures(nb);
    nb = std::min(nb, int(listeSerrure.size()));
    const bool type2 = ModelTresor::type_cle_objectif == 2;
    // One or two locks get full size, or 0.75 for type 2. From three on they shrink as 1 / (nb -
    // 1), so 3 give 0.5 and 5 give 0.25, but never below the minimum for the type.
    const float echelle = std::max(nb < 3 ? (type2 ? 0.75f : 1.f) : 1.f / float(nb - 1), type2 ? scaleMinSerrureType2 : scaleMinSerrure);
    // Rounded up: 6 locks at 4 a row make (6 + 3) / 4 = 2 rows.
    const int rangees = (nb + nbSerrureMaxX - 1) / nbSerrureMaxX;
    const Vec3 coin{minXPos->Position().x, maxYPos->Position().y, 0};
    // Dividing by one more than the rows leaves a margin above and below: 2 rows stand at a third
    // and two thirds of the height.
    const float largeur = maxXPos->Position().x - coin.x, ecartY = (coin.y - minYPos->Position().y) / float(rangees + 1);
    for (int i = 0; i < int(listeSerrure.size()); ++i) {
        SceneObject& serrure = listeSerrure[i]->Object();
        // Locks left from a wall with more of them are hidden.
        serrure.SetActive(i < nb);
        if (i >= nb) continue;
        const int rangee = i / nbSerrureMaxX, colonne = i % nbSerrureMaxX;
        // The last row may hold fewer and is spread over the full width: of 6 locks at 4 a row,
        // the second row has 2, at one and two thirds.
        const int dansRangee = std::min(nbSerrureMaxX, nb - rangee * nbSerrureMaxX);
        serrure.SetPosition({coin.x + float(colonne + 1) * largeur / float(dansRangee + 1),
                             coin.y - float(rangee + 1) * ecartY + Random::Range(randomPosY.x, randomPosY.y), Object().Position().z});
        serrure.SetLocalScale(echelle);
        serrure.SetLocalAngle(Random::Range(randomRotation.x, randomRotation.y));
        // Keys already given fill the first locks, so the next free one follows them.
        listeSerrure[i]->Init(i < ModelTresor::nb_cle);
    }
}

// What it offers

void EtapeMurMap::OnNextAction() {
    // This is also the callback of the shop and of the collections screen, so it may be called
    // while the wall is hidden or a key is under way.
    if (!Object().IsActiveInScene() || cleEnRoute) return;
    const int type = ModelTresor::type_cle_objectif, reste = ModelTresor::nb_cle_objectif - ModelTresor::nb_cle;
    // The search stops at the first model of which he has a key: with counts 0, 0, 2 it gives 2.
    // If he has none it ends at the number of models, which hasKey tests.
    modelCle = 0;
    const int modeles = ParamsCollections::GetNbModele(type);
    while (modelCle < modeles && ModelCollections::GetNbCle(type, modelCle) <= 0) ++modelCle;
    hasKey = ModelCollections::HasTypeCle(type) && (modelCle < modeles || reste <= 0);
    Navigation::SetBtnCommunEtAfficher(ModelTexte::GetTexte(hasKey ? 1153 : 1154),
        {this, hasKey ? &EtapeMurMap::AvancerTresor : &EtapeMurMap::ChoisirCle}, CouleurTextClignote::Jaune, false);
    // The second argument fills {cleRequise} in the texts: how many keys are still needed, then
    // their name.
    SequenceDialogue(ParamsDialoguesGrumbo::GetSequenceMaya(isLastEtape, hasKey),
                     Texte::ToSpacedString(reste) + " " + ModelTexte::GetTexteCles(type, reste));
}

void EtapeMurMap::FrameStep() {
    if (!ModelPrincipal::NoEtapeMurMayaInactivite && !cleEnRoute) CompterInactivite(hasKey ? 454 : 453);
}

OptionsParole EtapeMurMap::Parole() const {
    // In these two settings the bubble takes the upper place; elsewhere the lower one.
    const EmplacementBulle place = fondDecor == 1 || fondDecor == 4 ? EmplacementBulle::HAUT : EmplacementBulle::BAS;
    Vec3 pointe = cochonMur->GetPosBulle(place, true);
    // Only the height follows the mascot; the bubble's point stays at x = 0.
    pointe.x = 0;
    return {.position = pointe, .emplacement = place, .cochonBulle = cochonMur, .taille = {4, 1.7f}};
}

// A key

void EtapeMurMap::AvancerTresor() {
    Taire();
    isKeyDepuisCollections = false;
    typeCle = ModelTresor::type_cle_objectif;
    departCle = Navigation::GetPosBtnCommun();
    echelleCle = scaleCle;
    Envoyer();
}

// Hides the header's keys and the button while the collections screen is up, and hands it its
// callbacks. The first brings the header back and makes the offer anew; the second restores the
// shop actions and the former close button; the last receives the chosen key and sends it.
void EtapeMurMap::ChoisirCle() {
    Navigation::DisplayCleHeader(false);
    Navigation::DisplayBoutonCommun(false, false);
    Taire();
    Vue_Collections::AfficherCollections({}, {this, [this] {
        ConsommableCommun::DisplayBoutonJetonPlus(false);
        Navigation::DisplayCleHeader(true);
        OnNextAction();
    }}, {this, [this] {
        SetActionsBoutique();
        Navigation::DisplayCleHeader(true);
        Navigation::ModeBoutonClose(ActionCloseAvant, true, true);
    }}, ModelTresor::type_cle_objectif, -1, ModelTresor::nb_cle_objectif - ModelTresor::nb_cle, true,
    {this, [this](Ref<SceneObject> cle, int type, int modele) {
        isKeyDepuisCollections = true;
        typeCle = type;
        modelCle = modele;
        // Position and size are noted now instead of the key itself, because the collections
        // screen is closed before the flight. Without an object the key starts from the button at
        // its usual size.
        departCle = cle ? cle->Position() : Navigation::GetPosBtnCommun();
        echelleCle = cle ? cle->WorldScale().x : scaleCle;
        Envoyer();
    }});
}

void EtapeMurMap::Envoyer() {
    // Set before the request, so no new offer or hint can come before the reply.
    cleEnRoute = true;
    Navigation::DisplayBoutonCommun(false, false);
    envoi_.emplace("AvancerTresor");
    ActionsTresor::UtiliserCleEtapeTresor(typeCle, modelCle, 1, {this, [this](ResultatAvanceTresor resultat) { OnCompleteAvanceTresor(resultat); }});
}

// An accepted key flies into its lock, and the last one ends the stage. An unknown result resets
// the game and returns without a new offer. Any other refusal shows a message and reads the keys
// again, so that the next offer rests on the server's counts.
Task<> EtapeMurMap::OnCompleteAvanceTresor(ResultatAvanceTresor resultat) {
    envoi_.reset();
    const bool entre = resultat == ResultatAvanceTresor::OK || resultat == ResultatAvanceTresor::ETAPE_TERMINEE;
    // The flag is cleared as it is read, so a later key sent from the button does not close a
    // screen that is not open.
    if (std::exchange(isKeyDepuisCollections, false)) Vue_Collections::FermerCollections(true);
    if (entre) Navigation::MajCleHeader();
    Navigation::AfficherBoutonHeader(true);
    if (resultat == ResultatAvanceTresor::ETAPE_TERMINEE) {
        co_await EtapeTerminee();
        co_return;
    }
    if (entre) {
        co_await AnimationInsertKey();
    } else if (resultat == ResultatAvanceTresor::UNKNOWN) {
        ComportementErreurs::ResetGameFromError(RetourServeur::ERREUR, "OnCompleteAvanceTresor UNKNOWN", 10001);
        co_return;
    } else {
        AffichageTexte::AfficheMessage(resultat == ResultatAvanceTresor::PAS_ASSEZ_DE_CLE ? 1098 : 1096);
        co_await RelireCles();
    }
    // Must be cleared first, since OnNextAction returns at once while it is set.
    cleEnRoute = false;
    OnNextAction();
}

Task<> EtapeMurMap::AnimationInsertKey() {
    // Lives in the coroutine, so it lasts through all the waits below until the key is in.
    const CouvreEcran couvre("AnimationInsertKey", 0);
    SceneObject& cle = cleVolante->Object();
    const auto libre = std::find_if(listeSerrure.begin(), listeSerrure.end(), [](const auto& serrure) { return !serrure->HasKey; });
    if (libre != listeSerrure.end()) {
        // A reference of its own, because an iterator into the list would not survive a lock being
        // added during the waits.
        const Ref<ItemMurMap> serrure = *libre;
        cleVolante->InitCle(typeCle, modelCle, 20, false, true);
        co_await VolCle(Ref<SceneObject>(cle), departCle, echelleCle, Ref<SceneObject>(serrure->GetCle()));
        serrure->PlayExplosion();
        // The flying key gives way to the lock's own, which MajHasKey brings up half a second
        // later.
        cle.SetActive(false);
        SFXManager::PlayFX(CommonSFX::CleSerrure);
        co_await AsyncDelay(0.5f);
        co_await serrure->MajHasKey();
    }
}

// The last key

Task<> EtapeMurMap::EtapeTerminee() {
    // A member, so it stays after this coroutine has ended, while vol goes with it.
    termine_.emplace("EtapeTerminee", 0);
    const RetientFile vol;
    co_await AnimationInsertKey();
    SFXManager::PlayFX(CommonSFX::OuverturePorteMaya);
    if (isLastEtape) co_await AnimLastEtapeTerminee();
    Navigation::PlayFlash();
    // Comes last, after the key, the door's animation and the flash have had their turn.
    _onCompleteEtape();
}

// Lights the golden door in steps: the nose is pressed in for 0.2 s, then lights, sparks and glow
// come on, and after 0.7 s the eyes open. It counts on PreparerPorteGold having set glow and eyes
// to alpha 0, or the fades would not show.
Task<> EtapeMurMap::AnimLastEtapeTerminee() {
    Tweens::Recolor(*sr_nez_support, colorNezSupport, 0.2f);
    co_await Tweens::Scale(sr_nez_support->Object(), 0.8f, 0.2f);
    parent_support->SetEnabled(true);
    lumieres_support->SetActive(true);
    etincelles->Play();
    Tweens::Fade(*glow_gold_door, 1, 0.5f);
    co_await AsyncDelay(0.7f);
    for (const auto& oeil : yeux_gold_blanc) {
        oeil->Object().SetLocalScale(0.2f);
        Tweens::Scale(oeil->Object(), 1, 0.2f).Ease(Easing::OutBack);
        Tweens::Fade(*oeil, 1, 0.2f);
    }
    // The eyes need 0.2 s, so the lit door stands for another 0.3 s before EtapeTerminee goes on
    // to the flash.
    co_await AsyncDelay(0.5f);
}
