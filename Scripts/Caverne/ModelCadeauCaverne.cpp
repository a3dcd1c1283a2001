/*
 * Turns the server's description of a gift into an object and derives from it what the views show:
 * names, picture address, key counts and the state of its delivery. FromDictionary fills the
 * fields once, and the other methods only read them. Names and delivery labels are kept as text
 * numbers, looked up in ModelTexte at each call. A single table drives both the delivery text and
 * its button, so the two can't disagree about the state.
 */
#include "Scripts/Caverne/ModelCadeauCaverne.h"

#include <fmt/format.h>

#include "Scripts/Actions/ActionsTresor.h"
#include "Scripts/ComportementByDevice/ComportementsPlateforme.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/ExtensionsList.h"
#include "Scripts/Utilities/Texte.h"

using M = ModelCadeauCaverne;
using X = ExtensionsDico;

M M::FromDictionary(const Json& dic) {
    M cadeau;
    cadeau.heure_maj = X::GetInt(dic, "heure_maj");
    cadeau.idLotGP = X::GetInt(dic, "id_lot_gp");
    cadeau.position = X::GetInt(dic, "position");
    cadeau.position_affichage = X::GetInt(dic, "position_affichage");
    cadeau.IsChequeCadeau = X::GetIntBool(dic, "cheque_cadeau");
    cadeau.Prix = X::GetInt(dic, "prix");
    // Without a status both stay at -1, which no row of LIVRAISON holds, so such a gift gets
    // neither a text nor a button.
    cadeau.statusGain = X::GetInt(dic, "status_gain", -1);
    cadeau.sousStatusGain = X::GetInt(dic, "status_gain_sous", -1);
    cadeau.urlDocuments = X::GetString(dic, "url_documents");
    cadeau.CadeauEnCours = X::GetIntBool(dic, "en_cours");
    cadeau.CadeauGagne = X::GetIntBool(dic, "gagne");
    cadeau.ClesRequises = X::GetListInt(dic, "cle_requises").value_or(std::vector<int>());
    cadeau.ClesUtilisees = X::GetListInt(dic, "cle_utilisees").value_or(std::vector<int>());
    cadeau.Remboursable = X::GetIntBool(dic, "remboursable");
    cadeau.EtapeActuType = X::GetInt(dic, "etape_actu_type");
    cadeau.EtapeActuNbActu = X::GetInt(dic, "etape_actu_nb");
    cadeau.EtapeActuNbObjectif = X::GetInt(dic, "etape_actu_total");
    cadeau.IdxNomCadeauCourt = X::GetInt(dic, "nom_court");
    cadeau.IdxNomCadeauLong = X::GetInt(dic, "nom_long");
    return cadeau;
}

int M::GetNbCleRequises(int type) const { return ExtensionsList::GetOrEmpty(ClesRequises, type); }
int M::GetNbCleUtilise(int type) const { return ExtensionsList::GetOrEmpty(ClesUtilisees, type); }

// For a cheque the text is a pattern whose {valeur} becomes the price, and lot is ignored; for
// other gifts cheque is ignored.
static std::string Nom(const M& cadeau, int cheque, int lot) {
    if (!cadeau.IsChequeCadeau) return ModelTexte::GetTexte(lot);
    return Texte::Replace(ModelTexte::GetTexte(cheque), {"{valeur}"}, {Texte::FormatDollar(float(cadeau.Prix))});
}
std::string M::nom() const { return Nom(*this, 254, IdxNomCadeauCourt); }
std::string M::nomLong() const { return Nom(*this, 258, IdxNomCadeauLong); }
std::string M::description() const { return "<nobr>" + nomLong() + "</nobr>"; }
std::string M::UrlImage_BIG() const { return ParamServeur::GetURLImageCadeau(idLotGP, "puzzle", heure_maj); }

// Its delivery

static constexpr int TOUS = -2;
// Rows are tried from the top and the first match wins. Status 8 depends on its sub-status: 0
// gives text 290 with button 294, 1 gives text 291 without a button, and the default of -1 matches
// neither. TOUS is -2 to stay apart from that default.
static constexpr struct {
    int status, sousStatus, texte, bouton;
} LIVRAISON[] = {{1, TOUS, 285, 293}, {4, TOUS, 285, 293}, {2, TOUS, 286, 0}, {3, TOUS, 287, 0}, {6, TOUS, 288, 0},
                 {7, TOUS, 289, 0},   {8, 0, 290, 294},    {8, 1, 291, 0},    {9, TOUS, 292, 0}};

static std::string TexteLivraison(const M& cadeau, bool bouton) {
    for (const auto& etat : LIVRAISON)
        if (etat.status == cadeau.statusGain && (etat.sousStatus == TOUS || etat.sousStatus == cadeau.sousStatusGain)) {
            // A 0 in the button column means that the player has nothing to press; it must not
            // reach ModelTexte as a number.
            const int texte = bouton ? etat.bouton : etat.texte;
            return texte ? ModelTexte::GetTexte(texte) : "";
        }
    return {};
}
std::string M::GetTexteEtatCadeau() const { return TexteLivraison(*this, false); }
std::string M::GetBoutonEtatCadeau() const { return TexteLivraison(*this, true); }

void M::ActionEtatCadeau(const Action<>& OnComplete) const {
    if (urlDocuments.empty()) return OnComplete();
    // The lambda copies OnComplete and holds nothing of this gift, which may have been replaced in
    // ModelCaverne by the time the page calls back.
    ComportementsPlateforme::AfficheIFrame(urlDocuments, Unowned{[OnComplete] { ActionsCaverne::AfficheCaverne(OnComplete); }});
}

std::string M::ToString() const {
    return fmt::format("position: {}, nom: {}, description: {}, CadeauEnCours: {}", position, nom(), description(), CadeauEnCours);
}
