/*
 * Checks what requests put into their forms and how data from the server and the device is read:
 * places, languages and fonts. For the forms, Propres turns a request into one line of text, which
 * is compared with the expected fields. The models keep their data in static members, so within a
 * test each step builds on the one before it.
 */
#include <gmock/gmock.h>

#include "Scripts/ComportementByDevice/AdViewInfo.h"
#include "Scripts/Models/InfosMonde.h"
#include "Scripts/Models/ModelLangue.h"
#include "Scripts/Models/ModelPersonalisationTextes.h"
#include "Scripts/Models/ToServer/RequetesClassement.h"
#include "Scripts/Models/ToServer/RequetesJetonsGratuits.h"
#include "Scripts/Models/ToServer/RequetesLieux.h"
#include "Scripts/Models/ToServer/RequetesProfil.h"
#include "Scripts/Models/ToServer/RequetesSession.h"
#include "Scripts/Utilities/LanguageHelper.h"
#include "Scripts/Utilities/LocalizableTextUtils.h"
#include "engine/app/Frame.h"
#include "engine/app/Program.h"
#include "engine/core/Declarations.h"
#include "engine/net/Http.h"
#include "engine/text/Font.h"
#include "engine/text/Fonts.h"

using namespace testing;

class RequetesTest : public Test {
protected:
    void SetUp() override { Program::Load({&engineDeclarations, &gameDeclarations}); }
    void TearDown() override { Program::Unload(); }

    /// The fields behind the common ones.
    static std::string Propres(const PHP_Base& request) {
        // Collects name=value pairs, each closed by a semicolon, with files marked. A form without
        // a field named store gives an empty text.
        std::string text;
        const HttpForm form = request.ToForm();
        bool own = false;
        for (const auto& field : form.Fields()) {
            if (own) text += field.name + "=" + field.value + (field.fileName.empty() ? ";" : " (file);");
            // Set after the append, so that store itself is left out.
            own = own || field.name == "store";
        }
        return text;
    }
    // R has to be named at the call: a lambda with an auto parameter converts to the function
    // pointer only once R is known. The lambda must not capture, and R needs a default
    // constructor.
    template <class R>
    static std::string Propres(void (*fill)(R&)) {
        R request;
        fill(request);
        return Propres(request);
    }
};

TEST_F(RequetesTest, FieldsThatNeedCare) {
    // Degrees are sent in thousandths and cut towards zero, not rounded: -12345.6 becomes -12345
    // and 2999.9 becomes 2999.
    EXPECT_EQ(Propres<PHP_GEO_GeoLoc>([](auto& r) { r.latitude = -12.3456f, r.longitude = 2.9999f; }),
              "service_demande=4;latitude=-12345;longitude=2999;");
    // An unset prenom goes out as one blank, while email and nom go out empty.
    EXPECT_EQ(Propres<PHP_ConnectApple>([](auto& r) { r.id_apple = "a"; }), "service_demande=1;id_assoc=a;email=;nom=;prenom= ;");
    EXPECT_EQ(Propres(PHP_Ranking_Liker(42, 3)), "service_demande=2;joueur_to_like=42_3;");
    EXPECT_EQ(Propres<PHP_UGC_MajProfil>([](auto& r) { r.pseudo = "Zoé", r.genre = "f"; }), "service_demande=1;pseudo=Zoé;genre=f;");
    // The picture field is there only when an image is set; the request above has none.
    EXPECT_EQ(Propres<PHP_UGC_MajProfil>([](auto& r) { r.image = "bytes"; }),
              "service_demande=1;pseudo=;genre=;picture=bytes (file);");
    EXPECT_EQ(Propres<PHP_Tuto_ValiderEtape>([](auto& r) { r.choix = 1, r.remonte_niveau = true; }),
              "service_demande=1;sequence=0;choix=1;prenom=;iso_pays=;skipped=0;remonte_niveau=1;");

    AdViewInfo view;
    // Only three members are set, so the rest of the expected text shows the defaults, such as N/A
    // and USD. 0.1 must be written short, without the digits of its binary value.
    view.Complete = true, view.eCPM = 0.1, view.Type = "Rewarded";
    EXPECT_EQ(Propres(PHP_Video_Infos(view)),
              R"(service_demande=2;datas={"user_id":"","network":"N/A","complete":1,"nb_clicks":0,"type":"Rewarded","ecpm":0.1,)"
              R"("revenus":0,"revenus_cur":"USD","no_joueur":0};)");

    // The code us is sent to the server as en.
    ModelPersonalisationTextes::Langue = "us";
    EXPECT_THAT(Propres(PHP_GetTextes()), StartsWith("langue=en;genre="));
    EXPECT_THAT(Propres(PHP_Login()), ContainsRegex("^langue=en;id_device=[0-9A-F]{32};idjp_parrain=;tracking_status=0;infos_device=\\{"));
}

