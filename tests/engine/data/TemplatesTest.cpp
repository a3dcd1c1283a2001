/*
 * Checks how text files become scene objects: a test writes templates and assets to disk,
 * instantiates a template and examines the objects and components that result. The classes at the
 * top name their fields and methods in DESCRIBE and RECORD blocks, which is how the texts can
 * reach them. The fixture registers these descriptions, and a log sink gathers errors into a
 * static string that tests compare with what they expect. Later tests use the same descriptions to
 * copy objects, call methods by name, write members by path, and release and reload assets.
 */
#include "engine/data/Templates.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/app/Frame.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Asset.h"
#include "engine/data/Describe.h"
#include "engine/data/Member.h"
#include "engine/draw/Texture.h"
#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "tests/engine/EngineTest.h"

struct Palier {
    int gain = 1;
    Vec2 place;
    Ref<SceneObject> lampe;
};
// The order matters: a text may leave out the names and give the values in this sequence, as "6 (0
// 0) Portes/Rouge/Lampe" does.
RECORD(Palier) {
    FIELD(gain);
    FIELD(place);
    REQUIRED(lampe);
}

class Niveaux : public Asset {
    ASSET(Niveaux)
public:
    int actuel = 0;
    std::vector<int> prix;
};
DESCRIBE(Niveaux, Asset) {
    FIELD(actuel);
    FIELD(prix);
}

class Porte : public Component {
    COMPONENT(Porte)
public:
    // Texts give these by name, and the fault for an unknown name lists them in this order.
    enum class Etat { Fermee, Ouverte };
    Etat etat = Etat::Fermee;
    float vitesse = 2;
    std::string nom = "porte";
    Color couleur;
    std::vector<Vec2> points;
    std::vector<Ref<Porte>> voisines;
    // Fewer than three values leave the rest at 0; a fourth is a fault.
    std::array<int, 3> codes{};
    std::vector<Palier> paliers;
    Curve courbe;
    Gradient degrade;
    Shared<Niveaux> niveaux;
    std::vector<std::shared_ptr<const AudioClip>> sons;
    Shared<Texture> relief;
    Event<int> quandOuverte;
    int ouvertures = 0, animee = 0;
    std::string recu;
    std::function<void()> onCreated;

    // The plus sign shows that the references were already filled in when Created ran.
    void Created() override { created += Object().name + (voisines.empty() ? " " : "+ "); }
    void FieldsAnimated() override { ++animee; }
    void Ouvrir() { ++ouvertures; }
    void Regler(Etat nouveau) { etat = nouveau; }
    void Compter(int n) { ouvertures += n; }
    // Takes the text by value, so that the coroutine owns a copy across its wait. The part before
    // the wait runs within the call itself.
    Task<> Dire(const std::string text) {
        recu += text;
        co_await NextFrame();
        recu += "!";
    }
    static std::string created;

private:
    // Written as "cle" in the texts, without the underscore.
    Ref<Porte> cle_;
    friend class TemplatesTest;
};
std::string Porte::created;
// What is not listed here, such as ouvertures or recu, is out of reach for templates and for calls
// by name.
DESCRIBE(Porte, Component) {
    FIELD(etat);
    FIELD(vitesse);
    FIELD(nom);
    FIELD(couleur);
    FIELD(points);
    FIELD(voisines);
    FIELD(codes);
    FIELD(paliers);
    FIELD(courbe);
    FIELD(degrade);
    FIELD(niveaux);
    FIELD(sons);
    FIELD(relief);
    FIELD(quandOuverte);
    FIELD(cle_);
    METHOD(Ouvrir);
    METHOD(Regler);
    METHOD(Compter);
    METHOD(Dire);
}

class Coffre : public Porte {
    COMPONENT(Coffre)
public:
    Ref<Porte> couvercle;
    Ref<SceneObject> modele;
};
// Adds to the fields of Porte. Leaving out couvercle is reported as a fault, while modele may stay
// empty.
DESCRIBE(Coffre, Porte) {
    REQUIRED(couvercle);
    FIELD(modele);
}

