/*
 * Fills a shop card from a ContenuCarte and keeps its countdown going. Init writes the texts, the
 * button and the level counts once, and keeps the reste and onFin functions. From then on
 * FrameStep asks reste for the seconds left, rewrites the time, and calls onFin when less than one
 * second remains.
 */
#include "Scripts/Boutique/CarteBoutique.h"

#include "Scripts/Models/ModelTexte.h"
#include "Scripts/Navigation/PastilleNotif.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/data/Describe.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"

DESCRIBE(CarteBoutique, Component) {
    REQUIRED(txtPrix);
    REQUIRED(txtNombre);
    REQUIRED(btnAchat);
    FIELD(txtIcone);
    FIELD(txtDetail);
    FIELD(txtTemps);
    FIELD(parentTemps);
    FIELD(btnInfo);
    FIELD(notif);
    FIELD(eclat);
    FIELD(niveaux);
    FIELD(spritesPerle);
}

void CarteBoutique::Init(const ContenuCarte& offre, const Action<>& fin) {
    txtNombre->SetText(offre.nombre);
    if (txtIcone) txtIcone->SetText(offre.icone);
    if (txtDetail) txtDetail->SetText(offre.detail);
    if (eclat) eclat->SetActive(offre.enAvant);
    if (btnInfo) btnInfo->action = offre.info;
    btnAchat->SetText(offre.prix, false);
    // The purchase action is copied into the button, since offre may be gone by the time it is
    // pressed.
    btnAchat->action = {this, [this, acheter = offre.acheter] { acheter(Object()); }};
    MontrerNiveaux(offre.billes, offre.enPlus);
    reste = offre.reste;
    // One strip serves both uses: a label stays as written, while a countdown replaces it in
    // FrameStep.
    if (parentTemps) parentTemps->SetActive(reste || !offre.etiquette.empty());
    if (txtTemps) txtTemps->SetText(offre.etiquette);
    if (notif) notif->SetNB(offre.attend, 0);
    onFin = fin;
}

void CarteBoutique::MontrerNiveaux(const std::vector<int>& billes, const std::vector<int>& enPlus) {
    size_t place = 0;
    Texte::Textes nombres, sommes;
    for (size_t niveau = 0; niveau < billes.size() && place < niveaux.size(); ++niveau) {
        // An empty level uses up no place: {5, 0, 3} fills the first two places with the pictures
        // of levels 0 and 2.
        if (billes[niveau] < 1) continue;
        const auto& objet = niveaux[place++];
        objet->GetInChildren<SpriteRenderer>(true)->SetSprite(spritesPerle[std::min(niveau, spritesPerle.size() - 1)]);
        nombres.push_back(objet->FindChild("Nombre")->Get<Text>());
        nombres.back()->SetText(Texte::ToSpacedString(billes[niveau]));
        const int plus = niveau < enPlus.size() ? enPlus[niveau] : 0;
        sommes.push_back(objet->FindChild("EnPlus")->Get<Text>());
        // The extras are already counted in billes, so 12 with 2 extra reads 10+2.
        sommes.back()->SetText(plus > 0 ? Texte::ToSpacedString(billes[niveau] - plus) + "+" + Texte::ToSpacedString(plus) : "");
    }
    Texte::FitTextsSize(nombres);
    Texte::FitTextsSize(sommes);
    for (; place < niveaux.size(); ++place) niveaux[place]->SetActive(false);
}

void CarteBoutique::FrameStep() {
    if (!reste) return;
    const int secondes = reste();
    if (secondes < 1) return onFin();
    // The text is rewritten only when the second changes; dernierReste starts at -1, so the first
    // frame writes too.
    if (std::exchange(dernierReste, secondes) != secondes && txtTemps)
        txtTemps->SetText(Texte::Replace(ModelTexte::GetTexte(1197), {"{tps}"}, {Texte::ToCoCTime(secondes, 2, 90)}));
}
