/*
 * Shows the player's profile in one of three modes and sends what he changes to the server.
 * InitialiserPopup picks the mode, takes or creates the draft held by the pop-up's data, then
 * fills the texts, the name and the photo. Each edit goes into that draft and through SetBouton,
 * which compares it with the stored profile to decide which buttons appear. SaveDatas checks and
 * sends the draft, and Enregistre then either reports a refused name or calls Reaffiche. Signing
 * in also ends in Reaffiche, because the mode is chosen when a pop-up is initialised.
 */
#include <algorithm>

#include "Scripts/Actions/EnvoiServeur.h"
#include "Scripts/Audio/SFXManager.h"
#include "Scripts/Chargement/ImageLoader.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/ComportementByDevice/ConnectWithApple.h"
#include "Scripts/ComportementByDevice/ConnectWithGoogle.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Comportements/InactivityChecker.h"
#include "Scripts/Mains/AffichageTexte.h"
#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/FromServer/FromServicesUGC.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/ModelPrincipal.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Social/SelecteurGenre.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/ExtensionsMethods.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Time.h"
#include "engine/core/Utf.h"
#include "engine/data/Describe.h"
#include "engine/device/Photos.h"
#include "engine/draw/Picture.h"
#include "engine/input/TextField.h"
#include "engine/scene/Scene.h"
#include "engine/text/Font.h"
#include "engine/text/Fonts.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

// What the player has entered but not saved. The pop-up's data and the pop-up share it, so another
// pop-up opened with the same data resumes the edits instead of reading the stored profile again.
struct Data_ProfilUGC::Brouillon {
    std::string nom, genre;
    std::optional<Picture> photo;  ///< in place of the stored one
};

/// The player's public face: photo, name, gender and country, and the account that keeps it. A guest has no photo, and may
/// link an account here. What was saved is shown by a new pop-up in the mode that then applies.
class PopupProfilUGC : public Abs_PopUp {
    COMPONENT(PopupProfilUGC)
public:
    PopupProfilUGC() : Abs_PopUp(0.9f) {}
    bool InitialiserPopup() override;
    void CloseMe() override;
    void PopupClosed() override;
    void FrameStep() override;

private:
    // Invite has no linked account, NouveauJoueur has one whose social space is not valid yet, and
    // Edition has both. It is set in InitialiserPopup and stays the same for the life of the
    // pop-up.
    enum class Mode { Invite, NouveauJoueur, Edition };
    /// What the server still wants of a new profile.
    enum Validation { ACCEPTE, AUTRE_PHOTO, AUTRE_NOM, AUTRE_PHOTO_ET_NOM, EN_COURS };

    void PreparerTextes();
    void PreparerNom();
    void PreparerPhoto();
    void Reaffiche();
    void ChoisirPays();

    // What changes

    bool HasModifs() const;
    // It reads the draft, so it can be called only once InitialiserPopup has set brouillon. A
    // stored photo counts here only after PhotoChargee has received it.
    bool HasPhoto() const { return photoStockee || brouillon->photo; }
    int LongueurNom() const;
    void SetBouton();
    void InputChanged(const std::string& nom);
    void InputSelected();
    void ChangeGenre(const std::string& genre);

    // The photo

    void ShowBoutonsImage();
    void HideBoutonsImage();
    void DemanderPhoto(bool camera);
    void OnPicPath(const std::string& fichier);
    void PhotoRecadree(const Picture& image, const Rect& carre);
    void MontrerPhoto();
    void PhotoChargee(Shared<Texture> texture);

    // Saving

    void Refuser(const Ref<Text>& ligne, int texte);
    bool Verifier();
    void SaveDatas();
    void Enregistre();
    void PrenomInvalide();
    void ShowMessagePrenomImpossible();

    // The account

    void ConnectApple();
    void ConnectGoogle();
    void Connecte();
    void Logout();

