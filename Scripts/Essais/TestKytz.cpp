/*
 * Holds three unrelated components whose methods are listed in DESCRIBE for the buttons. TestKytz
 * cycles greetings, gathers text ids, tries two kinds of wait, loads a picture and swings a
 * material's fill back and forth; its static Instance lets code without a reference reach the next
 * greeting. TestKern builds letter pairs for a text, and AddCaracterInfoToFontAsset makes a font
 * draw a missing blank as its space.
 */
#include <fmt/format.h>

#include <iterator>
#include <sstream>

#include "Scripts/Actions/ActionsPusher.h"
#include "Scripts/Chargement/ImageLoader.h"
#include "Scripts/Essais/ClassInspector.h"
#include "Scripts/Models/ModelTexte.h"
#include "Scripts/UI/KerningPairs.h"
#include "Scripts/UI/LocalizableText.h"
#include "Scripts/Utilities/AsyncBehaviour.h"
#include "Scripts/Utilities/Hey.h"
#include "Scripts/Utilities/Json.h"
#include "Scripts/Utilities/SpriteUtils.h"
#include "Scripts/Utilities/Texte.h"
#include "engine/core/Statics.h"
#include "engine/core/Time.h"
#include "engine/data/Describe.h"
#include "engine/draw/Material.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Resources.h"
#include "engine/text/Font.h"
#include "engine/text/Text.h"

// Playgrounds for the developers, driven by the buttons of Essais/Atelier

/// Texts in any script, pictures from the network, waits, and the list of free text ids.
class TestKytz : public AsyncBehaviour {
    COMPONENT(TestKytz)
public:
    static void AfficheNextTexteLocale();  ///< the same, for whoever does not know this object
    void AfficheTexteLocale();
    void GetIndexTextes();
    Task<> Attendre();
    Task<> CompterImages();
    void LoadGIF(std::string url);
    // The comma runs Dire after the assignment, so the log shows the new values.
    void ChangeTest2() { monTest2 = {leint, lefloat}, Dire(); }
    // avant is copied when this method runs, not when the reset does. If the record holds 1 here
    // and ChangeTest2 then sets 5, ResetTest2 brings back 1, as often as it is called.
    void prepareResetTest2() { resetTest2 = {this, [this, avant = monTest2] { monTest2 = avant; }}; }
    void ResetTest2() { resetTest2(), Dire(); }
    void CompterLesMots();
    void TextLineByLine(int max2emeligne) { Texte::Adjust2LineText(texte, max2emeligne, minpixelsize); }
    void ChoixAttaque(int no_joueur) { ActionsPusher::ChoixAttaque(no_joueur); }
    void LancerAttaque() { ActionsPusher::Attaquer(); }
    // The latest one created takes over AfficheNextTexteLocale.
    void Created() override { Instance = this; }
    void FrameStep() override;

private:
    static Ref<TestKytz> Instance;
    struct Test2 {
        int monInt = 0;
        float monFloat = 0;
        std::string Texte() const { return fmt::format("monInt: {}, monFloat: {}", monInt, monFloat); }
    };
    void Dire() const { Hey::LOGSTD(monTest2.Texte()); }

    Test2 monTest2;
    Action<> resetTest2;  ///< back to what the record held
    int leint = 0;        ///< what it takes next
    float lefloat = 0;
    float minpixelsize = -1;  ///< of a text's second line
    Ref<LocalizableText> locale;
    Ref<Text> texte;
    Ref<SpriteRenderer> sp;
    Shared<Material> matCamembert;
    float remplissage = 0, avance = 0.1f;  ///< of the disc, and how much a second
    size_t tActu = 0;
    ImageLoader imageLoader;
};

