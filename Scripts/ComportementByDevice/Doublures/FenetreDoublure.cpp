/*
 * Opens a window from a template before a camera of its own and brings the player's answer to one
 * callback. Ouvrir builds host, camera and window; Created fills in the texts and starts the
 * entrance, and FrameStep runs the timed part. Every way out goes by repondu: Repondre and Retirer
 * empty it before closing, and if it is still set in Destroyed, the asker gets an empty answer.
 */
#include "Scripts/ComportementByDevice/Doublures/FenetreDoublure.h"

#include "Scripts/ComportementByDevice/AdsAsyncUtils.h"
#include "Scripts/Effets/Fondu.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Prises.h"
#include "Scripts/Utilities/SpriteProgressBar.h"
#include "Scripts/Utilities/StaticManager.h"
#include "engine/core/Guard.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/data/Templates.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

RECORD(TexteDoublure) {
    REQUIRED(texte);
    FIELD(fr);
    FIELD(en);
    FIELD(es);
}

DESCRIBE(FenetreDoublure, Component) {
    FIELD(textes);
    FIELD(Contenu);
    FIELD(voile);
    FIELD(duree);
    FIELD(pendant);
    FIELD(apres);
    FIELD(barre);
    METHOD(Repondre);
    METHOD(Signaler);
}

// Far from the world, before a camera of its own: below the dialogs', above all others.
static constexpr Vec3 PLACE{0, -5000, 0};
static constexpr int ORDRE = 900;

Ref<FenetreDoublure> FenetreDoublure::Ouvrir(const std::string& template_, const Action<std::string>& repondu) {
    SceneObject& hote = Scene::Create("Doublure");
    // Parent of both camera and window, so that Fermer removes the two by destroying it.
    hote.SetPosition(PLACE);
    SceneObject& oeil = Scene::Create("Camera", hote);
    oeil.SetLocalPosition({0, 0, -10});
    Ref<FenetreDoublure> fenetre = Templates::Instantiate<FenetreDoublure>("Doublures/" + template_, hote);
    fenetre->repondu = repondu;
    fenetre->camera = oeil.Add<Camera>();
    fenetre->camera->order = ORDRE;
    fenetre->camera->viewport = Camera::Main().viewport;
    return fenetre;
}

Ref<FenetreDoublure> FenetreDoublure::OuvrirPourLaSession(const std::string& template_, const Action<std::string>& repondu) {
    Ref<FenetreDoublure> fenetre = Ouvrir(template_, repondu);
    // Fermer leaves repondu set, so on a restart the asker still gets the empty answer. Destroyed
    // takes the action out again, as it points to this window.
    StaticManager::AddResetStaticAction({fenetre.Get(), &FenetreDoublure::Fermer});
    return fenetre;
}

Ref<FenetreDoublure> FenetreDoublure::Ouverte() {
    auto ouvertes = Scene::FindAll<FenetreDoublure>();
    return ouvertes.empty() ? nullptr : ouvertes.back();
}

void FenetreDoublure::Created() {
    const std::string langue = ModelJoueur::Langue();
    for (const TexteDoublure& un : textes) {
        // Languages other than fr and es get the English text.
        const std::string& texte = langue == "fr" ? un.fr : langue == "es" ? un.es : un.en;
        if (Ref<BoutonSprite> bouton = un.texte->Object().GetInParents<BoutonSprite>()) bouton->SetText(texte);
        else un.texte->text = texte;
    }
    if (apres) apres->SetActive(false);
    if (voile) {
        // The template's own alpha is the goal of the fade, so it must be read before it is set to
        // 0.
        const float sombre = voile->color.a;
        voile->SetAlpha(0);
        Tweens::Fade(*voile, sombre, 0.2f);
    }
    if (!Contenu) return;
    // Likewise the template's scale is the goal: the content starts at 60 percent of it.
    Vec3 taille = Contenu->LocalScale();
    Contenu->SetLocalScale(taille * 0.6f);
    Tweens::Scale(*Contenu, taille, 0.3f).Ease(Easing::OutBack);
}

void FenetreDoublure::FrameStep() {
    if (camera) camera->viewport = Camera::Main().viewport;
    // A duree of 0 means no timed part. Once passe has reached duree this returns early, so the
    // switch from pendant to apres happens in one frame only.
    if (duree <= 0 || passe >= duree) return;
    passe += Time::UnscaledDelta();
    // The last step may overshoot: with a duree of 5, 4.99 plus 0.02 gives 5.01, and the bar is
    // held at 1.
    if (barre) barre->SetProgression(std::min(passe / duree, 1.f));
    if (passe < duree) return;
    if (pendant) pendant->SetActive(false);
    if (apres) apres->SetActive(true);
}

TouchHit FenetreDoublure::Within(Vec2 pixel) const {
    // The window lies far from the world, so a pixel must be followed through the window's own
    // camera to hit it.
    return camera ? Touch::Find(camera->RayThrough(pixel)) : Touch::Find(pixel);
}

void FenetreDoublure::Signaler(std::string quoi) { signale(quoi); }

void FenetreDoublure::Retirer() {
    repondu = {};
    Fermer();
}
void FenetreDoublure::Fermer() {
    if (!camera) return;
    Fondu::Enchainer();
    Scene::Destroy(Object().Parent());
}

void FenetreDoublure::Repondre(std::string reponse) {
    // Retirer empties repondu and destroys the window, so the callback is copied first. Nothing
    // after that reads a member.
    Action<std::string> dire = repondu;
    Retirer();
    RetenirDoigtHatif(0);
    Guarded("a stand-in's answer", [&] { dire(reponse); });
}

// In the next frame, if there is one: the program may be ending.
void FenetreDoublure::Destroyed() {
    StaticManager::RemoveResetStaticAction({this, &FenetreDoublure::Fermer});
    // The callback moves into the lambda, which must not hold this: the window is gone when it
    // runs.
    if (repondu) AdsAsyncUtils::CallOnMainThread([repondu = std::exchange(repondu, {})] { repondu(""); });
}