    Ref<Text> LettreCompte;  ///< with whom he signed in
    Ref<Text> TxtTitre, TxtNouveauJoueur, LabelPseudo, TxtErreurImage, TxtErreurNom;
    Ref<BoutonSprite> BoutonClose, BtnImage, BtnFond, BtnTakePic, BtnChoosePic, BtnSave, BtnDeco, BtnSelectPays, BtnProfilLegal;
    Ref<BoutonSprite> BtnConnectApple, BtnConnectGoogle;
    Ref<SpriteRenderer> ImageProfil;
    Ref<SceneObject> GroupeUGC, GroupeGuest;
    Ref<TextField> TxtInputPseudo;
    Ref<SelecteurGenre> SelectGenre;

    Mode mode = Mode::Invite;
    // The same object as in Datas. The pop-up keeps its own pointer, so the draft stays valid here
    // even after Reaffiche has removed it from the data.
    std::shared_ptr<Data_ProfilUGC::Brouillon> brouillon;
    // The last name that the server refused here, empty until that happens. SaveDatas uses it to
    // avoid sending the same name twice.
    std::string LePrenomInvalide;
    bool IsPrenomInvalideLocked = false;  ///< until the server lets the name be changed again
    float canUpdate = 0;                  ///< seconds until that wait is shown
    bool photoStockee = false;            ///< the one that the server has is on the screen
    // Exists only when there is a stored photo to fetch. It is dropped when the player crops a new
    // one or the pop-up closes.
    std::unique_ptr<ImageLoader> Loader;
};

DESCRIBE(PopupProfilUGC, Abs_PopUp) {
    REQUIRED(LettreCompte);
    REQUIRED(TxtTitre);
    REQUIRED(TxtNouveauJoueur);
    REQUIRED(LabelPseudo);
    REQUIRED(TxtErreurImage);
    REQUIRED(TxtErreurNom);
    REQUIRED(BoutonClose);
    REQUIRED(BtnImage);
    REQUIRED(BtnFond);
    REQUIRED(BtnTakePic);
    REQUIRED(BtnChoosePic);
    REQUIRED(BtnSave);
    REQUIRED(BtnDeco);
    REQUIRED(BtnSelectPays);
    REQUIRED(BtnProfilLegal);
    REQUIRED(BtnConnectApple);
    REQUIRED(BtnConnectGoogle);
    REQUIRED(ImageProfil);
    REQUIRED(GroupeUGC);
    REQUIRED(GroupeGuest);
    REQUIRED(TxtInputPseudo);
    REQUIRED(SelectGenre);
}

// The minimum applies to the name without its outer blanks, while the maximum is the limit given
// to the text field.
static constexpr int NOM_MIN = 3, NOM_MAX = 20;
static constexpr int COTE_MIN = 100, COTE_MAX = 1024;  // of a photo, in pixels
// ATTEND_PHOTO is the key of a hold on the inactivity reset: the call that sets it and the one
// that lifts it must use the same key.
static constexpr char OVERLAY_COMPTE[] = "signinwith", OVERLAY_ENVOI[] = "sendimage", ATTEND_PHOTO[] = "ChoosePic";

// Coming

bool PopupProfilUGC::InitialiserPopup() {
    const auto datas = std::dynamic_pointer_cast<Data_ProfilUGC>(Datas);
    if (!datas) return false;
    // A draft already in the data is kept. Otherwise it starts as a copy of the stored name and
    // gender with no photo, so HasModifs is false at first.
    if (!datas->brouillon) datas->brouillon.reset(new Data_ProfilUGC::Brouillon{ModelProfilSocial::Pseudo(), ModelJoueur::genre, {}});
    brouillon = datas->brouillon;
    mode = !ModelJoueur::CompteUGC() ? Mode::Invite : ModelJoueur::EspaceSocialValide() ? Mode::Edition : Mode::NouveauJoueur;
    PreparerBouton(BoutonClose, {this, &PopupProfilUGC::CloseMe});
    BtnSave->action = {this, &PopupProfilUGC::SaveDatas};
    BtnDeco->action = {this, &PopupProfilUGC::Logout};
    BtnConnectApple->action = {this, &PopupProfilUGC::ConnectApple};
    BtnConnectGoogle->action = {this, &PopupProfilUGC::ConnectGoogle};
    BtnSelectPays->action = {this, &PopupProfilUGC::ChoisirPays};
    BtnProfilLegal->action = [] { ComportementsPlateforme::AfficheIFrameProfil({}); };
    GroupeUGC->SetActive(mode != Mode::Invite);
    GroupeGuest->SetActive(mode == Mode::Invite);

    SelectGenre->Init({this, &PopupProfilUGC::ChangeGenre});
    SelectGenre->SetGenre(brouillon->genre, false);
    PreparerTextes();
    PreparerNom();
    PreparerPhoto();
    // This comes after the name and the photo are prepared, since it reads the content of the text
    // field and whether a photo is there.
    SetBouton();
    return Abs_PopUp::InitialiserPopup();
}