class TemplatesTest : public EngineTest {
protected:
    void SetUp() override {
        for (auto describe : {Describe_Palier, Describe_Niveaux, Describe_Porte, Describe_Coffre}) describe();
        Porte::created.clear();
        errors.clear();
        // Cuts the text up to its last slash, so a full path shrinks to "essai.template:1: ...".
        // Without a slash, rfind gives npos, which wraps to 0 when 1 is added, and the whole text
        // stays.
        Log::SetSink([](Log::Level level, std::string_view text) {
            if (level == Log::Level::Error) errors += std::string(text.substr(text.rfind('/') + 1)) + "\n";
        });
    }
    void TearDown() override {
        // Taken off first, so what the base logs while it cleans up is no longer gathered.
        Log::SetSink(nullptr);
        EngineTest::TearDown();
    }
    static void Write(const std::string& name, std::string_view text) {
        // The environment variable must be set. The inner parentheses make a std::string first,
        // since a char pointer and a literal cannot be added.
        std::filesystem::path file = getenv("PUSHER_ASSETS") + ("/" + name);
        std::filesystem::create_directories(file.parent_path());
        // The temporary stream closes at the end of this statement, so the file is complete before
        // anything reads it.
        std::ofstream(file) << text;
    }
    static Ref<SceneObject> Make(std::string_view text) {
        Write("templates/essai.template", text);
        // Each call writes the same template name, so the one loaded earlier has to go before the
        // new text can count.
        Templates::Reset();
        return Templates::Instantiate("essai");
    }
    // The tests are subclasses of the fixture, and friendship is not inherited, so they read the
    // private field through this.
    static Ref<Porte> Cle(const Porte& porte) { return porte.cle_; }
    // Static because the sink is a lambda without captures.
    static inline std::string errors;
};

