/*
 * Fills a player's row from his model and rank, and opens his profile on a click. Init stores the
 * model, blanks what the former player left, and sets the looks by rank; name and pictures arrive
 * through LoadInfos, perhaps later. _modelAmi is the shared reference point: late pictures are
 * compared with it, and the profile opens on it. For a list, TaillesPour measures the texts of all
 * players once, and SetTailles gives the result to a row.
 */
#include "Scripts/Social/ItemClassement.h"

#include <algorithm>

#include "Scripts/Mains/GameController.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Navigation/Navigation.h"
#include "Scripts/PopUps/PopupManager.h"
#include "Scripts/Social/EncartGrade.h"
#include "Scripts/Social/SOSpritesClassement.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(ItemClassement, Component) {
    FIELD(txtNom);
    FIELD(txtClassement);
    FIELD(txtNbLikes);
    FIELD(txtNumClassement);
    FIELD(drapeau);
    FIELD(fondItem);
    FIELD(photoUser);
    FIELD(contourPhoto);
    FIELD(encardClassement);
    // Init dereferences the looks without a test, unlike the parts above, which a template may
    // leave out.
    REQUIRED(soSpritesClassement);
    FIELD(secondEncard);
    FIELD(btnProfil);
    FIELD(encartGrade);
}

static void Ecrire(const Ref<Text>& text, const std::string& shown) {
    if (text) text->SetText(shown);
}
static void Montrer(const Ref<SpriteRenderer>& renderer, const Shared<Sprite>& shown) {
    if (renderer) renderer->SetSprite(shown);
}

void ItemClassement::Created() {
    if (btnProfil) btnProfil->action = {this, &ItemClassement::AfficherProfilJoueur};
}

void ItemClassement::Init(int rang, std::shared_ptr<ModelAmi> modelAmi, bool isRankingMondial, const Action<>& onAfficheProfil,
                          const Action<>& onCloseProfil) {
    _modelAmi = std::move(modelAmi);
    OnAfficheProfil = onAfficheProfil;
    OnCloseProfil = onCloseProfil;
    // MajLikes and ChargerInfos read _modelAmi, so it has to be stored before them.
    MajLikes();
    ChargerInfos();

    const SOSpritesClassement& looks = *soSpritesClassement;
    // The player's own look needs both a world ranking and a model; a row without a model takes
    // the look of its rank.
    const bool own = isRankingMondial && _modelAmi && _modelAmi->IsMoi();
    if (txtClassement) txtClassement->SetColor(looks.GetColorsClassement(rang));
    Montrer(fondItem, own ? looks.FondJoueurClassement : looks.GetFondsClassement(rang));
    Montrer(contourPhoto, own ? looks.CadreJoueurClassement : looks.GetContoursAvatar(rang));
    Montrer(encardClassement, own ? looks.IconeJoueurClassement : looks.GetIconesClassement(rang));
    SetNumClassement(rang);
}

void ItemClassement::ChargerInfos() {
    // Blanked first, so that the former player's name, photo and flag do not stay while the new
    // ones load, or for good when there is no model.
    SetNom("");
    Montrer(photoUser, GameController::ImgUGCEmpty);
    Montrer(drapeau, nullptr);
    if (!_modelAmi) return;
    Ecrire(txtClassement, _modelAmi->GetTexteGrade());
    if (encartGrade) encartGrade->Init(_modelAmi->grade);

    // The row may show another player when a picture comes. He waits for it too, so nothing here may keep him.
    auto into = [this](const Ref<SpriteRenderer>& renderer) {
        return ModelAmi::OnSprite(this, [this, renderer, of = std::weak_ptr(_modelAmi)](Shared<Sprite> sprite) {
            // The weak pointer locks to null once that player is gone, and _modelAmi is null after
            // Destroyed. Without the first test the two nulls would compare equal.
            if (_modelAmi && of.lock() == _modelAmi) Montrer(renderer, sprite);
        });
    };
    // The flag is asked for only if the template has a place for it; the photo is always asked
    // for.
    _modelAmi->LoadInfos(into(photoUser), {this, &ItemClassement::SetNom}, drapeau ? into(drapeau) : nullptr);
}

void ItemClassement::SetNom(const std::string& nom) { Ecrire(txtNom, nom); }

void ItemClassement::MajLikes() { Ecrire(txtNbLikes, _modelAmi ? Texte::ToMString(_modelAmi->nbLikes) : ""); }

/// From 4 on, and always in the player's own row.
static std::string NumClassement(int rang, const ModelAmi* ami) {
    return rang > 3 || (ami && ami->IsMoi()) ? Texte::ToSpacedString(rang) : "";
}

void ItemClassement::SetNumClassement(int rang) {
    Ecrire(txtNumClassement, NumClassement(rang, _modelAmi.get()));
    // A rank of 0 or less means no place in the ranking to show, so the badge is hidden.
    if (encardClassement) encardClassement->Object().SetActive(rang > 0);
}

void ItemClassement::DisplaySecondEncard(bool active) {
    if (secondEncard) secondEncard->SetActive(active);
}

// In a list

static constexpr float NOM_LISIBLE = 1.8f;  // a name too long for it shrinks alone

// Measures on this row's own texts, so it needs the name, grade and number texts to be set, and no
// null player in the list. Sets drop repeated strings, so each is measured once.
ItemClassement::Tailles ItemClassement::TaillesPour(const std::vector<std::shared_ptr<ModelAmi>>& joueurs) const {
    std::set<std::string> noms, grades;
    const ModelAmi* dernier = nullptr;
    for (const auto& joueur : joueurs) {
        noms.insert(joueur->GetNom());
        grades.insert(joueur->GetTexteGrade());
        // The greatest rank has the longest number, so it alone stands for all the others.
        if (!dernier || joueur->Rang > dernier->Rang) dernier = joueur.get();
    }
    std::string rang = dernier ? NumClassement(dernier->Rang, dernier) : "";
    // Only digits change and separators stay: every digit of 1234 becomes an 8.
    std::ranges::replace_if(rang, [](char c) { return c >= '0' && c <= '9'; }, '8');  // the widest that is as long
    // Very long names would drag the whole list down, so the common name size never falls below
    // NOM_LISIBLE.
    return {std::max(NOM_LISIBLE, Texte::SizeForAll(*txtNom, noms)), Texte::SizeForAll(*txtClassement, grades),
            Texte::SizeForAll(*txtNumClassement, {rang})};
}

void ItemClassement::SetTailles(const Tailles& tailles) {
    txtNom->maxSize = tailles.nom;
    Texte::SetSize(*txtClassement, tailles.classement);
    Texte::SetSize(*txtNumClassement, tailles.numClassement);
}

// His profile

void ItemClassement::AfficherProfilJoueur() {
    if (!_modelAmi) return;
    // Saved before the next line changes it, so that OnCloseProfilJoueur can put the header back
    // as it was.
    hudSurPop = Navigation::SurPopup();
    Navigation::HeaderSurPopup(false, true);
    // The caller is told before the pop-up is asked for; on closing, he is told before the header
    // returns to its former place.
    OnAfficheProfil();
    PopupManager::AffichePopup(std::make_shared<Data_ProfilJoueur>(_modelAmi, Action<>(this, &ItemClassement::OnCloseProfilJoueur)),
                               true, true, true);
}

void ItemClassement::OnCloseProfilJoueur() {
    OnCloseProfil();
    Navigation::HeaderSurPopup(hudSurPop, true);
}