void PopupProfilUGC::PreparerTextes() {
    // Indexed by the server's validation state, in the order of Validation. State 2 gives text
    // 1138, and a state of 4 or more is clamped to the last one, 1140.
    static constexpr int BANNIERES[] = {1130, 1137, 1138, 1139, 1140};
    TxtTitre->SetText(ModelTexte::GetTexte(1120));
    TxtNouveauJoueur->Object().SetActive(mode == Mode::NouveauJoueur);
    TxtNouveauJoueur->SetText(ModelTexte::GetTexte(BANNIERES[std::clamp(ModelProfilSocial::etat_validation, 0, int(EN_COURS))]));
    LabelPseudo->SetText(ModelTexte::GetTexte(73));
    TxtInputPseudo->placeholder->SetText(ModelTexte::GetTexte(1134));
    BtnConnectApple->SetText(107);
    BtnConnectGoogle->SetText(108);
    BtnSave->SetText(1131);
    BtnChoosePic->SetText(1132);
    BtnTakePic->SetText(1133);
    const std::string& email = ModelProfilSocial::Email;
    // The address is put on a small line above the label. Its own tags are removed first, so that
    // they are not read as formatting.
    BtnDeco->SetText((email.empty() ? "" : "<size=60%>" + ExtensionsMethods::TexteSansBalises(email) + "</size><br>") + ModelTexte::GetTexte(1121), false);
    LettreCompte->SetText(ModelJoueur::CompteApple() ? "A" : "G");
    BtnProfilLegal->SetText(1123);
    const std::string pays = ModelJoueur::isoPays.empty() ? "" : ModelTexte::GetNomPays(ModelJoueur::isoPays);
    BtnSelectPays->SetText(pays.empty() ? ModelTexte::GetTexte(1122) : pays, false);
    Texte::FitTextsSize({BtnChoosePic->texte(), BtnTakePic->texte()});
    Texte::FitTextsSize({BtnConnectApple->texte(), BtnConnectGoogle->texte()});
    // With an address the label has two lines of different sizes, so it is matched to its
    // neighbour's size only when there is none.
    if (email.empty()) Texte::FitTextsSize({BtnDeco->texte(), BtnProfilLegal->texte()});
    TxtErreurNom->SetText("");
    TxtErreurImage->SetText("");
}

// The profile is closed to edits when no edit is allowed now, it is already filled in and the
// server wants nothing more. With any other validation state the player must still be able to
// answer the request, so it is not frozen.
static bool ProfilFige() {
    return ModelProfilSocial::edition_possible <= 0 && ModelJoueur::ProfilSocialRempli() && ModelProfilSocial::etat_validation == 0;
}
static void DireProfilFige() { AffichageTexte::AfficheMessage(1141); }

void PopupProfilUGC::PreparerNom() {
    TxtInputPseudo->limit = NOM_MAX;
    TxtInputPseudo->SetText(brouillon->nom);
    TxtInputPseudo->changed.Add({this, &PopupProfilUGC::InputChanged});
    // A remaining time below 2 counts as over, here as in FrameStep. With 1 left the name is not
    // locked for this reason.
    IsPrenomInvalideLocked = ModelJoueur::GetTempsRestantEditionPrenom() >= 2;
    // Three separate reasons make the name read-only: the wait after a name change, a frozen
    // profile, and a new profile that the server is still examining.
    TxtInputPseudo->readOnly = IsPrenomInvalideLocked || ProfilFige() || (mode == Mode::NouveauJoueur && ModelProfilSocial::etat_validation >= EN_COURS);
    TxtInputPseudo->selected.Add({this, &PopupProfilUGC::InputSelected});
}

