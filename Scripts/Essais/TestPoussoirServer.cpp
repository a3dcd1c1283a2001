/*
 * Asks a server for a tray and for pushes, and has HelpersPoussoirPyramide replay them on copies
 * of bille. BilleInServer starts Pousser, which first fetches the tray if IsInitOK fails, then
 * lets Jouer request a push and play its first step. IsInit ties the local balls to the server's
 * tray: a failed reply sets it to 0, so the next press fetches the tray again. actionEnCours keeps
 * pushes from overlapping.
 */
#include "Scripts/CoinPusher/Machines/Poussoir/HelpersPoussoirPyramide.h"
#include "Scripts/CoinPusher/Sequences/SequenceBille.h"
#include "Scripts/Utilities/ExtensionsDico.h"
#include "Scripts/Utilities/Hey.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/net/Http.h"
#include "engine/scene/Scene.h"

/// Plays the pushes that a development server draws, like the game does, for Essais/PoussoirServeur.
class TestPoussoirServer : public AsyncBehaviour {
    COMPONENT(TestPoussoirServer)
public:
    void Created() override {
        rejeu = Object().GetOrAdd<HelpersPoussoirPyramide>();
        rejeu->PauseInterSequences = pauseIntersequences;
        // Kept at 1 or more, whatever the field holds.
        rejeu->AccelerationDrop = std::max(AccelerationDrop, 1);
        rejeu->entonnoir.decalageX = decX;
        rejeu->entonnoir.decalageY = decY;
        ResetDatas();
        poussoir->SetLocalPosition({-2 * tailleBille, 0, 0});
    }

    void Started() override { BilleInServer(); }

    void ResetDatas() {
        // The list is emptied before the objects are destroyed, so it does not keep destroyed
        // balls.
        for (const Ref<SceneObject>& une : std::exchange(ListeBilles, {})) Scene::Destroy(une);
        for (int i = 0; i < nbBillesPoussoir; ++i) {
            const Ref<SceneObject> une = Scene::Copy(bille, Object());
            une->name = "Bille" + std::to_string(i);
            une->SetLocalPosition({20, 20, 0});  // off the tray
            ListeBilles.push_back(une);
        }
    }
    // Changing nbBillesPoussoir also makes this false, so the next push fetches a tray and makes
    // balls for the new number.
    bool IsInitOK() const { return IsInit == nbBillesPoussoir; }

    Task<> InitPoussoirServer(bool reset) {
        const std::string texte = co_await CallURL(Demande(nbBillesPoussoir) + (reset ? "&reset=1" : ""));
        const Json reponse = Json::Read(texte);
        // A JSON object counts as success. The error texts of CallURL are not objects, so they end
        // in 0.
        IsInit = reponse.IsObject() ? nbBillesPoussoir : 0;
        if (!IsInitOK()) {
            Hey::LOGError("request fail: " + texte);
            co_return;
        }
        BillesPoussoir = ExtensionsDico::GetListListInt(reponse["billes"]).value_or(HelpersPoussoirPyramide::Grille());
        // Comes before SetPositionBilles, so that it gets nbBillesPoussoir fresh balls, whatever
        // the last push did to the list.
        ResetDatas();
        HelpersPoussoirPyramide::SetPositionBilles(ListeBilles, tailleBille, decalageLigne, {}, BillesPoussoir);
    }

    void BilleInServer() {
        // exchange sets the flag and returns its former value: a press during a push does nothing.
        if (!std::exchange(actionEnCours, true)) Pousser();
    }

private:
    Task<> Pousser() {
        if (!IsInitOK()) co_await InitPoussoirServer(false);
        if (IsInitOK()) co_await Jouer();
        else Hey::LOGError("init fail on stop ici");
        // Reached after a failure too, since Jouer and InitPoussoirServer return here; if the flag
        // stayed set, later presses would be ignored.
        Time::SetScale(1);
        actionEnCours = false;
    }

    Task<> Jouer() {
        constexpr int BILLES = 15;
        // With the default fields this adds &poussee=1&tombeBilles=-1&testdrop=0 to the address.
        const std::string texte = co_await CallURL(Demande(BILLES) + "&" + demandePoussee + "=1&tombeBilles=" + std::to_string(ForceBillesTombe) +
                                                   "&testdrop=" + (fakeVidage ? "1" : "0"));
        // GetSequences takes a list, so the one action is wrapped in a list of one.
        const std::vector<EtapeBille> etapes = SequenceBille::GetSequences(Json::List({Json::Read(texte)["action"]}));
        if (etapes.empty() || !etapes[0]->Est<SequencePoussoir>()) {
            IsInit = 0;
            Hey::LOGError("request fail: " + texte);
            co_return;
        }
        co_await rejeu->PlaySequenceBilles(etapes[0], {},
                                           {.billes = ListeBilles, .poussoir = poussoir, .tailleBille = tailleBille,
                                            .decalageLigne = decalageLigne, .decalagePoussoirInit = 3, .tSequence = vitesseGlobale});
    }

    // session is escaped because a character such as & in it would otherwise cut the query.
    std::string Demande(int billes) const { return adresse + "?initpoussoir=" + std::to_string(billes) + "&sess=" + Http::Escaped(session); }

    Task<std::string> CallURL(std::string url) {
        HttpRequest www(url);
        www.Send();
        while (!www.Done()) co_await WaitForNextFrame();
        // Failures come back as text in place of the body, so callers judge by the content.
        // Without a status the prefix leaves out HTTP.
        if (www.Error().empty()) co_return www.Body();
        co_return (www.Status() ? "HTTP Error: " : "Error: ") + www.Error();
    }

    // Settings

    std::string adresse, session, demandePoussee = "poussee";  ///< of the script; whose tray; the field that asks for a push
    int nbBillesPoussoir = 15;
    float tailleBille = 0.5f, decalageLigne = 0.5f;
    Ref<SceneObject> bille, poussoir;
    float vitesseGlobale = 0.3f;   ///< seconds a move
    bool fakeVidage = false;       ///< a ball falls at each push
    int ForceBillesTombe = -1;     ///< so many do
    int pauseIntersequences = 0;   ///< milliseconds
    int AccelerationDrop = 1;
    float decX = 0, decY = 0;

    HelpersPoussoirPyramide::Billes ListeBilles;
    HelpersPoussoirPyramide::Grille BillesPoussoir;
    Ref<HelpersPoussoirPyramide> rejeu;
    int IsInit = 0;                ///< so many balls as the server gave
    bool actionEnCours = false;
};

DESCRIBE(TestPoussoirServer, AsyncBehaviour) {
    REQUIRED(adresse);
    REQUIRED(session);
    FIELD(demandePoussee);
    FIELD(nbBillesPoussoir);
    FIELD(tailleBille);
    FIELD(decalageLigne);
    REQUIRED(bille);
    REQUIRED(poussoir);
    FIELD(vitesseGlobale);
    FIELD(fakeVidage);
    FIELD(ForceBillesTombe);
    FIELD(pauseIntersequences);
    FIELD(AccelerationDrop);
    FIELD(decX);
    FIELD(decY);
    METHOD(InitPoussoirServer);
    METHOD(BilleInServer);
}