TEST_F(TemplatesTest, FillsEveryKindOfField) {
    Write("data/Prix.asset", "Niveaux: actuel 4, prix 10 20 30");
    Ref<SceneObject> root = Make(R"(
Porte: etat Ouverte, vitesse 0.5, nom "La grande", couleur #FF0000, cle .
  points (0 1) (2 3)
  voisines Portes/*
  codes 7 8
  paliers
    (gain 5, place 1 2, lampe Lampe)
    6 (0 0) Portes/Rouge/Lampe
  courbe (0 0) (1 10)
  degrade (0 white) (1 red 0)
  niveaux Prix
  quandOuverte Rouge.Compter
    Rouge.Regler Ouverte
    Ouvrir
- Lampe 1 2 3: scale 2, tag Lampe, layer 8, active no
- Portes: angle 90
  - Rouge: Porte
    - Lampe
  - Verte: Porte off: niveaux Prix
  - Vide
- Pieces: - Piece2..4 1 0: step 0.5 1, Porte
)");
    ASSERT_EQ(errors, "");
    Ref<Porte> porte = root->Get<Porte>();
    EXPECT_EQ(porte->etat, Porte::Etat::Ouverte);
    EXPECT_EQ(porte->nom, "La grande");
    EXPECT_EQ(porte->couleur, (Color{1, 0, 0, 1}));
    EXPECT_EQ(porte->points, (std::vector<Vec2>{{0, 1}, {2, 3}}));
    EXPECT_EQ(porte->codes, (std::array{7, 8, 0}));
    EXPECT_EQ(Cle(*porte), porte);
    ASSERT_EQ(porte->voisines.size(), 2u);
    Ref<Porte> rouge = porte->voisines[0], verte = porte->voisines[1];
    EXPECT_EQ(rouge->Object().name, "Rouge");
    EXPECT_FALSE(verte->IsEnabled());
    ASSERT_EQ(porte->paliers.size(), 2u);
    EXPECT_EQ(porte->paliers[0].lampe, root->FindChild("Lampe"));
    EXPECT_EQ(porte->paliers[1].gain, 6);
    EXPECT_EQ(porte->paliers[1].lampe, rouge->Object().Child(0));
    // Halfway between the keys (0, 0) and (1, 10). The gradient below goes from opaque white to
    // red with alpha 0, so its alpha there is 0.5.
    EXPECT_FLOAT_EQ(porte->courbe.At(0.5f), 5);
    EXPECT_FLOAT_EQ(porte->degrade.At(0.5f).a, 0.5f);

    EXPECT_EQ(porte->niveaux->prix, (std::vector{10, 20, 30}));
    porte->niveaux->actuel = 5;
    EXPECT_EQ(verte->niveaux->actuel, 5) << "all who name an asset share it";

    // Compter has no value in the text and receives the 4 of the event, Regler keeps its authored
    // Ouverte, and Ouvrir takes nothing.
    EXPECT_EQ(porte->quandOuverte.AuthoredCount(), 3);
    porte->quandOuverte(4);
    EXPECT_EQ(rouge->ouvertures, 4);
    EXPECT_EQ(rouge->etat, Porte::Etat::Ouverte);
    EXPECT_EQ(porte->ouvertures, 1);

    // Piece4 is two steps after the first: (1, 0) + 2 * (0.5, 1) = (2, 2).
    EXPECT_EQ(root->FindChild("Pieces/Piece4")->LocalPosition(), Vec3(2, 2, 0));
    Ref<SceneObject> lampe = root->FindChild("Lampe");
    EXPECT_EQ(lampe->LocalPosition(), Vec3(1, 2, 3));
    EXPECT_EQ(lampe->LocalScale(), Vec3(2, 2, 2));
    EXPECT_EQ(lampe->layer, 8);
    EXPECT_FALSE(lampe->IsActive());
    EXPECT_EQ(Porte::created, "essai+ Rouge Verte Piece2 Piece3 Piece4 ") << "in order, and only when all fields stand";
}

TEST_F(TemplatesTest, NamesSoundsAndTextures) {
    using namespace std::string_view_literals;
    // The sv suffix keeps the length of the literal; as a plain char pointer it would end at the
    // first zero byte.
    Write("sons/clic.wav", "RIFF\x28\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\4\0\0\0\1\0\2\0"sv);
    Write("textures/relief.png", Picture{2, 1, std::vector<std::uint8_t>(8, 255)}.Png());
    // "none" keeps its place in the list, so there are three entries, and the first and last share
    // one clip.
    Ref<Porte> porte = Make("Porte: sons sons/clic none sons/clic, relief textures/relief")->Get<Porte>();
    ASSERT_EQ(errors, "");
    ASSERT_EQ(porte->sons.size(), 3u);
    EXPECT_EQ(porte->sons[0]->Rate(), 8000);
    EXPECT_EQ(porte->sons[0], porte->sons[2]);
    EXPECT_EQ(porte->relief->Width(), 2);
    EXPECT_EQ(Texture::Named("textures/relief"), porte->relief);

    Make("Porte: relief textures/absent");
    EXPECT_NE(errors, "");
}

TEST_F(TemplatesTest, ReusesAndAdjustsOtherTemplates) {
    // A setting is a name for one or more paths inside the template: teinte colours both the
    // child's Porte and the root's own.
    Write("templates/Blocs/bouton.template", R"(
setting titre Texte.nom
setting teinte Texte:Porte.couleur :Porte.couleur
Porte: voisines Texte
- Texte 0 1: Porte: nom OK, vitesse 3
)");
    Write("templates/rouge.template", "= Blocs/bouton: teinte red\n- Ombre");
    // Oui uses a setting that rouge inherited from bouton, adjusts a field by path and adds a
    // second component with "+". Its indented "Porte:" changes the existing one instead of adding
    // a third. "@ Texte" opens a child that is already there, so Badge lands inside it.
    Ref<SceneObject> root = Make(R"(
- Oui = rouge 0 -3: titre "Oui", Texte.vitesse 9, + Porte
    Porte: cle Non
- Non = rouge: Texte.position 5 5
  @ Texte
    - Badge: Porte
- Groupe = Blocs/bouton
Coffre: modele =rouge, couvercle Oui
)");
    ASSERT_EQ(errors, "");
    Ref<Porte> oui = root->FindChild("Oui")->Get<Porte>(), non = root->FindChild("Non")->Get<Porte>();
    EXPECT_EQ(oui->Object().LocalPosition(), Vec3(0, -3, 0));
    EXPECT_EQ(oui->Object().Components().size(), 2u) << "its own, adjusted, and one more";
    EXPECT_EQ(oui->voisines[0]->nom, "Oui");
    EXPECT_EQ(oui->voisines[0]->vitesse, 9);
    EXPECT_EQ(oui->voisines[0]->couleur, *Color::Parse("red"));
    EXPECT_EQ(oui->voisines[0]->Object().Parent(), &oui->Object()) << "inner references follow the copy";
    // Oui names Non before Non appears in the text, so references must be resolved after all
    // objects exist.
    EXPECT_EQ(Cle(*oui), non);
    EXPECT_EQ(non->voisines[0]->nom, "OK");
    EXPECT_TRUE(non->Object().FindChild("Texte/Badge"));
    EXPECT_TRUE(non->Object().FindChild("Ombre"));
    // The red belongs to rouge alone and must not have leaked into the template it builds on.
    EXPECT_EQ(root->FindChild("Groupe")->Get<Porte>()->couleur, WHITE);

    // A field that holds a template gives copies of it.
    Ref<SceneObject> more = Scene::Copy(root->Get<Coffre>()->modele, root);
    EXPECT_TRUE(more->IsActiveInScene());
    EXPECT_EQ(more->name, "rouge");
    // The loaded templates themselves must stay out of the scene's search.
    EXPECT_FALSE(Scene::Find("[templates]"));
}

TEST_F(TemplatesTest, SettingMayBeNamedLikeWhatItSets) {
    // Each setting has the name of the very field it sets, so its path must lead to the field and
    // not back to the setting. The second also passes one value to two objects.
    Write("templates/lampe.template", "setting vitesse .vitesse\nsetting scale scale Ampoule.scale\nPorte\n- Ampoule");
    Ref<SceneObject> root = Make("- Lampe = lampe: vitesse 4, scale 3");
    ASSERT_EQ(errors, "");
    Ref<SceneObject> lampe = root->FindChild("Lampe");
    EXPECT_EQ(lampe->Get<Porte>()->vitesse, 4);
    EXPECT_EQ(lampe->LocalScale(), Vec3(3, 3, 3));
    EXPECT_EQ(lampe->FindChild("Ampoule")->LocalScale(), Vec3(3, 3, 3));
}

TEST_F(TemplatesTest, PlaceMayBeLeftOutFromTheRight) {
    // Coordinates that are not given are 0, and the colon right after -2.0 must not become part of
    // the number.
    Ref<SceneObject> root = Make("- X -2.0: scale 3\n- Y 1 2\n- Z 1 2 3");
    ASSERT_EQ(errors, "");
    EXPECT_EQ(root->FindChild("X")->LocalPosition(), Vec3(-2, 0, 0));
    EXPECT_EQ(root->FindChild("X")->LocalScale(), Vec3(3, 3, 3));
    EXPECT_EQ(root->FindChild("Y")->LocalPosition(), Vec3(1, 2, 0));
    EXPECT_EQ(root->FindChild("Z")->LocalPosition(), Vec3(1, 2, 3));
}

TEST_F(TemplatesTest, FaultsAreReportedWithTheirLineAndTheRestStands) {
    struct { const char *text, *error; } cases[] = {
        {"Port: vitesse 1", "essai.template:1: there is no component class 'Port'"},
        {"\nPorte: vitese 1", "essai.template:2: Porte has no field 'vitese'"},
        {"Porte:\n  vitesse vite", "essai.template:2: a number is expected here, not 'vite'"},
        {"Porte: etat Cassee", "essai.template:1: 'Cassee' is none of Fermee, Ouverte"},
        {"Porte:\n  voisines\n    Lampe\n- Lampe", "essai.template:3: 'Lampe' has no component that fits here"},
        {"Porte: cle Lampe\n- A: - Lampe\n- B: - Lampe", "essai.template:1: there are several objects 'Lampe'"},
        {"Porte: codes 1 2 3 4", "essai.template:1: 4 values are too many here"},
        {"Porte: niveaux Rien", "essai.template:1: there is nothing named 'Rien'"},
        {"Porte: quandOuverte Fermer", "essai.template:1: there is no method 'Fermer'"},
        {"Porte: quandOuverte Regler Cassee", "essai.template:1: 'Cassee' is none of"},
        {"- X\n- Y: Coffre", "essai.template:2: Coffre needs its field 'couvercle'"},
        {"Porte: paliers (gain 1)", "essai.template:1: Porte needs its field 'paliers'"},
        {"- X: titre 3", "essai.template:1: 'titre' is neither a value of objects nor a setting"},
        {"- X = rien", "essai.template:1: there is no template 'rien'"},
        {"- X = essai", "essai.template:1: 'essai' needs itself"},
    };
    for (const auto& c : cases) {
        errors.clear();
        int before = Notation::ErrorCount();
        Ref<SceneObject> root = Make(c.text);
        // The root must come into being in spite of the fault, and the counter below shows that
        // one mistake does not set off further reports.
        EXPECT_TRUE(root) << c.text;
        EXPECT_TRUE(errors.starts_with(c.error)) << c.text << "\n" << errors;
        EXPECT_EQ(Notation::ErrorCount(), before + 1) << c.text;
    }
    EXPECT_FALSE(Templates::Load("missing"));
    EXPECT_FALSE(Templates::Instantiate("missing"));
    // The file still holds the last case, whose root has no Coffre, so the typed call gives
    // nothing.
    EXPECT_FALSE(Templates::Instantiate<Coffre>("essai")) << "no such component";
}

TEST_F(TemplatesTest, CopiesFollowInnerReferencesAndKeepCurrentValues) {
    Ref<SceneObject> root = Make(R"(
- Dehors: Porte
- Salle: Porte: cle Dehors, voisines Fond, quandOuverte (Fond.Ouvrir) (Dehors.Ouvrir)
  - Fond: Porte
  - Caisse: Coffre: couvercle Fond
)");
    ASSERT_EQ(errors, "");
    Ref<Porte> salle = root->FindChild("Salle")->Get<Porte>(), dehors = root->FindChild("Dehors")->Get<Porte>();
    // Changed after loading, so a copy made from the template's text would show 2 instead of 7.
    salle->vitesse = 7;
    salle->quandOuverte.Add({[](int) { ADD_FAILURE() << "what code added stays with the original"; }});
    Ref<Porte> copy = Scene::Copy(salle, root);
    EXPECT_EQ(copy->vitesse, 7);
    // Dehors lies outside the copied object, so the copy refers to the same one; Fond lies inside
    // and is replaced by its own copy.
    EXPECT_EQ(Cle(*copy), dehors);
    EXPECT_EQ(copy->voisines[0]->Object().Parent(), &copy->Object());
    // Runs the two authored calls. The first reaches the copied Fond, the second the shared
    // Dehors, and the handler that was added in code would fail the test.
    copy->quandOuverte(1);
    EXPECT_EQ(copy->voisines[0]->ouvertures, 1);
    EXPECT_EQ(salle->voisines[0]->ouvertures, 0);
    EXPECT_EQ(dehors->ouvertures, 1);

    // The list names the component types to keep. Salle and Fond lose their Porte, while Caisse
    // keeps its Coffre, whose couvercle pointed to the one in Fond.
    Ref<SceneObject> bare = Scene::Copy(salle->Object(), {}, {&Coffre::type});
    EXPECT_FALSE(bare->Get<Porte>());
    Ref<Coffre> caisse = bare->FindChild("Caisse")->Get<Coffre>();
    ASSERT_TRUE(caisse);
    EXPECT_FALSE(caisse->couvercle) << "a reference to what was left out reads none";
}

TEST_F(TemplatesTest, CallsMethodsByName) {
    Ref<SceneObject> root = Make("Porte\n- Voisine: Porte");
    Ref<Porte> porte = root->Get<Porte>();
    EXPECT_TRUE(CallMethod(*root, "Dire", "oui"));
    EXPECT_EQ(porte->recu, "oui");
    Frame::Step();
    EXPECT_EQ(porte->recu, "oui!") << "a method that waits runs on";
    EXPECT_TRUE(CallMethod(*root, "Regler", "Ouverte"));
    EXPECT_EQ(porte->etat, Porte::Etat::Ouverte);
    // The float is turned into the int that Compter takes. An unknown method gives false, but a
    // value that does not fit throws.
    EXPECT_TRUE(CallMethod(*root, "Compter", 3.0f));
    EXPECT_EQ(porte->ouvertures, 3);
    EXPECT_FALSE(CallMethod(*root, "Partir"));
    EXPECT_THROW(CallMethod(*root, "Compter", "beaucoup"), Failure);
}

TEST_F(TemplatesTest, AnimationsWriteMembersByPath) {
    Ref<SceneObject> root = Make("Porte: vitesse 1\n- Bras\n  - Main: Porte: couleur red");
    Ref<Porte> main = root->FindChild("Bras/Main")->Get<Porte>();
    auto set = [&](std::string_view path, std::vector<float> numbers) {
        std::string why;
        Member member = Member::Find(*root, path, &why);
        EXPECT_EQ(why, "") << path;
        // Set receives a bare pointer and cannot check the length, so the count must match first.
        // A failed ASSERT leaves just this lambda.
        ASSERT_EQ(member.Numbers(), int(numbers.size())) << path;
        member.Set(numbers.data());
    };
    set("Bras/Main:Porte.couleur", {0, 1, 0, 1});
    set("Main.couleur.a", {0.5f});
    set(".vitesse", {4});
    set("Bras.position", {1, 2, 3});
    set("Bras.position.y", {9});
    set("Bras.active", {0});
    // The second path wrote alpha alone and kept the green of the first. It also found Main by its
    // bare name, without Bras or the component.
    EXPECT_EQ(main->couleur, (Color{0, 1, 0, 0.5f}));
    EXPECT_EQ(root->Get<Porte>()->vitesse, 4);
    EXPECT_EQ(root->FindChild("Bras")->LocalPosition(), Vec3(1, 9, 3));
    EXPECT_FALSE(root->FindChild("Bras")->IsActive());
    Member etat = Member::Find(*root, "Main.etat");
    EXPECT_EQ(etat.Numbers(), 0);
    // An enum has no numbers, so its value is read from notation first. What Read returns lives
    // until the end of this statement, so Set has to use it here.
    etat.Set(etat.Read(Notation::Read("Ouverte", "clip").entries[0].values[0]).get());
    EXPECT_EQ(main->etat, Porte::Etat::Ouverte);
    EXPECT_EQ(main->animee, 0);
    // Writing does not notify the component by itself. This tells it once, after colour, alpha and
    // etat were all written.
    Member::TellWritten();
    EXPECT_EQ(main->animee, 1) << "told once for all its fields";
    std::string why;
    EXPECT_FALSE(Member::Find(*root, "Main.rien", &why));
    EXPECT_EQ(why, "there is no value 'Main.rien'");
}

TEST_F(TemplatesTest, ReleasesWhatNobodyUsesAndReloadsAuthoredValues) {
    Write("data/Prix.asset", "Niveaux: actuel 4");
    Write("templates/ligne.template", "Porte: niveaux Prix, voisines .");
    Ref<SceneObject> root = Make("Coffre: modele =ligne, couvercle .");
    Ref<SceneObject> template_ = root->Get<Coffre>()->modele;
    // Differs from the 4 in the file, so later reads show whether the asset stayed loaded or was
    // read again.
    Assets::Load<Niveaux>("Prix")->actuel = 9;
    auto release = [] {
        Task<> task = Assets::ReleaseUnused();
        // The limit turns a task that never finishes into a failure instead of a hang.
        for (int i = 0; i < 10 && task.IsRunning(); ++i) Frame::Step();
        EXPECT_FALSE(task.IsRunning());
    };
    release();
    EXPECT_TRUE(template_) << "a living object refers to it";
    EXPECT_EQ(Assets::Load<Niveaux>("Prix")->actuel, 9);
    Scene::Destroy(root);
    Frame::Step();
    // The object is destroyed and a frame has passed; with the test's own reference gone too,
    // nothing uses the template, and the count can reach 0.
    template_ = nullptr;
    release();
    EXPECT_EQ(Assets::Count(), 0);
    EXPECT_EQ(Assets::Load<Niveaux>("Prix")->actuel, 4);

    // The file from Make is still on disk. The load must not finish within the call, but has to
    // within ten frames.
    Task<Ref<SceneObject>> load = Templates::LoadAsync("essai");
    EXPECT_TRUE(load.IsRunning());
    for (int i = 0; i < 10 && load.IsRunning(); ++i) Frame::Step();
    ASSERT_FALSE(load.IsRunning());
    EXPECT_TRUE(load.Result());
}