void PopupProfilUGC::PreparerPhoto() {
    for (const auto& choix : {BtnTakePic, BtnChoosePic}) {
        choix->DisableCollider();
        choix->DisableColliderAndSetScale(1, 0);
    }
    BtnTakePic->action = {this, [this] { DemanderPhoto(true); }};
    BtnChoosePic->action = {this, [this] { DemanderPhoto(false); }};
    BtnFond->action = {this, &PopupProfilUGC::HideBoutonsImage};
    BtnImage->action = {this, &PopupProfilUGC::ShowBoutonsImage};
    // While a new profile is being examined its photo cannot be replaced, so the action set just
    // above is taken away.
    if (mode == Mode::NouveauJoueur && ModelProfilSocial::etat_validation >= EN_COURS) BtnImage->action = {};
    // A photo in the draft wins over the stored one, which is then not downloaded at all.
    if (brouillon->photo) return MontrerPhoto();
    ImageProfil->SetSprite(GameController::ImgUGCEmpty);
    if (mode == Mode::Invite || !ModelProfilSocial::HasPic()) return;
    Loader = std::make_unique<ImageLoader>();
    // The picture arrives later through PhotoChargee. Until then the empty portrait stays and
    // HasPhoto is false, so the save button is grey even if the name has been edited.
    Loader->AddToLoad(ParamServeur::GetUrlImageUGC(ModelProfilSocial::UGCID, ModelProfilSocial::VersionPic), {this, &PopupProfilUGC::PhotoChargee});
    Loader->Start();
}

void PopupProfilUGC::Reaffiche() {
    // This pop-up closes only to be replaced, so its callbacks are cleared first and whoever
    // opened it does not take that for the end. The draft is dropped as well: the next pop-up
    // builds a new one from the profile as it now stands.
    OnClose = OnClosed = {};
    static_cast<Data_ProfilUGC&>(*Datas).brouillon = {};
    Datas->Indispensable = false;
    PopupManager::AffichePopup(Datas, true, true);
}

// This one comes back afterwards: whoever opened it is told when it closes for good.
void PopupProfilUGC::ChoisirPays() {
    OnClose = {};
    PopupManager::AffichePopup(typePopUps::SelectionPays, true, true, {}, true);
}

// What changes

bool PopupProfilUGC::HasModifs() const {
    // The comparison is with the stored values, not with a record of edits: typing a letter and
    // removing it leaves nothing to save. A chosen photo counts as a change whatever it shows.
    return brouillon->photo || brouillon->nom != ModelProfilSocial::Pseudo() || brouillon->genre != ModelJoueur::genre;
}

// Blanks around it do not count for the server either.
int PopupProfilUGC::LongueurNom() const { return Utf::Length(Texte::Rogner(TxtInputPseudo->Content())); }

void PopupProfilUGC::SetBouton() {
    const bool modifs = HasModifs();
    Datas->Indispensable = modifs;  // what is half typed comes back after a reward
    // The save button and the country button exclude each other, so the country is chosen when
    // there are no unsaved edits that its detour could disturb.
    BtnSave->Object().SetActive(modifs);
    BtnSelectPays->Object().SetActive(!modifs);
    BtnProfilLegal->Object().SetActive(!modifs && mode == Mode::Edition && ModelPrincipal::AffichageProfilLegal);
    // A guest needs only a long enough name, the others need a photo too. For example \" Al \"
    // counts 2 characters, below NOM_MIN, and leaves the button grey.
    if (LongueurNom() < NOM_MIN || (mode != Mode::Invite && !HasPhoto())) BtnSave->SetSpriteGris();
    else BtnSave->SetSpriteBase();
}

// Only what the game's font can draw.
static std::string FilterName(const std::string& nom, const Font& font) {
    // The name is filtered by whole characters rather than bytes, because one accented letter
    // takes several bytes in UTF-8 and would be cut apart.
    std::u32string lettres = Utf::ToCharacters(nom);
    std::erase_if(lettres, [&](char32_t lettre) { return !font.Has(lettre); });
    return Utf::FromCharacters(lettres);
}

