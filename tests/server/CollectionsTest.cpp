/*
 * Plays the card albums, keys, trades between friends, the treasure path, the cave and its list of
 * winners through the static calls the screens use, then checks the result handed to the callback
 * and the static models behind it. Donner changes the server's side and then refreshes the models.
 * One process plays several accounts in turn: Moi notes who is playing, Devenir puts that player
 * back and enters again, and a model then speaks for the new player. A few tests disturb a model
 * by hand, or give JSON straight to the parsers, to see which side decides.
 */
#include <gmock/gmock.h>

#include "Scripts/Actions/ActionsCollections.h"
#include "Scripts/Actions/ActionsJetonsGratuits.h"
#include "Scripts/Actions/ActionsRecompensesExternes.h"
#include "Scripts/Actions/ActionsSocial.h"
#include "Scripts/Actions/ActionsTresor.h"
#include "Scripts/Caverne/DefilementCadeaux.h"
#include "Scripts/Caverne/GagnantParentRV.h"
#include "Scripts/Caverne/ModelCadeauxGagnes.h"
#include "Scripts/Caverne/ModelCarouselGagnants.h"
#include "Scripts/Caverne/ModelCaverne.h"
#include "Scripts/ComportementByDevice/ConnectWithGoogle.h"
#include "Scripts/ComportementByDevice/Doublures/Doublures.h"
#include "Scripts/Models/FromServer/FromServicesVideosAds.h"
#include "Scripts/Models/FromServer/Parsers.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/Joueur/ModelAmis.h"
#include "Scripts/Models/Joueur/ModelEchangeCartes.h"
#include "Scripts/Models/Joueur/ModelJetonsGratuits.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelTresor.h"
#include "Scripts/Models/Joueur/ModelVideoAds.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/UI/SpriteSnapScrollControllerSteps.h"
#include "engine/data/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "server/Monde.h"
#include "tests/EnJeu.h"

using namespace testing;
using Listes = ModelCollections::Listes;

/// Cards, keys, the treasure path and the cave, from the call of a screen to the models.
class CollectionsTest : public EnJeu {
protected:
    /// Two operations with a result alone, and with what was delivered.
    template <class Resultat, class Demande>
    static Resultat Resultat1(Demande demande) {
        // Obtenir gives a tuple even when the callback has one argument, so the value is unpacked
        // here. Resultat can't be deduced from the generic lambda and has to be named by the
        // caller.
        return std::get<0>(Obtenir<Resultat>(demande));
    }
    template <class Resultat, class Demande>
    static std::pair<Resultat, Listes> Livraison(Demande demande) {
        // The tuple becomes a pair so that one EXPECT_EQ can compare the result and the delivery
        // together, and a test that doesn't care for the delivery can take first.
        const auto [resultat, livres] = Obtenir<Resultat, Listes>(demande);
        return {resultat, livres};
    }
    static int Copies(int carte) { return ModelCollections::GetNbCartePuzzle(0, carte); }
    // The order alone changes nothing on this side: the two refreshes bring the new state into the
    // models, and an assertion made without them would still read the old counts. The number sets
    // an amount and doesn't add to it: "cartes" with 0 empties an album that was complete, and
    // after "gold" with 6000 a purchase is counted down from 6000.
    void Donner(const char* quoi, int combien) {
        serveur.Ordonner(quoi, std::to_string(combien));
        Obtenir<>([](auto fin) { ActionsTresor::MajTresor(fin); });
        Obtenir<>([](auto fin) { ActionsCollections::MajCollections(fin, true, false); });
    }

