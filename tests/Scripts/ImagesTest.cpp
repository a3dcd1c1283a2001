/*
 * Tests how pictures, music and atlases are fetched, cached and handed to the game, against a
 * local server instead of the real addresses. The fixture empties the data and cache folders,
 * starts the program and points the image addresses at that server; a test can start the program
 * again to see what survives on disk. Tests queue requests, let Arriver step frames until nothing
 * is loading, then look at what the callbacks collected. The atlas tests add an atlas loader on
 * top, and the last one replaces the asset pack store with a scripted one.
 */
#include <gmock/gmock.h>
#include <utime.h>

#include <set>
#include <thread>

#include "Scripts/Chargement/ControllerChargement.h"
#include "Scripts/Chargement/ImageLoader.h"
#include "Scripts/Chargement/MusicLoader.h"
#include "Scripts/ComportementByDevice/AssetPacks.h"
#include "Scripts/ComportementByDevice/AtlasLoader.h"
#include "Scripts/Comportements/ComportementErreurs.h"
#include "Scripts/Models/Joueur/ModelAmi.h"
#include "Scripts/Models/Joueur/ModelJoueur.h"
#include "Scripts/Models/Joueur/ModelProfilSocial.h"
#include "Scripts/Models/Joueur/ModelPusher.h"
#include "Scripts/ServerDatas/BuildSettings.h"
#include "Scripts/ServerDatas/ParamServeur.h"
#include "Scripts/Social/ItemClassement.h"
#include "Scripts/Social/SelecteurPays.h"
#include "Scripts/UI/BoutonSprite.h"
#include "Scripts/Utilities/Json.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Background.h"
#include "engine/core/Declarations.h"
#include "engine/data/Templates.h"
#include "engine/device/Dialogs.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Files.h"
#include "engine/input/TextField.h"
#include "engine/net/Http.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "server/ServeurLocal.h"

using testing::ElementsAre, testing::IsEmpty;

class Images : public testing::Test {
protected:
    void SetUp() override {
        Files::Empty(Files::DataFolder());
        Files::Empty(Files::CacheFolder());
        Demarrer();
    }
    void TearDown() override { Program::Unload(); }
    // Starts the program anew but leaves the folders alone, so a second call in a test finds the
    // cache of the first. The addresses are set after each load and hold the server's address of
    // that moment.
    void Demarrer() {
        Program::Unload();
        Program::Load({&engineDeclarations, &gameDeclarations});
        ParamServeur::URL_IMAGES_FLAGS = serveur->Adresse() + "drapeaux/{iso_pays}.png";
        ParamServeur::URL_IMAGES_FAKE_USERS = serveur->Adresse() + "visages/";
        ModelProfilSocial::UrlPhotos = serveur->Adresse() + "photos/";
    }
    static void Arriver() {
        Frame::Step();
        // Callbacks may queue more work, so both counters are checked again after every frame. The
        // limit of 20,000 rounds of 1 ms ends the wait if something never finishes.
        for (int wait = 0; (Loading::Count() > 0 || Http::Running() > 0) && wait < 20'000; ++wait) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Frame::Step(0);
        }
        Frame::Step();
    }
    // Gives the cache folder of an address relative to the cache root, or an empty string when the
    // address is refused a place.
    static std::string Dossier(const std::string& adresse) {
        std::string chemin = WWWLoadElement(adresse, false).filePath;
        return chemin.empty() ? "" : chemin.substr(ParamServeur::CachePath().size());
    }

    // Constructed with the fixture, so the address is known when SetUp needs it; optional, so that
    // a test can replace the server.
    std::optional<ServeurLocal> serveur{std::in_place};
};