void PopupProfilUGC::InputChanged(const std::string& nom) {
    const Shared<Font>& font = TxtInputPseudo->label->font;
    TxtInputPseudo->SetText(FilterName(nom, font ? *font : *Fonts::Default()));
    // The draft takes the text back from the field, after filtering, so it holds what is on the
    // screen and not the raw input.
    brouillon->nom = TxtInputPseudo->Content();
    // While the name is locked this line shows the time left, which an edit must not erase.
    if (!IsPrenomInvalideLocked) TxtErreurNom->SetText("");
    SetBouton();
}

// It tells why it cannot be changed.
void PopupProfilUGC::InputSelected() {
    if (!IsPrenomInvalideLocked && ProfilFige()) DireProfilFige();
    // The refusal is repeated only if it happened in this pop-up. When the lock was already there
    // at opening, FrameStep is showing the time left and no refused name is known.
    if (IsPrenomInvalideLocked && !LePrenomInvalide.empty()) ShowMessagePrenomImpossible();
}

void PopupProfilUGC::ChangeGenre(const std::string& genre) {
    brouillon->genre = genre;
    SetBouton();
}

void PopupProfilUGC::FrameStep() {
    // The delay runs only while the name is locked. It starts at 0, so a lock found at opening
    // shows its time on the first frame, whereas a refusal stays readable for 1.5 seconds before
    // the time replaces it.
    if (!IsPrenomInvalideLocked || (canUpdate -= Time::Delta()) > 0) return;
    const int reste = ModelJoueur::GetTempsRestantEditionPrenom();
    TxtErreurNom->SetText(reste < 2 ? "" : ModelTexte::GetTexte(1128) + " " + Texte::ToCoCTime(reste));
    // The end of the wait gives the field back without reopening the pop-up. With 1 left, the line
    // above has just emptied the text and the name can be typed again.
    if (reste < 2) IsPrenomInvalideLocked = TxtInputPseudo->readOnly = false;
}

// The photo

void PopupProfilUGC::ShowBoutonsImage() {
    // A guest is refused under the picture, and a frozen profile gets its message. In both cases
    // the choice between camera and gallery does not come out.
    if (mode == Mode::Invite) return Refuser(TxtErreurImage, 1127);
    if (ProfilFige()) return DireProfilFige();
    TxtErreurImage->SetText("");
    BtnImage->Rentrer(0.2f);
    BtnChoosePic->Surgir(1, 0.2f, 0.2f);
    BtnTakePic->Surgir(1, 0.2f, 0.3f);
}

void PopupProfilUGC::HideBoutonsImage() {
    // A picture button at full scale means that the two choices are not out. This lets CloseMe and
    // SaveDatas call the method without knowing whether they are.
    if (BtnImage->Object().LocalScale().x == 1) return;
    BtnImage->Surgir(1, 0.2f, 0.4f);
    BtnChoosePic->Rentrer(0.2f, 0.1f);
    BtnTakePic->Rentrer(0.2f);
}

void PopupProfilUGC::DemanderPhoto(bool camera) {
    HideBoutonsImage();
    const auto texte = [](int id) { return ModelTexte::GetTexte(id); };
    // A refused permission is dealt with before the device is asked for anything: the player is
    // offered the settings instead, and no hold on the inactivity reset is left behind.
    if (PhotoService::Device->IsForbidden(camera ? PhotoService::Source::Camera : PhotoService::Source::Gallery))
        return NativeDialogs::AfficheDialogueOuiNon(texte(1144), texte(camera ? 1145 : 1148), texte(1146), texte(1147),
                                                    Unowned{[] { PhotoService::Device->OpenSettings(); }}, {});
    if (camera && !PhotoService::Device->HasCamera()) return NativeDialogs::AfficheDialog("", texte(1186), texte(28), {});
    // The camera or the gallery may take the focus from the game. Without this hold, coming back
    // could count as a return after inactivity; OnPicPath lifts it.
    InactivityChecker::PreventResetAfterFocusIn(ATTEND_PHOTO);
    const Action<std::string> recue(this, &PopupProfilUGC::OnPicPath);
    if (camera) PhotoService::Device->Take(recue);
    else PhotoService::Device->Choose(texte(1149), recue);
}