DESCRIBE(TestKytz, AsyncBehaviour) {
    REQUIRED(locale);
    REQUIRED(texte);
    REQUIRED(sp);
    REQUIRED(matCamembert);
    FIELD(avance);
    FIELD(leint);
    FIELD(lefloat);
    FIELD(minpixelsize);
    METHOD(AfficheTexteLocale);
    METHOD(GetIndexTextes);
    METHOD(Attendre);
    METHOD(CompterImages);
    METHOD(LoadGIF);
    METHOD(ChangeTest2);
    METHOD(prepareResetTest2);
    METHOD(ResetTest2);
    METHOD(CompterLesMots);
    METHOD(TextLineByLine);
    METHOD(ChoixAttaque);
    METHOD(LancerAttaque);
}

static constexpr const char* textes[] = {"Bonjour", "Привет", "你好", "こんにちは", "안녕하세요", "مرحبا", "नमस्ते", "Γειά σου", "שלום", "สวัสดี",
                                         "გამარჯობა", "Բարեւ", "Olá", "Merhaba", "Cześć", "Здравей", "Xin chào", "Halló", "Szia", "Ahoj"};

Ref<TestKytz> TestKytz::Instance = AtLoad(Instance);

void TestKytz::AfficheNextTexteLocale() {
    if (Instance) Instance->AfficheTexteLocale();
}

void TestKytz::AfficheTexteLocale() {
    Hey::LOGSTD(std::string("AfficheTexteLocale ") + textes[tActu]);
    locale->SetText(textes[tActu], textes[0], {});
    // Wraps after the last of the twenty greetings: index 19 is followed by 0.
    tActu = (tActu + 1) % std::size(textes);
}

void TestKytz::GetIndexTextes() {
    using M = ModelTexte;
    // An entry pairs a name with a list of ids. The lists held by ModelTexte come first, then one
    // entry per text table, and DisplayIntFields gets them all together.
    std::vector<ClassInspector::FieldValue> champs{
        {"TITRES_LOGIN_UGC", M::TITRES_LOGIN_UGC},
        {"BOUTIQUE_PROMOS_TITRES", M::BOUTIQUE_PROMOS_TITRES},
        {"BOUTIQUE_OFFRE_PERLES_TITRES", M::BOUTIQUE_OFFRE_PERLES_TITRES},
        {"POPUP_INFO_RANGS__MINIJEUX", M::POPUP_INFO_RANGS__MINIJEUX},
        {"PUSHER_GAIN_JACKPOT_INFO_BULLE", M::PUSHER_GAIN_JACKPOT_INFO_BULLE},
        {"PUSHER_NOMS_MONDE", M::PUSHER_NOMS_MONDE},
        {"COLLECTION_RARETE_SINGLE", M::COLLECTION_RARETE_SINGLE},
        {"COLLECTION_POPUP_TITRES_OFFRES_COFFRE", M::COLLECTION_POPUP_TITRES_OFFRES_COFFRE},
        {"COLLECTION_POPUP_TEXTE_BANNIERE_OFFRES_COFFRE", M::COLLECTION_POPUP_TEXTE_BANNIERE_OFFRES_COFFRE},
        {"COLLECTION_POPUP_DESCRIPTION_OFFRES_COFFRE", M::COLLECTION_POPUP_DESCRIPTION_OFFRES_COFFRE},
    };
    std::vector<std::string> tables{"texte_fr"};
    for (const std::string& nom : Resources::Names("textes/fr/", ".json")) tables.push_back("textes/fr/" + nom);
    for (const std::string& table : tables) {
        std::vector<int> ids;
        const Json lus = Json::Read(Resources::Text(table).value_or("{}"));
        // atoi gives 0 for a key that does not start with a number, so such keys are left out
        // along with zero and negatives: "12" is kept, "titre" is not.
        for (const auto& [id, valeur] : lus.Members())
            if (atoi(id.c_str()) > 0) ids.push_back(atoi(id.c_str()));
        champs.emplace_back(table, ids);
    }
    const size_t libres = ClassInspector::DisplayIntFields(champs).size();
    texte->SetText(fmt::format("{} textes libres", libres));
}

Task<> TestKytz::Attendre() {
    Hey::LOGSTD("test start");
    co_await AsyncDelay(5.f);
    Hey::LOGSTD("test end");
}

