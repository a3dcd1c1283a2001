/*
 * Lets the player pick his country from a list that he can search or narrow to his surroundings. A
 * choice that differs from the current country goes to ActionsLieux, and the pop-up closes through
 * its callback. Localiser only replaces the content of the list, so the player still has to
 * choose.
 */
#include "Scripts/Actions/ActionsLieux.h"
#include "Scripts/ComportementByDevice/NativeDialogs.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/SequenceTutoDialogue.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/PopUps/Abs_PopUp.h"
#include "Scripts/Social/SelecteurPays.h"
#include "Scripts/UI/BoutonSprite.h"
#include "engine/data/Describe.h"
#include "engine/input/TextField.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

/// The player chooses the country where he lives, among all or among those around him.
class PopupSelectionPays : public Abs_PopUp {
    COMPONENT(PopupSelectionPays)
public:
    PopupSelectionPays() : Abs_PopUp(0.9f) {}
    bool InitialiserPopup() override;
    void GestionScale() override;

private:
    void OnSelectPays(const std::string& iso_pays);
    Task<> Localiser();

    Ref<Text> TxtTitre, TxtPlaceholder;
    Ref<BoutonSprite> BoutonClose, BtnLocalisation;
    Ref<TextField> TxtInput;
    Ref<SelecteurPays> SelectPaysComponent;
};

DESCRIBE(PopupSelectionPays, Abs_PopUp) {
    REQUIRED(TxtTitre);
    REQUIRED(TxtPlaceholder);
    REQUIRED(BoutonClose);
    REQUIRED(BtnLocalisation);
    REQUIRED(TxtInput);
    REQUIRED(SelectPaysComponent);
}

bool PopupSelectionPays::InitialiserPopup() {
    TxtTitre->SetText(ModelTexte::GetTexte(1118));
    TxtPlaceholder->SetText(ModelTexte::GetTexte(1295));
    PreparerBouton(BoutonClose, {this, &PopupSelectionPays::CloseMe});
    BtnLocalisation->SetText(1119);
    BtnLocalisation->action = {this, &PopupSelectionPays::Localiser};
    SelectPaysComponent->Init({this, &PopupSelectionPays::OnSelectPays}, TxtInput);
    return Abs_PopUp::InitialiserPopup();
}

void PopupSelectionPays::GestionScale() {
    Abs_PopUp::GestionScale();
    PlacerFermeture(BoutonClose);
}

void PopupSelectionPays::OnSelectPays(const std::string& iso_pays) {
    // Choosing the current country again needs no request and closes at once. Otherwise CloseMe is
    // handed over as the callback of the update.
    if (iso_pays == ModelJoueur::isoPays) CloseMe();
    else ActionsLieux::MajPays(iso_pays, {this, &PopupSelectionPays::CloseMe});
}

Task<> PopupSelectionPays::Localiser() {
    const std::string error = co_await ActionsLieux::Localiser();
    // Success also requires a non-empty list: a location without any country found is reported
    // like a failure.
    if (error.empty() && !InfosMonde::ListeGeoLoc.empty()) co_return SelectPaysComponent->FiltrerListe(InfosMonde::ListeGeoLoc);
    // LOCATION_DISABLED has its own text, 1294. Every other case gets 1293, including an empty
    // error with an empty list. In both cases the list on the screen is left as it is.
    const std::string texte = SequenceTutoDialogue().ReplaceInText(ModelTexte::GetTexte(error == "LOCATION_DISABLED" ? 1294 : 1293));
    NativeDialogs::AfficheDialog("", texte, ModelTexte::GetTexte(28), {});
}