    // The three preferences that say who is playing. They are kept and put back together, as one
    // value left over from another account would mix two players.
    struct Compte {
        int numero, base;
        std::string mdp;
    };
    static Compte Moi() { return {PreferencesJoueur::no_joueur(), PreferencesJoueur::no_base, PreferencesJoueur::mdp}; }
    // The preferences have to be written before Entrer, which then logs in as that player; the
    // assertion catches an entry that ended with another one. A fatal assertion needs a function
    // that returns void, so this helper can't hand anything back.
    void Devenir(const Compte& compte) {
        PreferencesJoueur::SetNoJoueur(compte.numero);
        PreferencesJoueur::no_base = compte.base;
        PreferencesJoueur::mdp = compte.mdp;
        PreferencesJoueur::Save();
        Entrer();
        ASSERT_EQ(ModelJoueur::IDJoueur, compte.numero);
    }
    /// An account and a photo: who trades with friends has both.
    static void SePresenter(const char* nom) {
        // The double has to be told how to behave before SignIn asks it.
        Doublures::Choisir("Comptes=Nouveaux");
        Obtenir<>([](auto fin) { ConnectWithGoogle::SignIn(fin); });
        auto profil = std::make_shared<PHP_UGC_MajProfil>();
        profil->pseudo = nom;
        profil->genre = "m";
        profil->image = "photo";
        EXPECT_TRUE(Envoyer(profil));
        // The profile must have been answered and taken in before EspaceSocialDispo is asked,
        // hence the wait between sending and checking.
        EXPECT_TRUE(Repos());
        EXPECT_TRUE(ModelJoueur::EspaceSocialDispo());
    }
    struct Amis {
        Compte anna, bruno;
    };
    /// Bruno plays last.
    Amis SeRencontrer() {
        // Leaves two accounts that are friends, with the second one playing. A test that needs
        // Anna first has to call Devenir.
        SePresenter("Anna");
        Amis amis{Moi(), {}};
        // Read now, because after Entrer(true) the models describe the new player. This is the
        // profile's number, which the invitation takes; it isn't the account number in Compte, by
        // which ModelAmis finds a friend.
        const int profil = ModelJoueur::UGC_ID();
        Entrer(true);
        SePresenter("Bruno");
        amis.bruno = Moi();
        Obtenir<>([&](auto fin) { ActionsSocial::ValiderLienInvite(std::to_string(profil), true, fin); });
        return amis;
    }
    // Offers a card of album 0. The friend is looked up by account number when the call is made
    // and dereferenced at once, so ModelAmis must already hold that friend for the player of the
    // moment.
    static ResultatCreerEchange Proposer(int carte, int ami) {
        return Resultat1<ResultatCreerEchange>(
            [=](auto fin) { ActionsCollections::CreerEchange(0, carte, *ModelAmis::GetAmiFromNoJoueur(ami), fin); });
    }
};

TEST_F(CollectionsTest, TwoPlayersTradeACard) {
    EXPECT_EQ(Proposer(4, 3), ResultatCreerEchange::COMPTE_UGC_REQUIS);
    const auto [anna, bruno] = SeRencontrer();
    ASSERT_TRUE(ModelAmis::GetAmiFromNoJoueur(anna.numero));
    EXPECT_EQ(ModelAmis::GetAmiFromNoJoueur(anna.numero)->GetNom(), "Anna");
    Donner("cartes", 2);
    EXPECT_EQ(Proposer(4, anna.numero), ResultatCreerEchange::FORGE_INDISPO_AMI) << "she is not that far yet";
    // The refusal was about the friend's progress and not about Bruno's cards. Anna gets one step
    // on the treasure path, and Bruno then repeats the very same call with success.
    Devenir(anna);
    Donner("cartes", 2);
    Donner("tresor", 1);
    Devenir(bruno);
    EXPECT_EQ(Proposer(4, anna.numero), ResultatCreerEchange::OK);
    // The offer takes its card out of the album at once: Bruno had 2 copies of card 4, one is now
    // in the offer, and the last copy can't be offered.
    EXPECT_EQ(Proposer(4, anna.numero), ResultatCreerEchange::CARTE_NON_DISPO) << "one is left";
    EXPECT_EQ(Copies(4), 1);

    Devenir(anna);
    ASSERT_EQ(ModelEchangeCartes::ListeEchangesCartesAmis.size(), 1u);
    // A copy, not a reference: accepting takes the offer out of the list, and the same offer is
    // used again afterwards to see that it is refused.
    const ModelEchangeCartes recu = *ModelEchangeCartes::ListeEchangesCartesAmis[0];
    // Card 5 is what Anna gives for card 4, and album says where it comes from. The offer is about
    // album 0, so album 1 is refused and leaves the offer open for the next try.
    auto accepter = [&](int album) {
        return Livraison<ResultatAccepterEchange>([&](auto fin) { ActionsCollections::AccepterUnEchange(recu, album, 5, fin); });
    };
    EXPECT_EQ(accepter(1).first, ResultatAccepterEchange::ECHANGE_TYPE_INVALIDE);
    // The delivery has twelve lists, one for each album, and here the first holds card 4. Anna had
    // 2 copies of both cards, so she ends with 3 of card 4 and 1 of card 5.
    EXPECT_EQ(accepter(0), std::pair(ResultatAccepterEchange::OK, Listes({{4}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}, {}})));
    EXPECT_EQ(accepter(0), std::pair(ResultatAccepterEchange::ECHANGE_NON_DISPONIBLE, Listes())) << "it is done";
    EXPECT_EQ(Copies(4), 3);
    EXPECT_EQ(Copies(5), 1);
    EXPECT_THAT(ModelEchangeCartes::ListeEchangesCartesAmis, IsEmpty());

    Devenir(bruno);
    // Anna's consent doesn't put the card into Bruno's album yet. The trade waits in his accepted
    // list until he collects it.
    ASSERT_EQ(ModelEchangeCartes::ListeEchangesCartesJoueur_Accepte().size(), 1u);
    const ModelEchangeCartes accepte = *ModelEchangeCartes::ListeEchangesCartesJoueur_Accepte()[0];
    auto recolter = [&] {
        return Livraison<ResultatRecolterEchange>([&](auto fin) { ActionsCollections::CollecterUnEchangeValide(accepte, fin); }).first;
    };
    // The server has already handled the request whose answer is dropped. The repeated request
    // must get OK and not ECHANGE_NON_DISPONIBLE, and card 5 must be counted once: 2 + 1 = 3. A
    // true second call is then refused.
    serveur.Ordonner("coupe", "0");
    EXPECT_EQ(recolter(), ResultatRecolterEchange::OK) << "asked again, as the first answer was lost";
    EXPECT_EQ(recolter(), ResultatRecolterEchange::ECHANGE_NON_DISPONIBLE);
    EXPECT_EQ(Copies(5), 3);
    EXPECT_EQ(Copies(4), 1);
}

