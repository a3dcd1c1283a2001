/*
 * Reads another player from a server list and gives screens his name, grade, picture and flag. The
 * first request for a picture starts a load and later ones queue behind it; Montrer then keeps the
 * sprite and answers them all. A photo that fails gives way to the generated picture, and that one
 * to a stock image. The object must be owned by a shared_ptr, since a load calls shared_from_this.
 */
#include "Scripts/Models/Joueur/ModelAmi.h"

#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Chargement/ImageLoader.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/Params/ParamsConcours.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "engine/core/Guard.h"
#include "engine/core/Statics.h"

static struct {
    ImageLoader loader{50};
} images = AtLoad(images);

// What the server tells

static void Lire(ModelAmi& ami, const Json& liste) {
    // The order of the fields in the loops is the order of the list: four numbers, two texts, two
    // numbers, the gender, then the rank at place 9. Moving a field shifts the values of those
    // after it.
    int position = 0;
    for (int* nombre : {&ami.no_joueur, &ami.no_base, &ami.ugc_id, &ami.ugc_version}) *nombre = TypeFromServer::GetInt(liste.At(position++));
    for (std::string* texte : {&ami.ugc_pseudo, &ami.isoPays}) *texte = TypeFromServer::GetString(liste.At(position++));
    for (int* nombre : {&ami.nbLikes, &ami.grade}) *nombre = TypeFromServer::GetInt(liste.At(position++));
    ami.genre = TypeFromServer::GetString(liste.At(position++));
    ami.Rang = TypeFromServer::GetInt(liste.At(position));
}

std::shared_ptr<ModelAmi> ModelAmi::FromUGCInfos(const Json& liste) {
    if (liste.Items().size() < 10) return nullptr;
    auto ami = std::make_shared<ModelAmi>();
    Lire(*ami, liste);
    ami->joueAuJeu = ami->no_joueur > 0;
    return ami;
}

void ModelAmi::SetInfosFromListe(const Json& liste) {
    if (liste.Items().size() < 12) return;
    Lire(*this, liste);
    fake_nom = TypeFromServer::GetString(liste.At(10));
    fake_img = TypeFromServer::GetString(liste.At(11));
}

// What screens show

bool ModelAmi::IsMoi() const { return no_joueur == ModelJoueur::IDJoueur; }
std::string ModelAmi::GetTexteGrade() const { return ParamsConcours::GetTexteGrade(grade, genre); }

// The player himself sees his own photo also before it is accepted.
bool ModelAmi::IsGenere() const { return ugc_id < 1 || (ugc_version < 1 && ugc_id != ModelProfilSocial::UGCID); }

// For another player with ugc_id 7, ugc_version 0, fake_nom "Leo" and ugc_pseudo "Max", this gives
// "Leo"; with version 1 it gives "Max". Without a pseudonym the friends' lists are tried, then
// fake_nom, which may be empty.
std::string ModelAmi::GetNom() const {
    if (ugc_id > 0 && IsGenere() && !fake_nom.empty()) return fake_nom;
    if (!ugc_pseudo.empty()) return ugc_pseudo;
    std::string connu = ugc_id > 0 ? ModelAmis::GetInfoFromUGCID(ugc_id).pseudo : "";
    return connu.empty() ? fake_nom : connu;
}

void ModelAmi::LoadInfos(const OnSprite& onCompleteImage, const Action<std::string>& onCompleteNom, const OnSprite& onCompleteFlag) {
    LoadImage(onCompleteImage);
    onCompleteNom(GetNom());
    if (onCompleteFlag) ControllerChargement::LoadImageFlag(isoPays, onCompleteFlag);
}

void ModelAmi::LoadImage(const OnSprite& onComplete) {
    if (image) return onComplete(image);
    onCompleteLoadingImg.push_back(onComplete);
    // Whoever is first in the queue has started the load, so the others only wait. The queue is
    // filled before the load starts, so that its end finds someone to answer.
    if (onCompleteLoadingImg.size() > 1) return;
    if (IsGenere()) ChargerFakeImage();
    else images.loader.AddToLoad(ParamServeur::GetUrlImageUGC(ugc_id, ugc_version), {shared_from_this(), &ModelAmi::OnPhoto});
}

void ModelAmi::OnPhoto(Shared<Texture> texture) {
    if (texture) Montrer(SpriteUtils::CreateFBImg(texture));
    else ChargerFakeImage();
}

void ModelAmi::ChargerFakeImage() {
    // A full address is used as it stands, while a bare name such as "f12" becomes "f12.jpg" under
    // the server's folder of faces.
    const bool adresse = fake_img.starts_with("http://") || fake_img.starts_with("https://");
    const std::string url = fake_img.empty() || adresse ? fake_img : ParamServeur::URL_IMAGES_FAKE_USERS + fake_img + ".jpg";
    images.loader.AddToLoad(url, {shared_from_this(), &ModelAmi::OnFakeImage});
}

void ModelAmi::OnFakeImage(Shared<Texture> texture) {
    // The stock image is kept like any other, so a failed load is not tried again for this object.
    Montrer(texture ? SpriteUtils::CreateFBImg(texture) : GameController::ImgUGCEmpty);
}

void ModelAmi::Montrer(Shared<Sprite> sprite) {
    image = sprite;
    // The queue is emptied before the calls, so a callback that asks again cannot alter the vector
    // being walked. As the image is already set, it is answered at once. Those whose owner is gone
    // are skipped.
    for (const OnSprite& onComplete : std::exchange(onCompleteLoadingImg, {}))
        if (onComplete.OwnerExists()) Guarded("who shows a player", [&] { onComplete(sprite); });
}