TEST_F(Images, EachAddressHasAPlaceInTheCacheThatItCannotLeave) {
    const std::string cdn = "https://" + BuildSettings::Get().HOTE_IMAGES_CDN;
    // The version comes from v= or from an _E suffix followed by digits, and stays out of the
    // folder: pic_E12.png is version 12 of pic.png, while photo_Emma.png is just a name. Other
    // parameters become part of the path, so w=100&h=50 gives w_100__h_50. On the CDN host, hash
    // and ext are dropped as well. A negative version counts as 0. Addresses with no host, no
    // usable name, a repeated parameter or a step out of the folder get no place.
    const struct {
        std::string adresse, dossier;
        int version;
    } cases[] = {
        {"http://h/a/b/pic.png?v=3", "/a/b/pic.png/", 3},
        {"http://h/a/pic.png?w=100&h=50", "/a/pic/w_100__h_50.png/", 0},
        {"http://h/a/pic_E12.png", "/a/pic.png/", 12},
        {"http://h/photo_Emma.png", "/photo_Emma.png/", 0},
        {"http://h/photo_Eric.png?v=-2", "/photo_Eric.png/", 0},
        {"http://h/a/pic.big.png?hash=1", "/a/pic/hash_1.big.png/", 0},
        {cdn + "/p.jpg?hash=1&ext=2&id=7", "/p/id_7.jpg/", 0},
        {"http://h/?id=7", "/id_7/", 0},
        {"http://h/", "", 0},
        {"http://h/.png", "", 0},
        {"http://h/./", "", 0},
        {"http://h/&", "", 0},
        {"http://h/../x.png", "", 0},
        {"http://h/a/..", "", 0},
        {"http://h/a.png?x=/../../..", "", 0},
        {"http://h/a/.=./.=./b.png", "", 0},
        {"http://h/a.png?x=1&x=2", "", 0},
        {"photo.png", "", 0},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Dossier(c.adresse), c.dossier) << c.adresse;
        if (!c.dossier.empty()) { EXPECT_EQ(WWWLoadElement(c.adresse, false).version, c.version) << c.adresse; }
    }
}