TEST_F(CollectionsTest, AnAlbumIsCollectedOnceItIsComplete) {
    auto recolter = [] {
        return Livraison<ResultatRecolterPuzzle>([](auto fin) { ActionsCollections::RecolterPuzzle(0, fin); });
    };
    const std::pair refus(ResultatRecolterPuzzle::NON_COLLECTABLE, Listes());
    EXPECT_EQ(recolter(), refus);
    Donner("cartes", 1);
    const int cles = ModelCollections::GetNbCle(0);
    // Keys come back in one list for each of the four types. The three entries in the first list
    // are three keys of type 0, which is why the count below is cles + 3.
    EXPECT_EQ(recolter(), std::pair(ResultatRecolterPuzzle::OK, Listes({{0, 0, 0}, {}, {}, {}})));
    EXPECT_EQ(ModelCollections::GetNbCle(0), cles + 3);
    EXPECT_EQ(recolter(), refus);
    // Completes the album in the local model alone, nine cards with one copy each. A check on this
    // side would now agree, so the refusal has to come from the server's answer.
    ModelCollections::ListePuzzles[0].assign(9, 1);
    EXPECT_EQ(recolter(), refus) << "the server knows better";
    // With the cards really there again, the same album can be collected a second time. What
    // barred it was the missing cards, not the earlier harvest.
    Donner("cartes", 1);
    EXPECT_EQ(recolter().first, ResultatRecolterPuzzle::OK);
}

TEST_F(CollectionsTest, CardsAndKeysAreBoughtForgedAndTraded) {
    using Collections = ModelCollections;
    // Counts what was delivered over all lists, for the tests where the draw decides which cards
    // or keys come.
    auto nombre = [](const Listes& listes) {
        int total = 0;
        for (const auto& liste : listes) total += int(liste.size());
        return total;
    };
    auto acheter = [](int offre) {
        return Livraison<ResultatAchatCle>([=](auto fin) { ActionsCollections::AchatOffreCoffre(offre, fin); });
    };
    EXPECT_EQ(acheter(-1).first, ResultatAchatCle::UNKNOWN);
    EXPECT_EQ(acheter(0).first, ResultatAchatCle::PAS_ASSEZ_GOLD);
    Donner("gold", 6000);
    // The gold is there by now, so this refusal is about the offer itself and not about its price.
    EXPECT_EQ(acheter(1).first, ResultatAchatCle::OFFRE_NON_DISPO);
    const auto [achat, cartes] = acheter(0);
    EXPECT_EQ(achat, ResultatAchatCle::OK);
    // The expected values come from the server's own table, entry 0 being the price and entry 1
    // the number of cards, so the test still holds when the table is changed.
    const Json& coffre = Monde::Params()["collections"]["offres_achat_puzzle"].At(0);
    EXPECT_EQ(nombre(cartes), coffre.At(1).Int());
    EXPECT_EQ(ModelJoueur::gold, 6000 - coffre.At(0).Int());

    auto forger = [](int type) { return Livraison<ResultatUpgradeCle>([=](auto fin) { ActionsCollections::UpgradeCle(type, 0, fin); }); };
    EXPECT_EQ(forger(3).first, ResultatUpgradeCle::NIV_MAX);
    EXPECT_EQ(forger(0).first, ResultatUpgradeCle::PAS_ASSEZ_DE_CLE);
    // Brings keys as well as cards. Forging uses up the keys of type 0 counted by GetNbCle(0, 0),
    // which falls to 0, and delivers a single key of type 1.
    Donner("cartes", 3);
    const auto [forge, cles] = forger(0);
    EXPECT_EQ(forge, ResultatUpgradeCle::OK);
    EXPECT_EQ(nombre(cles), 1);
    EXPECT_EQ(Collections::GetNbCle(0, 0), 0);
    EXPECT_EQ(Collections::GetNbCle(1), 10);

    const size_t offres = Collections::GetEchangesTaupes().size();
    // Copied out of the list, since accepting the offer removes it there and its numbers are still
    // needed for the checks.
    const ModelEchangeTaupe taupe = Collections::GetEchangesTaupes().at(0).value();
    // The card given away must differ from the one received: 1 when the mole offers card 0,
    // otherwise 0. Both stood at 3 copies after the last Donner, so they end at 4 and 2.
    const int autre = taupe.NumCarte == 0 ? 1 : 0;
    const auto [troc, recue] =
        Livraison<ResultatAccepterOffreTaupe>([&](auto fin) { ActionsCollections::AccepterOffreTaupe(taupe, autre, fin); });
    EXPECT_EQ(troc, ResultatAccepterOffreTaupe::OK);
    EXPECT_EQ(nombre(recue), 1);
    EXPECT_EQ(Collections::GetNbCartePuzzle(taupe.NumPuzzle, taupe.NumCarte), 4);
    EXPECT_EQ(Collections::GetNbCartePuzzle(taupe.NumPuzzle, autre), 2);
    EXPECT_EQ(Collections::GetEchangesTaupes().size(), offres - 1);

    auto motif = [] { return Resultat1<ResultatChangementMotif>([](auto fin) { ActionsCollections::ChangerMotifPuzzle(0, fin); }); };
    // The order "cartes" with 3 left album 0 complete, and a complete album must be collected
    // before its motif can change. Once the cards are set to 0 the change is allowed and costs 2
    // tokens.
    EXPECT_EQ(motif(), ResultatChangementMotif::PUZZLE_COLLECTABLE);
    Donner("cartes", 0);
    const int jetons = ModelJoueur::jetonsTotal();
    EXPECT_EQ(motif(), ResultatChangementMotif::OK);
    EXPECT_EQ(ModelJoueur::jetonsTotal(), jetons - 2);
}