// A file that is no picture, or a tiny one, leaves everything as it was.
void PopupProfilUGC::OnPicPath(const std::string& fichier) {
    // The hold is lifted before any of the returns below, so a cancelled choice or a closed pop-up
    // does not leave it in place.
    InactivityChecker::StopPreventResetAfterFocusIn(ATTEND_PHOTO);
    if (!isShown()) return;  // a desktop's own window lets the player go on here meanwhile
    const std::optional<Picture> image = fichier.empty() ? std::nullopt : Picture::LoadPhoto(fichier);
    // The shorter side decides, and the bound itself is refused: 100 by 2000 pixels is too small,
    // 101 by 101 passes.
    if (!image || std::min(image->width, image->height) <= COTE_MIN) return;
    // The answer comes through a callback, so the picture is captured by value. Without a
    // rectangle nothing changes.
    PhotoService::Device->Crop(*image, {this, [this, image](std::optional<Rect> carre) {
        if (carre) PhotoRecadree(*image, *carre);
    }});
}

void PopupProfilUGC::PhotoRecadree(const Picture& image, const Rect& carre) {
    // Large crops are reduced and small ones keep their size: a width of 3000 gives 1024 by 1024,
    // a width of 400 gives 400 by 400. The width stands for both sides, so the crop is expected to
    // be square.
    const int taille = std::clamp(int(carre.width), 1, COTE_MAX);
    Loader.reset();  // the stored one may still be on its way
    brouillon->photo = image.Part(carre, taille, taille);
    MontrerPhoto();
    SetBouton();
}

// The draft must hold a photo, since it is read without a test. Both callers make sure of it
// first.
void PopupProfilUGC::MontrerPhoto() { ImageProfil->SetSprite(SpriteUtils::CreateFBImg(Texture::Of(*brouillon->photo))); }

void PopupProfilUGC::PhotoChargee(Shared<Texture> texture) {
    // A failed download gives a null texture: the empty portrait stays and the photo is not
    // counted as shown. SetBouton must run again in either case, because HasPhoto may have
    // changed.
    photoStockee = texture != nullptr;
    if (texture) ImageProfil->SetSprite(SpriteUtils::CreateFBImg(texture));
    SetBouton();
}

// Saving

void PopupProfilUGC::Refuser(const Ref<Text>& ligne, int texte) {
    ligne->SetText(Texte::Replace(ModelTexte::GetTexte(texte), {"{nb}"}, {Texte::ToSpacedString(NOM_MIN)}));
    // A shake still running is completed first, so that the next one starts from the panel's
    // proper place. Verifier can refuse twice in a row, once for the name and once for the photo.
    Tweens::Complete(ParentPopUp);
    Tweens::ShakePlace(*ParentPopUp, 0.6f, {.strength = {0.05f, 0.05f, 0}});
    SFXManager::PlayFX(CommonSFX::FxNegatif);
}

bool PopupProfilUGC::Verifier() {
    const std::string nom = TxtInputPseudo->Content();
    const int etat = ModelProfilSocial::etat_validation;
    const bool memeNom = nom == ModelProfilSocial::Pseudo();
    // A new photo in the draft answers a request for another photo, just as a name different from
    // the stored one answers a request for another name.
    const bool veutPhoto = !brouillon->photo && (etat == AUTRE_PHOTO || etat == AUTRE_PHOTO_ET_NOM);
    const bool veutNom = memeNom && (etat == AUTRE_NOM || etat == AUTRE_PHOTO_ET_NOM);
    bool bon = true;
    // Both conditions are tested even if the first fails, so that each faulty line gets its own
    // message. In state AUTRE_PHOTO_ET_NOM, a new photo with the old name gives only message 1142.
    auto exiger = [&](bool condition, const Ref<Text>& ligne, int texte) {
        if (!condition) Refuser(ligne, texte);
        bon = bon && condition;
    };
    if (veutPhoto || veutNom) {
        exiger(!veutNom, TxtErreurNom, 1142);
        exiger(!veutPhoto, TxtErreurImage, 1143);
    } else {
        exiger(LongueurNom() >= NOM_MIN, TxtErreurNom, 1135);
        // The stored photo is enough even if its download has not finished or has failed, which
        // HasPhoto alone would not accept.
        exiger(HasPhoto() || ModelProfilSocial::HasPic(), TxtErreurImage, 1136);
    }
    return bon;
}