TEST_F(Images, TheNewestVersionCountsAndOnlyVersionsAreDeleted) {
    auto place = [](int version) { return WWWLoadElement("https://h/a/pic.png?v=" + std::to_string(version), false); };
    const std::string dossier = place(0).filePath;
    // Only 2 and 5 are finished versions. 9.unfinished is a download cut short, 07x is not a plain
    // number, and autre.png/1 belongs to the folder of another picture.
    for (const char* name : {"2", "5", "9.unfinished", "07x", "autre.png/1"}) Files::Write(dossier + name, "x");
    // Version 3 was asked for, and the newest file that is at least that new is served: 5. For
    // version 6 nothing qualifies, as the unfinished 9 does not count.
    EXPECT_EQ(place(3).GetCachedPath(), dossier + "5");
    EXPECT_EQ(place(6).GetCachedPath(), "");
    place(6).RemoveFromCache();
    // Removal takes every version and the unfinished file, whatever version was asked for, but
    // leaves foreign names and subfolders.
    EXPECT_THAT(Files::Names(dossier), ElementsAre("07x"));
    EXPECT_THAT(Files::Names(dossier + "autre.png"), ElementsAre("1"));

    // Files from the expiring host are too old somewhere between 7.5 and 8.1 days; those from
    // another host are still good after 900.
    for (const auto& [hote, jours, garde] : {std::tuple(BuildSettings::Get().HOTE_STOCKAGE_EXPIRANT, 7.5, true),
                                             std::tuple(BuildSettings::Get().HOTE_STOCKAGE_EXPIRANT, 8.1, false),
                                             std::tuple(std::string("h"), 900., true)}) {
        const WWWLoadElement element("https://" + hote + "/vieux.png", false);
        Files::Write(element.filePath + "0", "x");
        // The file's modification time is set back by this many days, as its age is judged from
        // that.
        const time_t ecrit = time(nullptr) - time_t(jours * 86'400);
        const utimbuf temps{ecrit, ecrit};
        ASSERT_EQ(utime((element.filePath + "0").c_str(), &temps), 0);
        EXPECT_EQ(!element.GetCachedPath().empty(), garde) << hote << " " << jours;
    }
}

TEST_F(Images, ManyShareOneDownloadAndALaterStartNeedsNoNetwork) {
    // Static, so that the handlers can reach it without capturing anything.
    static std::vector<Shared<Texture>> recues;
    recues.clear();
    const Action<Shared<Texture>> recevoir = [](Shared<Texture> texture) { recues.push_back(texture); };
    const Action<Shared<Texture>> retire = [](Shared<Texture>) { ADD_FAILURE() << "withdrawn"; };
    auto demander = [&] {
        ImageLoader loader(50);
        // Three requests for the first face and one for each of the other 23 make 26 answers from
        // 24 addresses.
        for (int i = 0; i < 3; ++i) loader.AddToLoad(serveur->Adresse() + "visages/visage1.png", recevoir);
        for (int i = 2; i <= 24; ++i) loader.AddToLoad(serveur->Adresse() + "visages/visage" + std::to_string(i) + ".png", recevoir);
        loader.AddToLoad(serveur->Adresse() + "visages/visage1.png", retire);
        // The withdrawn handler shares its address with three others, so removing it must not
        // cancel their download.
        loader.Remove(retire);
        Frame::Step();
        // Counted after a single frame, before answers can thin out the running requests.
        const int ensemble = Http::Running();
        Arriver();
        EXPECT_EQ(recues.size(), 26u);
        EXPECT_THAT(recues, testing::Each(testing::Ne(nullptr)));
        return ensemble;
    };
    EXPECT_EQ(demander(), 24) << "one for each address, all at once";
    std::set<Texture*> textures;
    for (const auto& texture : recues) textures.insert(texture.Get());
    EXPECT_EQ(textures.size(), 24u) << "which all share";

    Demarrer();
    recues.clear();
    serveur.reset();
    serveur.emplace();  // another address, whose path is in the cache
    // The same 26 answers must come with no request running, even though the server's address has
    // changed.
    EXPECT_EQ(demander(), 0);
}

TEST_F(Images, BrokenFilesAreFetchedAgainAndFailuresAnswered) {
    const std::string adresse = serveur->Adresse() + "drapeaux/fr.png";
    const WWWLoadElement element(adresse, false);
    // A cached file that cannot be decoded must not be served: it is fetched again and
    // overwritten, which the size check below confirms.
    Files::Write(element.filePath + "0", "cut off");
    std::vector<int> tailles;
    ImageLoader loader;
    // A good address, a missing flag, a page that is no picture, an empty address and the good one
    // again. Each gets an answer, with a null texture on failure, recorded here as width 0.
    for (const std::string& url : {adresse, serveur->Adresse() + "drapeaux/zz.png", serveur->Adresse() + "controle", std::string(), adresse})
        loader.AddToLoad(url, Unowned{[&](Shared<Texture> texture) { tailles.push_back(texture ? texture->Width() : 0); }});
    Arriver();
    EXPECT_THAT(tailles, ElementsAre(0, 128, 128, 0, 0)) << "the empty address at once; equal ones together";
    EXPECT_GT(Files::Read(element.filePath + "0")->size(), 1000u);

    const WWWLoadElement page(serveur->Adresse() + "controle", false);
    EXPECT_THAT(Files::Names(page.filePath), IsEmpty()) << "what is no picture is not kept";

    // A call may drop its loader.
    std::optional<ImageLoader> bref(std::in_place);
    // The differing queries make two separate downloads. The first answer destroys the loader from
    // inside its own callback, and the frames after that must cope with it.
    for (int i = 0; i < 2; ++i) bref->AddToLoad(adresse + "?" + std::to_string(i), Unowned{[&](Shared<Texture>) { bref.reset(); }});
    Arriver();
    EXPECT_FALSE(bref);
}

TEST_F(Images, FlagsAndFacesOfPlayers) {
    static std::vector<std::string> dits;
    dits.clear();
    auto image = [](const char* quoi) {
        return Action<Shared<Sprite>>(Unowned{[quoi](Shared<Sprite> sprite) {
            dits.push_back(quoi + (sprite ? std::to_string(int(sprite->Pixels().width)) : std::string("-")));
        }});
    };
    const Action<std::string> nom = [](std::string nom) { dits.push_back(nom); };
    // The second list differs from the first only in its fourth entry and its country: the name
    // changes from Léa to Nina, and FRA, which is no two-letter code, gives no flag. A list cut
    // short gives an empty name and no pictures, but all three handlers are still called.
    const struct {
        const char* infos;
        std::vector<std::string> dits;
    } cases[] = {
        {R"([7,1, 5,3,"Léa","FR",0,0,"f",1, "Nina","visage1"])", {"Léa", "drapeau128", "photo192"}},
        {R"([7,1, 5,0,"Léa","FRA",0,0,"f",1, "Nina","visage1"])", {"Nina", "drapeau-", "photo192"}},
        {R"([7,1, 0,0,"","fr",0,0,"f",1, "Nina","none"])", {"Nina", "drapeau128", "photo-"}},
        {R"([7,1, 0,0,"Léa"])", {"", "drapeau-", "photo-"}},
    };
    for (const auto& c : cases) {
        auto joueur = std::make_shared<ModelAmi>();
        joueur->SetInfosFromListe(Json::Read(c.infos));
        joueur->LoadInfos(image("photo"), nom, image("drapeau"));
        Arriver();
        // The order is left open, because the name needs no download while the pictures arrive
        // when they can.
        EXPECT_THAT(dits, testing::UnorderedElementsAreArray(c.dits)) << c.infos;
        dits.clear();
        joueur->LoadInfos(image("photo"), nom, {});
        // The second request is answered before any frame runs, since name and photo are already
        // known. A player without a photo is left out of this check.
        if (c.dits[2] != "photo-") { EXPECT_EQ(dits.size(), 2u) << "known, and told once"; }
        Arriver();
        dits.clear();
    }
}

TEST_F(Images, ARowShowsNobodyElsesFace) {
    Ref<ItemClassement> row = Templates::Instantiate<ItemClassement>("joueur");
    auto shown = [&](const char* part) { return bool(row->Object().FindChild(part)->Get<SpriteRenderer>()->ShownSprite()); };
    auto lea = std::make_shared<ModelAmi>(InfosAmi{.no_joueur = 7, .fake_img = "visage1", .fake_nom = "Léa", .isoPays = "fr"});
    auto nina = std::make_shared<ModelAmi>(InfosAmi{.no_joueur = 8, .fake_img = "none", .fake_nom = "<size=9>Nina"});
    // The row is given to another player while the first one's pictures are still loading. Nina
    // has neither face nor country, so any picture that shows up would be Léa's.
    row->Init(1, lea);
    row->Init(4, nina);
    Arriver();
    EXPECT_FALSE(shown("Photo/Image") || shown("Photo/Drapeau")) << "these came late and were the first player's";
    Ref<Text> name = row->Object().FindChild("Nom")->Get<Text>();
    EXPECT_EQ(name->text, "<size=9>Nina");
    EXPECT_GT(name->RenderedWidth(), 1) << "who types a tag shows it";
    row->Init(4, lea);
    Arriver();
    EXPECT_TRUE(shown("Photo/Image") && shown("Photo/Drapeau"));

    // Ranks 1 to 3 show no number unless the row is the player's own, and rank 0 shows none; from
    // 4 on the number appears.
    const struct {
        int rank, player;
        const char* number;
    } cases[] = {{3, 7, ""}, {4, 7, "4"}, {2, ModelJoueur::IDJoueur, "2"}, {0, 7, ""}};
    for (const auto& c : cases) {
        row->Init(c.rank, std::make_shared<ModelAmi>(InfosAmi{.no_joueur = c.player}));
        EXPECT_EQ(row->Object().FindChild("Rang/Numero")->Get<Text>()->text, c.number);
    }
}

TEST_F(Images, CountriesAreFilteredAndShowTheirFlagsWhereTheyAreSeen) {
    std::string chosen;
    InfosMonde::ListePays = {{"fr", "France", "France"}, {"de", "Germany", "Allemagne"}, {"ci", "Ivory Coast", "Côte d'Ivoire"}};
    // Together with the three countries above, 26 fillers make 29 rows, enough to push the last
    // ones out of sight.
    for (char c = 'a'; c <= 'z'; ++c) InfosMonde::ListePays.push_back({std::string("g") + c, "Pays", "Pays"});
    Ref<SelecteurPays> list = Templates::Instantiate<SelecteurPays>("selecteur_pays");
    Ref<TextField> field = Templates::Instantiate<TextField>("champ"), other = Templates::Instantiate<TextField>("champ");
    list->ResetPays();
    list->Init({}, field);
    // A second Init replaces the callback and the field but must not build the rows again.
    list->Init(Unowned{[&](std::string iso) { chosen = iso; }}, other);
    const Ref<SceneObject> content = list->Object().FindChild("Liste/Masque/Contenu");
    // Joins the codes of the visible rows in list order, so one string shows both which rows are
    // left and their order.
    auto shown = [&] {
        std::string names;
        for (SceneObject* row : content->Children())
            if (row->IsActive()) names += row->Get<ItemListePaysRegionVille>()->IsoPays();
        return names;
    };
    auto flag = [&](int row) { return bool(content->Child(row)->FindChild("Drapeau")->Get<SpriteRenderer>()->ShownSprite()); };
    Arriver();
    EXPECT_EQ(content->ChildCount(), 29) << "built once";
    EXPECT_TRUE(flag(0) && flag(2));
    EXPECT_FALSE(flag(28)) << "far below the screen";

    field->SetText("germ");
    // All 29 two-letter codes are still there, 58 characters, because text in the replaced field
    // filters nothing.
    EXPECT_GT(shown().size(), 50u) << "a newer field took its place";
    other->SetText("cote");
    // Matching ignores case and accents: cote finds Côte d'Ivoire. The English name is searched
    // too, so GERM finds Germany.
    EXPECT_EQ(shown(), "CI");
    other->SetText("GERM");
    EXPECT_EQ(shown(), "DE");
    // Germany is the only visible row here, so its height is the top of the list; France must take
    // that place after the next filter.
    const float top = content->Child(1)->Position().y;
    // Filtering by codes replaces the text filter and empties the field.
    list->FiltrerListe({"FR", "CI"});
    EXPECT_EQ(shown(), "FRCI");
    EXPECT_EQ(other->Content(), "");
    EXPECT_EQ(content->Child(0)->Position().y, top) << "what is left moves up";
    content->Child(2)->Get<BoutonSprite>()->OnClick();
    // The rows report their code in capitals, but the callback gets it as it stands in the list.
    EXPECT_EQ(chosen, "ci");
}

TEST_F(Images, MusicComesFromTheCacheTheSecondTime) {
    std::vector<std::string> dits;
    MusicLoader loader(Unowned{[&] { dits.push_back("fin"); }});
    const std::string adresse = serveur->Adresse() + "musiques/1.ogg";
    loader.AddToPreload(adresse);
    loader.Start();
    Arriver();
    EXPECT_THAT(dits, ElementsAre("fin"));
    loader.AddToLoad(adresse, Unowned{[&](std::shared_ptr<const AudioClip> clip) { dits.push_back(clip ? "musique" : "rien"); }});
    // A song that fails gets no call of its own, yet the end is still announced: 99 is missing
    // from the expected list and the second fin is there.
    loader.AddToLoad(serveur->Adresse() + "musiques/99.ogg", Unowned{[&](std::shared_ptr<const AudioClip>) { dits.push_back("99"); }});
    loader.Start();
    Frame::Step();
    // After one frame no request is running, as the first song in line is taken from the cache.
    EXPECT_EQ(Http::Running(), 0);
    Arriver();
    EXPECT_THAT(dits, ElementsAre("fin", "musique", "fin"));
}

/// Atlases, asked for by hand.
class Atlases : public Images {
protected:
    // Static, as the callbacks of the static Demander write to it; SetUp clears it because it
    // outlives each test.
    static std::vector<std::string> arrives;
    static void Demander(const std::string& nom) {
        AtlasLoader::RequestAtlas(nom, Unowned{[nom](Shared<Texture>) { arrives.push_back(nom); }});
    }
    void SetUp() override {
        Images::SetUp();
        arrives.clear();
        AtlasLoader::Init();
        EXPECT_FALSE(AtlasLoader::IsReady);
        // Init alone leaves the loader not ready; adding the component makes it ready at once,
        // without waiting for any atlas.
        Scene::Create("Atlas").Add<AtlasLoader>();
        EXPECT_TRUE(AtlasLoader::IsReady) << "the game's start does not wait";
        if (!Atlas::Exists("AtlasPusher_5")) GTEST_SKIP() << "the atlases are not baked";
    }
};
std::vector<std::string> Atlases::arrives;

TEST_F(Atlases, ASpriteShowsOnceItsLevelIsNearAndItsPictureThere) {
    ModelPusher::NiveauMax = 2;
    ModelPusher::NiveauMaxApres = 3;
    // The picture of level 5 loads while NiveauMaxApres is 3, but level 6 has to wait until it is
    // 4.
    const Shared<Sprite> proche = Sprite::Named("niveau5/collines"), loin = Sprite::Named("niveau6/collines");
    auto visibles = [&] { return std::pair(bool(proche->TextureNow()), bool(loin->TextureNow())); };
    EXPECT_EQ(visibles(), std::pair(false, false));
    Arriver();
    EXPECT_EQ(visibles(), std::pair(true, false));
    EXPECT_FALSE(AtlasLoader::Loading());
    // Raising the level is enough to start the load; no sprite has to be asked for again.
    ModelPusher::MajInfosNiveauMax(Json::Read(R"({"niv_max_apres":4})"));
    EXPECT_TRUE(AtlasLoader::Loading());
    Arriver();
    EXPECT_EQ(visibles(), std::pair(true, true));
}

TEST_F(Atlases, AFailedLoadIsTriedAgainAndUnusedPicturesGo) {
    Demander("Absent");
    Arriver();
    EXPECT_FALSE(AtlasLoader::Loading());
    // The failure must not be remembered: a second request for the same name starts a new load.
    // Neither attempt calls the handler.
    Demander("Absent");
    EXPECT_TRUE(AtlasLoader::Loading());
    Arriver();
    EXPECT_THAT(arrives, IsEmpty());

    AtlasLoader::PreloadAtlasPig(1);
    EXPECT_TRUE(AtlasLoader::IsAnimationPigLoading(1));
    Arriver();
    EXPECT_FALSE(AtlasLoader::IsAnimationPigLoading(1));
    // A texture still in memory is handed over during the request itself, so an arrival before any
    // frame has run means it was kept. Asking also counts as a use.
    auto garde = [] {
        arrives.clear();
        Demander("AtlasPig1");
        return !arrives.empty();
    };
    // Twice 540 frames pass and the atlas stays, because the request in between starts the count
    // again. After 660 frames without one it is gone.
    for (int i = 0; i < 9 * 60; ++i) Frame::Step();
    EXPECT_TRUE(garde());
    for (int i = 0; i < 9 * 60; ++i) Frame::Step();
    EXPECT_TRUE(garde()) << "a request keeps it";
    for (int i = 0; i < 11 * 60; ++i) Frame::Step();
    EXPECT_FALSE(garde());
}

TEST_F(Images, CallsThatFailOrWantMoreLeaveTheLoaderGoing) {
    int recus = 0, fins = 0;
    // Optional, because the end callback uses the loader it is handed to and so needs a name that
    // exists before the loader is constructed.
    std::optional<MusicLoader> loader;
    const Action<std::shared_ptr<const AudioClip>> recevoir = Unowned{[&](std::shared_ptr<const AudioClip> clip) { recus += clip != nullptr; }};
    auto demander = [&](int numero) { loader->AddToLoad(serveur->Adresse() + "musiques/" + std::to_string(numero) + ".ogg", recevoir); };
    loader.emplace(Action<>(Unowned{[&] {
                       // Only the first end queues song 2, restarts the loader from inside its own
                       // callback and then throws.
                       if (++fins > 1) return;
                       demander(2);
                       loader->Start();
                       throw std::runtime_error("at the end");
                   }}),
                   Action<float>(Unowned{[&](float) { throw std::runtime_error("while it loads"); }}));
    for (int fois = 0; fois < 2; ++fois) {
        demander(1);
        loader->Start();
        Arriver();
    }
    // Round one receives song 1, then song 2 queued at the end, and ends twice; round two receives
    // song 1 again and ends once. That makes 3 and 3, although each progress call throws.
    EXPECT_EQ(recus, 3);
    EXPECT_EQ(fins, 3);
}

TEST_F(Images, PacksThatComeLateOrNotAtAll) {
    // Answers each request with a state the test sets by hand. Confirming mobile data clears the
    // wait for Wi-Fi and counts the call.
    struct Magasin : AssetPacks {
        Etat etat{.done = false, .progress = 0.5f};
        int confirmations = 0;
        Etat Demander(const std::string&) override { return etat; }
        Task<> ConfirmerDonneesMobiles() override {
            ++confirmations;
            etat.attendWifi = false;
            co_return;
        }
    };
    using E = AssetPacks::Erreur;
    const struct {
        E erreur;
        const char* dialogue;
    } cases[] = {{E::None, ""}, {E::InsufficientStorage, "Insufficient Storage Space"}, {E::AccessDenied, "Error"}, {E::Canceled, ""}};
    for (const auto& [erreur, dialogue] : cases) {
        Demarrer();
        auto magasin = std::make_shared<Magasin>();
        magasin->etat.attendWifi = true;
        // The store must be in place before the loader exists, so that its first request already
        // goes to this one.
        AssetPacks::Store = magasin;
        Scene::Create("Atlas").Add<AtlasLoader>();
        AtlasLoader::Init();
        for (int i = 0; i < 3; ++i) Frame::Step();
        EXPECT_FALSE(AtlasLoader::IsReady);
        // A pack that is half there shows as 0.65 on the loading bar, so the bar is not the pack's
        // own progress.
        EXPECT_FLOAT_EQ(AtlasLoader::LoadingProgress, 0.65f);
        // Three frames have passed, but the confirmation is asked for once and not in each of
        // them.
        EXPECT_EQ(magasin->confirmations, 1);
        // Replaces the whole state, so the fields not named here return to their defaults; with no
        // error that is enough to make the loader ready.
        magasin->etat = {.erreur = erreur};
        for (int i = 0; i < 3; ++i) Frame::Step();
        EXPECT_EQ(AtlasLoader::IsReady, erreur == E::None);
        // Cancelling opens no dialog but is the one outcome that sets PreventResetGame; the other
        // two errors are told in a dialog.
        EXPECT_EQ(ComportementErreurs::PreventResetGame, erreur == E::Canceled);
        if (*dialogue) {
            ASSERT_TRUE(Dialogs::Shown());
            EXPECT_EQ(Dialogs::Shown()->title, dialogue);
        }
    }
}