Task<> TestKytz::CompterImages() {
    Hey::LOGSTD("test2 start");
    // Counts the time down by frame instead of leaving it to AsyncDelay: at 0.02 s a frame this
    // takes about 250 frames, and it may overrun by part of a frame.
    for (float reste = 5; reste > 0; reste -= Time::Delta()) co_await WaitForNextFrame();
    Hey::LOGSTD("test2 end");
}

void TestKytz::LoadGIF(std::string url) {
    // An empty url falls back to a picture on the local machine. A null image leaves the sprite as
    // it was.
    imageLoader.AddToLoad(url.empty() ? "http://127.0.0.1:8123/visages/visage1.png" : url, {this, [this](const Shared<Texture>& image) {
        if (image) sp->SetSprite(SpriteUtils::Create(image));
    }});
    imageLoader.Start();
}

void TestKytz::CompterLesMots() {
    std::istringstream mots(texte->text);
    // Reading strings from a stream splits at white space, and a run of blanks counts once: "a  b"
    // gives 2. A text written without blanks, such as 你好, counts as one word. The {} is the
    // end-of-stream iterator.
    Hey::LOGSTD(fmt::format("{} mots", std::distance(std::istream_iterator<std::string>(mots), {})));
}

void TestKytz::FrameStep() {
    remplissage += Time::Delta() * avance;
    // Testing the direction as well stops a double turn: if a frame ends at 1.002, avance becomes
    // negative, and the next frame may still be above 1 without turning again. At 0.1 a second,
    // one way takes ten seconds.
    if ((avance > 0 && remplissage >= 1) || (avance < 0 && remplissage <= 0)) avance = -avance;
    matCamembert->properties.Set("_FillAmount", remplissage);
}

/// The pairs of chosen kinds of letters, to look at the distances between them.
class TestKern : public Component {
    COMPONENT(TestKern)
public:
    void GenerateAndSetText() {
        // With no kind chosen the text stays as it is.
        if (uppercase || lowercase || digits || punctuation)
            texte->SetText(KerningPairs::GeneratePairs(uppercase, lowercase, digits, punctuation, ' '));
    }

private:
    Ref<Text> texte;
    bool uppercase = false, lowercase = false, digits = false, punctuation = false;
};

DESCRIBE(TestKern, Component) {
    REQUIRED(texte);
    FIELD(uppercase);
    FIELD(lowercase);
    FIELD(digits);
    FIELD(punctuation);
    METHOD(GenerateAndSetText);
}

/// Gives a font a blank that its file lacks, drawn as its space.
class AddCaracterInfoToFontAsset : public Component {
    COMPONENT(AddCaracterInfoToFontAsset)
public:
    void AddNonBreakingSpaceCharacter();

private:
    Shared<Font> fontAsset;
    // 160 is U+00A0, the no-break space; the log writes it as 00A0.
    int newWhitespaceUnicode = 160;
};

DESCRIBE(AddCaracterInfoToFontAsset, Component) {
    FIELD(fontAsset);
    FIELD(newWhitespaceUnicode);
    METHOD(AddNonBreakingSpaceCharacter);
}

void AddCaracterInfoToFontAsset::AddNonBreakingSpaceCharacter() {
    const auto nouveau = char32_t(newWhitespaceUnicode);
    // The font is checked first because the next two checks read it. Lend is then reached with a
    // space to draw from and a code that the font lacks.
    if (!fontAsset) return Hey::LOGError("Font Asset non assigné.");
    if (!fontAsset->Has(' ')) return Hey::LOGError("Le caractère espace standard n'a pas été trouvé dans le Font Asset.");
    if (fontAsset->Has(nouveau)) return Hey::LOGWarning(fmt::format("Le caractère unicode {:04X} existe déjà dans le Font Asset.", newWhitespaceUnicode));
    fontAsset->Lend(nouveau, ' ');
    // Also the normal end: a warning here does not mean that the blank was not added.
    Hey::LOGWarning("La sauvegarde du Font Asset n'est possible qu'en mode Éditeur.");
}