TEST_F(CollectionsTest, TheMoleOffersNoCardTwiceOnOneDay) {
    Donner("tresor", 1);
    Donner("albums", 0);
    // Twenty different days, because a draw that repeats a card now and then could pass on a
    // single one. The time ordered grows by 86400 seconds a turn, from 86400 to 1728000.
    for (int jour = 1; jour <= 20; ++jour) {
        Donner("avance", jour * 86400);
        // A set keeps equal pairs of album and card once, so among three offers a repeated card
        // would leave a size of 2.
        std::set<std::pair<int, int>> cartes;
        for (const auto& offre : ModelCollections::GetEchangesTaupes()) cartes.emplace(offre->NumPuzzle, offre->NumCarte);
        EXPECT_EQ(cartes.size(), 3u);
    }
}

TEST_F(CollectionsTest, AnOfferIsCancelledOrRefused) {
    const auto [anna, bruno] = SeRencontrer();
    Devenir(anna);
    Donner("tresor", 1);
    Devenir(bruno);
    Donner("cartes", 4);
    for (int carte : {1, 2}) EXPECT_EQ(Proposer(carte, anna.numero), ResultatCreerEchange::OK);
    const ModelEchangeCartes premier = *ModelEchangeCartes::ListeEchangesCartesJoueur.at(0);
    auto annuler = [&] {
        return Livraison<ResultatAnnulerEchange>([&](auto fin) { ActionsCollections::AnnulerUnEchange(premier, fin); }).first;
    };
    EXPECT_EQ(annuler(), ResultatAnnulerEchange::OK);
    EXPECT_EQ(annuler(), ResultatAnnulerEchange::ECHANGE_NON_DISPONIBLE);
    // Both cards went from 4 to 3 when they were offered. Cancelling gives card 1 back at once,
    // while card 2 is still out in the offer that stays open.
    EXPECT_EQ(Copies(1), 4);
    EXPECT_EQ(Copies(2), 3);

    Devenir(anna);
    ASSERT_EQ(ModelEchangeCartes::ListeEchangesCartesAmis.size(), 1u);
    const ModelEchangeCartes recu = *ModelEchangeCartes::ListeEchangesCartesAmis[0];
    EXPECT_EQ(Resultat1<ResultatRefuserEchange>([&](auto fin) { ActionsCollections::RefuserUnEchangeRecu(recu, fin); }),
              ResultatRefuserEchange::OK);
    EXPECT_THAT(ModelEchangeCartes::ListeEchangesCartesAmis, IsEmpty());

    Devenir(bruno);
    // A refused card doesn't come back by itself either: Bruno finds the offer in his refused list
    // and has to collect it, which brings card 2 from 3 to 4.
    ASSERT_EQ(ModelEchangeCartes::ListeEchangesCartesJoueur_Refuse().size(), 1u);
    const ModelEchangeCartes refuse = *ModelEchangeCartes::ListeEchangesCartesJoueur_Refuse()[0];
    EXPECT_EQ(Livraison<ResultatRecolterEchangeRefus>([&](auto fin) { ActionsCollections::CollecterUnEchangeRefuse(refuse, fin); }).first,
              ResultatRecolterEchangeRefus::OK);
    EXPECT_EQ(Copies(2), 4);
}

