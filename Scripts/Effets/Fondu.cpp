#include "Scripts/Effets/Fondu.h"

#include "Scripts/Utilities/ResolutionUtils.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScreenImage.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"

static struct {
    long cadre = -1;         // the frame in which it was taken
    bool entiere = false;    // it stands over the whole screen
    std::vector<Ref<SceneObject>> parties;  // what stands over a part of it
    Shared<Texture> ecran;
} photo = AtLoad(photo);

// The last picture does not fit a window whose size has just changed.
static bool EcranChange() { return ResolutionUtils::resolution != Screen::Size(); }

static void Prendre() {
    if (photo.cadre == Time::FrameCount()) return;
    photo.cadre = Time::FrameCount();
    photo.entiere = false;
    photo.parties.clear();
    if (!photo.ecran || photo.ecran.Users() > 1 || photo.ecran->Size() != Screen::Size())  // getting its memory takes long
        photo.ecran = Texture::Target(std::max(1, int(Screen::Width())), std::max(1, int(Screen::Height())));
    photo.ecran->TakeScreen();
}

static Ref<SceneObject> Effacer(const Rect& part) {
    constexpr float DUREE = 0.2f;
    constexpr int SOUS_LES_ECLAIRS = 499;  // Navigation's flashes come with much that changes
    const Vec2 taille = photo.ecran->Size();
    const Ref<ScreenImage> image = Scene::Create("Fondu").Add<ScreenImage>();
    image->share = {part.x / taille.x, part.y / taille.y, part.width / taille.x, part.height / taille.y};
    image->sprite = Sprite::Of(photo.ecran, Rect{part.x, taille.y - part.Top(), part.width, part.height});
    image->catchesTouches = false;
    image->sortingLayer = SortingLayer::SurPopUp;
    image->order = SOUS_LES_ECLAIRS;
    Tweens::Fade(*image, 0, DUREE)
        .OnStep({image.Get(), [image, taille] { if (Screen::Size() != taille) image->color.a = 0; }})
        .OnEnd({image.Get(), [image] { Scene::Destroy(Ref<SceneObject>(image->Object())); }});
    return &image->Object();
}

bool Fondu::Commence() { return photo.entiere && photo.cadre == Time::FrameCount(); }

void Fondu::Enchainer() {
    if (Commence() || EcranChange()) return;
    Prendre();
    photo.entiere = true;
    for (const Ref<SceneObject>& partie : photo.parties) Scene::Destroy(partie);  // they would be seen through it
    Effacer({0, 0, photo.ecran->Size().x, photo.ecran->Size().y});
}

void Fondu::Enchainer(const SceneObject& objet) {
    if (Commence() || EcranChange()) return;
    Box place;
    for (const Ref<Drawable>& dessin : objet.GetAll<Drawable>()) {
        const Box un = dessin->WorldBounds();
        if (!un.IsEmpty()) place.Add(un.low), place.Add(un.high);
    }
    if (place.IsEmpty()) return;
    const Vec3 bas = Camera::Main().ToScreen(place.low), haut = Camera::Main().ToScreen(place.high);
    const Rect vue = Camera::Main().PixelArea();  // what sticks out of it is not seen
    const Vec2 de{std::max(vue.x, std::floor(bas.x)), std::max(vue.y, std::floor(bas.y))};
    const Vec2 a{std::min(vue.Right(), std::ceil(haut.x)), std::min(vue.Top(), std::ceil(haut.y))};
    if (de.x >= a.x || de.y >= a.y) return;
    Prendre();
    photo.parties.push_back(Effacer({de.x, de.y, a.x - de.x, a.y - de.y}));
}