void PopupProfilUGC::SaveDatas() {
    const std::string nom = TxtInputPseudo->Content();
    // A name already refused is turned down here without another request, until the player types a
    // different one.
    if (!LePrenomInvalide.empty() && nom == LePrenomInvalide) return ShowMessagePrenomImpossible();
    HideBoutonsImage();
    const Action<> enregistre(this, &PopupProfilUGC::Enregistre);
    // A guest sends only his name and gender. The checks of Verifier concern the photo and the
    // validation state too, and are for players with an account.
    if (mode == Mode::Invite) {
        auto requete = std::make_shared<PHP_UGC_MajProfilInvite>();
        requete->pseudo = nom, requete->genre = brouillon->genre;
        Demander(OVERLAY_ENVOI);
        return EnvoiServeur::Envoyer(requete, enregistre);
    }
    if (!Verifier()) return;
    auto requete = std::make_shared<PHP_UGC_MajProfil>();
    requete->pseudo = nom, requete->genre = brouillon->genre;
    // The image is sent only if a new one was chosen. Otherwise the request leaves that field as
    // it was created.
    if (brouillon->photo) requete->image = brouillon->photo->Jpeg(100);
    Demander(OVERLAY_ENVOI);
    EnvoiServeur::Envoyer(requete, enregistre);
}

void PopupProfilUGC::Enregistre() {
    FinDemande();
    // The request can come back with the name refused. The pop-up then stays open with the draft
    // intact, so the player can correct it.
    if (FromServicesUGC::PrenomInvalide) PrenomInvalide();
    else Reaffiche();
}

void PopupProfilUGC::PrenomInvalide() {
    LePrenomInvalide = TxtInputPseudo->Content();
    ShowMessagePrenomImpossible();
    // Not every refusal imposes a wait: with 0 or 1 left the field stays editable. The threshold
    // is the same as in PreparerNom.
    if (ModelJoueur::GetTempsRestantEditionPrenom() > 1) IsPrenomInvalideLocked = TxtInputPseudo->readOnly = true;
}

void PopupProfilUGC::ShowMessagePrenomImpossible() {
    canUpdate = 1.5f;  // then the time left, if there is any to wait
    Refuser(TxtErreurNom, 1129);
}

// The account

void PopupProfilUGC::ConnectApple() {
    Demander(OVERLAY_COMPTE);
    ConnectWithApple::Connect({this, &PopupProfilUGC::Connecte});
}
void PopupProfilUGC::ConnectGoogle() {
    Demander(OVERLAY_COMPTE);
    ConnectWithGoogle::SignIn({this, &PopupProfilUGC::Connecte});
}
void PopupProfilUGC::Connecte() {
    FinDemande();
    // If no account is linked after the attempt, the pop-up simply remains as it was, in its guest
    // mode.
    if (ModelJoueur::CompteUGC()) Reaffiche();
}

void PopupProfilUGC::Logout() {
    // Control does not come back to this pop-up: whichever service held the account, the sign-out
    // ends in GameController::ResetSansJoueur.
    Demander("disconnect_UGC");
    if (ModelJoueur::CompteApple()) ConnectWithApple::Disconnect(&GameController::ResetSansJoueur);
    else ConnectWithGoogle::SignOut(&GameController::ResetSansJoueur);
}

// Going

void PopupProfilUGC::CloseMe() {
    HideBoutonsImage();
    Abs_PopUp::CloseMe();
}
void PopupProfilUGC::PopupClosed() {
    // The loader goes first, since its callback points to this pop-up.
    Loader.reset();
    Abs_PopUp::PopupClosed();
}