TEST_F(CollectionsTest, ATokenReachesTheFriend) {
    const auto [anna, bruno] = SeRencontrer();
    // Bruno is the one playing after SeRencontrer, so this is his profile. It must be read before
    // the next entry brings in a third player.
    const int profilBruno = ModelJoueur::UGC_ID();
    Entrer(true);
    const auto clara = Moi();  // she came by the link, and has no account
    Obtenir<>([&](auto fin) { ActionsSocial::ValiderLienInvite(std::to_string(profilBruno), true, fin); });
    Devenir(bruno);
    // The list can hold other friends than the two made here, so they are picked by account
    // number. What Anna and Clara receive names the sender by profile number instead.
    for (const auto& ami : ModelJetonsGratuits::GetAmisEchanges())
        if (ami->no_joueur == anna.numero || ami->no_joueur == clara.numero)
            Obtenir<>([&](auto fin) { ActionsJetonsGratuits::EnvoyerUnJeton(ami, fin); });
    for (const auto& amie : {anna, clara}) {
        Devenir(amie);
        Obtenir<>([](auto fin) { ActionsJetonsGratuits::Afficher(fin); });
        EXPECT_THAT(ModelJetonsGratuits::ListeReception, Contains(std::pair(profilBruno, false)));
    }
}

TEST_F(CollectionsTest, KeysLeadToTheCaveAndToAGift) {
    using enum ResultatAvanceTresor;
    auto avancer = [](int type, int nombre) {
        return Resultat1<ResultatAvanceTresor>([=](auto fin) { ActionsTresor::UtiliserCleEtapeTresor(type, 0, nombre, fin); });
    };
    EXPECT_EQ(avancer(0, 1), PAS_ASSEZ_DE_CLE);
    Donner("cartes", 30);
    EXPECT_EQ(avancer(1, 1), TYPE_CLE_INCORRECT);
    EXPECT_EQ(avancer(0, 1), OK);
    // Asks for five keys where one more finishes the step. Of 30 keys one went with the first call
    // and one with this call, so 28 are left and the other four were not taken.
    EXPECT_EQ(avancer(0, 5), ETAPE_TERMINEE);
    EXPECT_EQ(ModelTresor::num_etape_tresor, 1);
    EXPECT_EQ(ModelCollections::GetNbCle(0, 0), 28) << "no more than the step needed";

    auto ouvrir = [](int position) {
        return Resultat1<ResultatOuvertureCadeau>([=](auto fin) { ActionsTresor::OuvertureCadeau(position, fin); });
    };
    // Enough for the first gift and not for the second: opening position 0 costs 2000 and leaves
    // 5999, which position 1 then refuses. The refusals before it, for a closed cave or a wrong
    // position, must not cost anything.
    Donner("gold", 7999);
    EXPECT_EQ(ouvrir(0), ResultatOuvertureCadeau::CAVERNE_FERMEE) << "the path is not finished";
    Donner("tresor", 8);
    EXPECT_EQ(ouvrir(99), ResultatOuvertureCadeau::POSITION_CADEAU_INVALIDE);
    EXPECT_EQ(ouvrir(0), ResultatOuvertureCadeau::OK);
    EXPECT_EQ(ModelJoueur::gold, 5999);
    EXPECT_EQ(ouvrir(1), ResultatOuvertureCadeau::PAS_ASSEZ_GOLD);
    EXPECT_EQ(ouvrir(0), ResultatOuvertureCadeau::CADEAU_DEJA_DEBLOQUE);
    EXPECT_TRUE(ModelCaverne::CanCompleteEtapeCadeau());

    auto nourrir = [](int type) {
        return Resultat1<ResultatAvanceCadeau>([=](auto fin) { ActionsTresor::UtiliserCleCadeau(0, type, 0, 1, fin); });
    };
    auto rendre = [] { return Resultat1<ResultatAnnuleCadeau>([](auto fin) { ActionsTresor::RembourserCadeau(0, fin); }); };
    EXPECT_EQ(rendre(), ResultatAnnuleCadeau::AUCUNE_CLE_DEPENSE);
    EXPECT_EQ(nourrir(1), ResultatAvanceCadeau::MAUVAIS_TYPE_DE_CLE);
    EXPECT_EQ(nourrir(0), ResultatAvanceCadeau::OK);
    // A refund gives back the key, 28 again, and also closes the gift: it can be opened anew below
    // instead of being refused as already unlocked, and that has to be paid for a second time.
    EXPECT_EQ(rendre(), ResultatAnnuleCadeau::OK);
    EXPECT_EQ(ModelCollections::GetNbCle(0, 0), 28);
    Donner("gold", 2000);
    EXPECT_EQ(ouvrir(0), ResultatOuvertureCadeau::OK);
    auto resultat = ResultatAvanceCadeau::OK;
    // The type of key is read again before each turn, since the steps of a gift may ask for
    // different ones. The loop ends at the first result other than OK, and the limit of 50 makes a
    // gift that is never won fail the test instead of hanging it.
    for (int i = 0; i < 50 && resultat == ResultatAvanceCadeau::OK; ++i) resultat = nourrir(ModelCaverne::GetCadeau(0)->EtapeActuType);
    EXPECT_EQ(resultat, ResultatAvanceCadeau::GAGNE);
    EXPECT_THAT(ModelCaverne::GetCadeau(0)->GetTexteEtatCadeau(), Not(IsEmpty()));

    serveur.Ordonner("caverne", "3");
    Donner("gold", 50000);
    EXPECT_EQ(ModelCaverne::EtatCaverne, 3);
    // Pretends that this side still believes in the former state. The refusal must bring the
    // server's state 3 back along with its result, as the screen needs it to tell the reason.
    ModelCaverne::EtatCaverne = 0;
    EXPECT_EQ(ouvrir(1), ResultatOuvertureCadeau::CAVERNE_FERMEE);
    EXPECT_EQ(ModelCaverne::EtatCaverne, 3) << "and why";
}