// Places come one level at a time, and what belongs to another country is forgotten.
TEST_F(RequetesTest, PlacesOfThePicker) {
    using M = InfosMonde;
    // A country may come as a list or as an object. The list with one item and the bare number are
    // skipped, which leaves two.
    M::FromServer(Json::Read(R"({"pays":[["fr","France",""],{"iso_pays":"de","nom":"Allemagne"},["x"],7],"regions":[]})"));
    EXPECT_EQ(M::LastRecup, "pays");
    ASSERT_EQ(M::ListePays.size(), 2u);
    EXPECT_EQ(M::ListePays[1].nom, "Allemagne");

    // The region code comes as a number here and must be kept as text.
    M::FromServer(Json::Read(R"({"regions":[["fr","Alsace","",68]],"iso_pays":"fr"})"));
    EXPECT_EQ(M::ListeRegions[0].iso_region, "68");
    // fr and FR count as one country in ListeGeoLoc, written in capitals. The third entry is too
    // short and adds neither a city nor a country.
    M::FromServer(Json::Read(R"({"villes":[["fr","Colmar","","A",7],["FR","Sélestat","","A",8],["fra","",""]],"iso_pays":"fr","iso_region":"A"})"));
    EXPECT_THAT(M::ListeGeoLoc, ElementsAre("FR"));
    ASSERT_EQ(M::ListeVilles.size(), 2u);
    EXPECT_EQ(M::ListeVilles[0].id, 7);
    EXPECT_EQ(M::ListeRegions.size(), 1u);
    // Regions of the same country leave the cities alone; the reply for de below clears them and
    // the current region.
    M::FromServer(Json::Read(R"({"regions":[["fr","Alsace","","A"]],"iso_pays":"fr"})"));
    EXPECT_EQ(M::ListeVilles.size(), 2u);
    M::FromServer(Json::Read(R"({"regions":[],"iso_pays":"de"})"));
    EXPECT_TRUE(M::ListeVilles.empty() && M::RegionActu.empty());
}

TEST_F(RequetesTest, LanguagesOfDevicesAndServers) {
    // Hebrew and Indonesian use the older codes iw and in, and nb becomes no. Hindi and an empty
    // locale fall back to en, and whatever follows the language is ignored.
    const std::pair<const char*, const char*> codes[] = {{"fr_CA", "fr"}, {"he_IL", "iw"}, {"id", "in"}, {"nb_NO", "no"},
                                                         {"hi_IN", "en"}, {"en_US_POSIX", "en"}, {"", "en"}};
    for (auto [locale, code] : codes) EXPECT_EQ(LanguageHelper::ISO2(locale), code) << locale;

    // The entry that is no object is skipped. English counts as available without being listed,
    // whereas DA is listed and still not available.
    ModelLangue::FromList(Json::Read(R"([{"code_langue":"nl","drapeau":"nl","drapeaux_alt":{"BE":"be"}},{"code_langue":"DA"},3])"));
    EXPECT_TRUE(ModelLangue::IsLangueDispo("EN") && ModelLangue::IsLangueDispo("NL"));
    EXPECT_FALSE(ModelLangue::IsLangueDispo("da") || ModelLangue::IsLangueDispo("us"));
    ASSERT_EQ(ModelLangue::ListeLangues.size(), 2u);
    EXPECT_EQ(ModelLangue::ListeLangues[0].GetDrapeau("BE"), "be");
    // Without any flag of its own, the language's code stands in for it.
    EXPECT_EQ(ModelLangue::ListeLangues[1].GetDrapeau("BE"), "DA");
}

TEST_F(RequetesTest, FontsForAnyScript) {
    using U = LocalizableTextUtils;
    // Four files go in and three come out: of the two NotoThai files only the bold one stays.
    // DroidSans moves to the front and Arial to the end.
    EXPECT_THAT(U::SortFontsAndroid({"/f/NotoThai-Regular.ttf", "/f/Arial.ttf", "/f/NotoThai-Bold.ttf", "/f/DroidSans-x.ttf"}),
                ElementsAre("/f/DroidSans-x.ttf", "/f/NotoThai-Bold.ttf", "/f/Arial.ttf"));

    Task<Shared<Font>> latin = U::GetFontAssetForTextAsync("Zoé", {});
    ASSERT_FALSE(latin.IsRunning()) << "at once";
    EXPECT_EQ(latin.Result(), Fonts::Default());

    const std::string ethiopic = "አዲስ አበባ";
    // Whether a font for this script is installed depends on the machine, so the rest is skipped
    // when no single system file has all the characters.
    if (std::ranges::none_of(Fonts::SystemFiles(), [&](const auto& file) { return Fonts::FileHasAll(file, ethiopic); }))
        GTEST_SKIP() << "this machine has no font for it";
    CancelSource source;
    // Two searches for the same text run side by side; cancelling the first must not take the
    // result from the second.
    Task<Shared<Font>> stopped = U::GetFontAssetForTextAsync(ethiopic, source), found = U::GetFontAssetForTextAsync(ethiopic, {});
    source.Cancel();
    for (int frame = 0; frame < 1000 && found.IsRunning(); ++frame) Frame::Step();
    EXPECT_TRUE(found.Result()->HasAll(ethiopic));
    // No frame is stepped between the call and the check, so the answer has to come from the
    // earlier search.
    Task<Shared<Font>> again = U::GetFontAssetForTextAsync(ethiopic, {});
    ASSERT_FALSE(again.IsRunning()) << "known by now";
    EXPECT_TRUE(again.Result()->HasAll(ethiopic));
}
