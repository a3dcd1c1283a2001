/*
 * Shows one short message at a time through a single scene object. The static calls work out a
 * duration, a colour and a start, then hand over to Afficher on the one instance, which cancels
 * whatever is still moving, lays out the text, fits the background to it and starts the tweens.
 * The end of the text's fade calls Cacher. While no instance exists, a message is dropped.
 */
#include "Scripts/Mains/AffichageTexte.h"

#include "Scripts/Models/ModelTexte.h"
#include "engine/core/Statics.h"
#include "engine/core/Utf.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

using FondDeMessage = AffichageTexte::Fond;
RECORD(FondDeMessage) {
    FIELD(sprite);
    FIELD(lettres);
}
DESCRIBE(AffichageTexte, Component) {
    REQUIRED(texte_infos);
    REQUIRED(fond);
    REQUIRED(sombre);
    REQUIRED(clair);
    FIELD(marge);
    FIELD(delayFadeDefault);
    FIELD(tempsMonteeDefault);
    FIELD(movYDefault);
}

static Ref<AffichageTexte> Instance = AtLoad(Instance);

AffichageTexte::Message::Message(int id) : texte(ModelTexte::GetTexte(id)) {}

void AffichageTexte::Created() {
    // A second copy destroys its own object, so the static calls keep reaching the first.
    if (Instance) return Scene::Destroy(Ref<SceneObject>(Object()));
    Instance = this;
    Cacher();
}

static float TempsDeLecture(const AffichageTexte::Message& message) {
    constexpr float PAR_LETTRE = 0.06f;
    // A length of 50 gives 3 seconds; a length of 10 would give 0.6 and is raised to 1.
    return std::max(1.f, float(Utf::Length(message.texte)) * PAR_LETTRE);
}

void AffichageTexte::AfficheMessage(const Message& texte) { AfficheMessage(texte, TempsDeLecture(texte)); }
void AffichageTexte::AfficheMessageErreur(const Message& texte) { AfficheMessageErreur(texte, TempsDeLecture(texte)); }
void AffichageTexte::AfficheMessage(const Message& texte, float DelayFade, float TempsMonter, float StartY, float MovY) {
    AfficheMessage(texte, WHITE, {0, StartY, 0}, DelayFade, TempsMonter, MovY);
}
void AffichageTexte::AfficheMessageErreur(const Message& texte, float DelayFade, float TempsMonter, float StartY, float MovY) {
    AfficheMessage(texte, Color{1, 0, 0, 1}, {0, StartY, 0}, DelayFade, TempsMonter, MovY);
}
void AffichageTexte::AfficheMessage(const Message& texte, const Color& couleur, const Vec3& start, float DelayFade, float TempsMonter,
                                    float MovY) {
    if (Instance) Instance->Afficher(texte.texte, couleur, start, DelayFade, TempsMonter, MovY);
}
void AffichageTexte::StopMessage() {
    if (Instance) Instance->Cacher();
}

void AffichageTexte::Afficher(const std::string& texte, const Color& couleur, const Vec3& start, float delayFade, float tempsMonter,
                              float movY) {
    // Kills the tweens of the message before; otherwise the end of its fade would hide the new
    // one.
    Cacher();
    Object().SetActive(true);
    Object().SetPosition(start);
    // White adds up to 3 and takes sombre; the red of errors adds up to 1 and takes clair.
    const Fond& ici = couleur.r + couleur.g + couleur.b > 1.5f ? sombre : clair;
    texte_infos->material = ici.lettres;
    texte_infos->SetText(texte);
    texte_infos->SetColor(couleur);
    // Must come before the rendered size is read for the background.
    texte_infos->LayOut();
    fond->SetSprite(ici.sprite);
    fond->SetAlpha(1);
    fond->SetSize(Vec2{texte_infos->RenderedWidth(), texte_infos->RenderedHeight()} + marge);

    Tweens::MoveY(Object(), start.y + (movY == 0 ? movYDefault : movY), tempsMonter < 0 ? tempsMonteeDefault : tempsMonter);
    if (delayFade < 0) delayFade = delayFadeDefault;
    Tweens::Fade(*fond, 0, 1).Delay(delayFade);
    Tweens::Fade(*texte_infos, 0, 1).Delay(delayFade).OnEnd({this, &AffichageTexte::Cacher});
}

void AffichageTexte::Cacher() {
    Tweens::Kill(Ref<SceneObject>(Object()));
    Tweens::Kill(fond);
    Tweens::Kill(texte_infos);
    Object().SetActive(false);
}