TEST_F(CollectionsTest, WinnersComePageByPage) {
    using Liste = ModelCadeauxGagnes::Liste;
    // The list is static and may still hold winners from an earlier test in the same process.
    ModelCarouselGagnants::Gagnants.clear();
    Obtenir<>([](auto fin) { ModelCarouselGagnants::Get(fin); });
    EXPECT_EQ(ModelCarouselGagnants::Gagnants.size(), 60u);

    auto page = [](int numero) {
        // The second number of the pair is how many requests the page cost; 0 means it was served
        // from what had already been loaded.
        const int avant = requetes.nbActions;
        const Liste liste = std::get<0>(Obtenir<Liste>([=](auto fin) { ModelCadeauxGagnes::GetInfosCadeaux(numero, fin); }));
        return std::pair(int(liste.size()), requetes.nbActions - avant);
    };
    EXPECT_EQ(page(0), std::pair(9, 1));
    EXPECT_EQ(ModelCadeauxGagnes::NbPages(), 8);
    EXPECT_EQ(page(3), std::pair(9, 1));
    EXPECT_EQ(page(2), std::pair(9, 0)) << "came with the third";
    ModelCadeauxGagnes::SetNbGagnantsParPages(10);
    // Pages count from 1 here. The 72 winners make 8 pages of 9, but with 10 to a page seven are
    // full and the eighth holds 72 - 70 = 2. Page 9 lies past the end and is empty, while -1 still
    // gives a full page.
    EXPECT_EQ(page(8), std::pair(2, 1)) << "the last one is short";
    EXPECT_EQ(page(9), std::pair(0, 1));
    EXPECT_EQ(page(-1), std::pair(10, 1));
    EXPECT_EQ(ModelCadeauxGagnes::LastCount, 10);

    // Sent without waiting and without a callback, for pages of 10. The size changes while the
    // answer is on its way, and that answer must not be mixed into the pages of 12.
    ModelCadeauxGagnes::GetInfosCadeaux(0, {});
    ModelCadeauxGagnes::SetNbGagnantsParPages(12);  // the window got wider meanwhile
    EXPECT_EQ(page(1), std::pair(12, 1));
    EXPECT_EQ(ModelCadeauxGagnes::LastCount, 12) << "none is there twice";
}

// The cards around the current page serve all others, and more gifts come before the player sees the last.
TEST_F(CollectionsTest, AFewCardsShowAllGiftsThatWereWon) {
    const auto vue = Templates::Instantiate("Caverne/CadeauxGagnes");
    const auto liste = vue->FindChild("Liste")->Get<DefilementCadeaux>();
    liste->Init();
    // Waits until the loading is over, then tells which gifts the cards show now. The order of the
    // cards doesn't matter, as a card may be used again for another gift.
    auto montres = [&] {
        Repos();
        std::vector<int> pages;
        for (const auto& carte : vue->GetAll<GagnantParentRV>(false)) pages.push_back(carte->IDAff);
        return pages;
    };
    EXPECT_THAT(montres(), UnorderedElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8));
    // The steps of 4 go through 31 and end on 71. Nine cards stand around the current page, four
    // on each side, so 31 shows 27 to 35; at the end the window stops at the last gift and shows
    // 63 to 71.
    for (int page = 3; page <= 71; page += 4) {
        liste->OnPageChange(float(page));
        if (page == 31) EXPECT_THAT(montres(), UnorderedElementsAre(27, 28, 29, 30, 31, 32, 33, 34, 35));
        Repos();
    }
    EXPECT_THAT(montres(), UnorderedElementsAre(63, 64, 65, 66, 67, 68, 69, 70, 71));
    EXPECT_EQ(ModelCadeauxGagnes::Gagnants.size(), 72u);

    // Fewer gifts than cards: the cards left over must disappear, and the scroll must shrink to 3
    // items.
    serveur.Ordonner("gagnants", "3");
    liste->Init();
    EXPECT_THAT(montres(), UnorderedElementsAre(0, 1, 2));
    EXPECT_EQ(liste->Object().Get<SpriteSnapScrollControllerSteps>()->GetNbItems(), 3) << "nothing lies behind the last gift";

    const auto carte = vue->GetAll<GagnantParentRV>(false).front();
    const auto dos = carte->Object().FindChild("Verso");
    // The game has to run on before each look, as the card doesn't turn within the call. With a
    // winner it ends with its back hidden; after ResetDatas the back is shown again, with an empty
    // text so that nothing of the former winner stays.
    Passer(4);
    EXPECT_FALSE(dos->IsActive());
    carte->ResetDatas();
    Passer(1);
    EXPECT_TRUE(dos->IsActive());
    EXPECT_EQ(dos->FindChild("Texte")->Get<Text>()->text, "");
}

TEST_F(CollectionsTest, GiftsFromOutsideAreGivenOnce) {
    using enum ResultatRecolteRecompense;
    auto code = [](const char* texte) {
        return Resultat1<ResultatRecolteRecompense>([=](auto fin) { ActionsRecompensesExternes::RecupererRecompenseExterneCode(texte, fin); });
    };
    const int boucliers = ModelJoueur::boucliers;
    // The blank and the line break around the code are ignored: the plain code afterwards counts
    // as the same gift, already collected.
    EXPECT_EQ(code(" bouclier\n"), RECOMPENSE_OK);
    EXPECT_EQ(ModelJoueur::boucliers, boucliers + 1);
    EXPECT_EQ(code("bouclier"), RECOMPENSE_DEJA_COLLECTE);
    EXPECT_EQ(code("rien"), RECOMPENSE_INVALIDE);
    ModelJoueur::LimiteRecompense = true;
    EXPECT_EQ(code("perles"), RECOMPENSE_TROP_DE_DEMANDES);

    ModelVideoAds::RewardedFree = true;
    ModelJoueur::jetons = 0;  // so that there is room for more
    serveur.Ordonner("coupe", "0");
    EXPECT_TRUE(Resultat1<bool>([](auto fin) { ModelVideoAds::ShowRewardedJetons(fin); }));
    EXPECT_TRUE(FromServicesVideosAds::StatusRewardJeton);
    EXPECT_EQ(ModelVideoAds::JetonEtape, 1) << "one video counts once, though the first answer was lost";
}

TEST_F(CollectionsTest, TheServersRefusalsAreTold) {
    auto refuser = [](ActionsServeur action, const char* bloc, int service, const char* message, int code = 0) {
        // The reason for a refusal doesn't travel in the block but in LastError, so it must be set
        // before the parser runs and turns it into the result of the service.
        ModelPrincipal::LastError = {message, code};
        return Parsers::Run(action, Json::Object({{bloc, Json::Object({{"service_demande", service}})}}));
    };
    using F = FromServicesCollections;
    const auto [copies, gold] = std::pair(Copies(0), ModelJoueur::gold);
    auto cartes = [&](int service, const char* message) {
        // SUCCESS means that the answer was understood, even though it tells of a refusal. The
        // refusal itself lies in the Last... value of the service asked.
        EXPECT_EQ(refuser(ActionsServeur::COLLECTIONS, "CLIENT__collections", service, message), RetourServeur::SUCCESS);
    };
    cartes(2, "PAS_ASSEZ_GOLD");
    EXPECT_EQ(F::LastResultatAchatCle, ResultatAchatCle::PAS_ASSEZ_GOLD);
    cartes(3, "UNKNOWN_REASON");
    EXPECT_EQ(F::LastResultatUpgradeCle, ResultatUpgradeCle::UNKNOWN);
    cartes(4, "CARTE_ECHANGE_NON_DISPONIBLE");
    EXPECT_EQ(F::LastResultatCreerEchange, ResultatCreerEchange::CARTE_NON_DISPO);
    // Service 12 gives the same result whatever the message says, unlike the services that tell
    // several reasons apart.
    cartes(12, "anything");
    EXPECT_EQ(F::LastResultatRecolterPuzzle, ResultatRecolterPuzzle::NON_COLLECTABLE);
    // Messages are compared as they are written: with blanks this one is known to service 13, with
    // underscores it becomes UNKNOWN.
    cartes(13, "PAS ASSEZ DE JETONS");
    EXPECT_EQ(F::LastResultatChangerMotifPuzzle, ResultatChangementMotif::PAS_ASSEZ_JETONS);
    cartes(13, "PAS_ASSEZ_JETONS");
    EXPECT_EQ(F::LastResultatChangerMotifPuzzle, ResultatChangementMotif::UNKNOWN);
    EXPECT_EQ(std::pair(Copies(0), ModelJoueur::gold), std::pair(copies, gold)) << "nothing else is read";

    auto tresor = [&](int service, const char* message, int code) {
        return refuser(ActionsServeur::TRESOR, "CLIENT__tresor", service, message, code);
    };
    EXPECT_EQ(tresor(2, "TYPE_CLE_INCORRECT", 0), RetourServeur::SUCCESS);
    // A message the service doesn't know makes the answer invalid and must leave the result of the
    // call before untouched.
    EXPECT_EQ(tresor(2, "CAVERNE_FERMEE", 0), RetourServeur::ACTION_NON_VALIDE) << "not for the path";
    EXPECT_EQ(FromServiceTresor::LastResultatAvanceTresor, ResultatAvanceTresor::TYPE_CLE_INCORRECT);
    // The same message is valid for a gift, and its code 2 becomes the state of the cave.
    EXPECT_EQ(tresor(4, "CAVERNE_FERMEE", 2), RetourServeur::SUCCESS);
    EXPECT_EQ(FromServiceTresor::LastResultatAvanceCadeau, ResultatAvanceCadeau::CAVERNE_FERMEE);
    EXPECT_EQ(ModelCaverne::EtatCaverne, 2);
}

// Nothing could fly to their places, and the screen would stay locked.
TEST_F(CollectionsTest, WhatTheGameDoesNotKnowIsNotDelivered) {
    const auto lire = [](const std::string& bloc) { FromServicesCollections::PaseDatas(Json::Read(R"({"CLIENT__collections": )" + bloc + "}")); };
    // Of the first list 3 and 15 stay, while -1 and 16 lie outside the cards 0 to 15. The lists
    // after the twelfth, [5] and [0], have no album and are dropped.
    lire(R"({"service_demande": 2, "puzzles_livres": [[3, -1, 16, 15], [], [], [], [], [], [], [], [], [], [], [2], [5], [0]]})");
    ASSERT_EQ(FromServicesCollections::PuzzlesLivres.size(), 12u);
    EXPECT_THAT(FromServicesCollections::PuzzlesLivres.front(), ElementsAre(3, 15));
    EXPECT_THAT(FromServicesCollections::PuzzlesLivres.back(), ElementsAre(2));
    // Which numbers are valid depends on the type of key: the first list loses 3 and keeps 2, the
    // fourth already loses 1 and keeps 0. The fifth list has no type and is dropped.
    lire(R"({"service_demande": 3, "cles_livrees": [[2, 3], [], [], [0, 1], [0]]})");
    EXPECT_THAT(FromServicesCollections::CleUpgrade, ElementsAre(ElementsAre(2), IsEmpty(), IsEmpty(), ElementsAre(0)));
}

TEST_F(CollectionsTest, MoleAndFriendsOfferWhatIsMissing) {
    serveur.Ordonner("tresor", "1");
    serveur.Ordonner("amis", "4");
    Donner("albums", 0);
    // More than one day of 86400 seconds. The orders up to "troc" are given first and the single
    // refresh after them brings their effect into the models.
    serveur.Ordonner("avance", "90000");
    serveur.Ordonner("troc", "9");
    Obtenir<>([](auto fin) { ActionsCollections::MajCollections(fin, true, false); });
    std::vector<std::pair<int, int>> offertes;
    for (const auto& offre : ModelCollections::GetEchangesTaupes()) offertes.push_back({offre.value().NumPuzzle, offre.value().NumCarte});
    for (const auto& echange : ModelEchangeCartes::ListeEchangesCartesAmis) offertes.push_back(echange->GetNumPuzzle());
    // Without this floor the loop below would also pass with no offers at all.
    EXPECT_GE(offertes.size(), 12u);
    for (const auto& [album, carte] : offertes) EXPECT_EQ(ModelCollections::GetNbCartePuzzle(album, carte), 0) << album << " " << carte;
}
