/*
 * Simulates a pinball table in Box2D, keeps the throws that make good recordings and packs them
 * into bit streams for the game. Control starts in BakeThrows: a Table is parsed once from
 * templates, ThrowAll builds a fresh Throw, and so a fresh world, for each try, and WriteRuns
 * turns the chosen runs into bytes that Check decodes before they are written. Throw keeps
 * pointers into the Table, which must therefore stay unchanged while a ball flies. Element and
 * slot numbers follow the order of lines in the template, so moving a line there can change them.
 */
#include "tools/bake/Throws.h"

#include <box2d/box2d.h>

#include <fstream>
#include <random>
#include <regex>

#include "Scripts/PhysicsAnimation/BillesBin.h"
#include "tools/bake/Packing.h"

namespace {

constexpr float STEP = 0.02f;  // the game shows fifty frames a second
// Physics runs in finer steps than the recording: 0.02 / 4 = 0.005 seconds each.
constexpr int SUBSTEPS = 4;
constexpr float GRAVITY = -6, RADIUS = 0.18f;
// The two lengths count frames: 110 are 2.2 seconds, 700 are 14.
constexpr int RUNS_A_SLOT = 4, SHORTEST = 110, LONGEST = 700;

/// What stands on the table.
struct Thing {
    std::string kind;  // its class; none for a wall
    b2Vec2 at{0, 0}, middle{0, 0};
    float angle = 0;
    b2Vec2 size{0, 0};
    float radius = 0, bounce = 0.35f;
    bool sensor = false;
    std::vector<Thing> gate;  // what a lane closes for a while: one thing, or none
    b2Vec2 exit{0, 0}, shot{0, 0};  // where a hole lets the ball out, and its speed then
    int holds = 0;                  // for so many steps before

    bool Is(std::string_view other) const { return kind == other; }
};

// A word that is no number makes std::stof throw, which ends the bake.
std::vector<float> Numbers(const std::string& text) {
    std::vector<float> numbers;
    for (const std::string& word : Words(text)) numbers.push_back(std::stof(word));
    return numbers;
}

b2Vec2 Place(const std::string& text) {
    std::vector<float> numbers = Numbers(text);
    // Coordinates left out become 0 and surplus ones are dropped: "1.5" gives (1.5, 0), no text at
    // all gives (0, 0).
    numbers.resize(2);
    return {numbers[0], numbers[1]};
}

/// By how much a line of a template turns its object.
float Turned(const std::string& line) {
    static const std::regex turned(R"(angle (-?[\d.]+))");
    std::smatch found;
    return std::regex_search(line, found, turned) ? std::stof(found[1]) * b2_pi / 180 : 0;
}

// The unit vector that points up once turned by the angle, in radians: 0 gives (0, 1), a quarter
// turn gives (-1, 0).
b2Vec2 Up(float angle) { return {-std::sin(angle), std::cos(angle)}; }

/// The shape that a line of a template gives its object, if any.
bool ReadShape(const std::string& line, Thing& thing) {
    static const std::regex shape(R"((Circle|Box)Collider: (?:radius|size) ([-\d. ]+)(.*))"), bounciness(R"(bounciness ([\d.]+))");
    std::smatch found;
    if (!std::regex_search(line, found, shape)) return false;
    const std::vector<float> numbers = Numbers(found[2]);
    if (found[1] == "Circle") thing.radius = numbers.at(0);
    else thing.size = {numbers.at(0), numbers.at(1)};
    const std::string rest = found[3];
    thing.sensor = rest.find("sensor") != std::string::npos;
    if (std::regex_search(rest, found, bounciness)) thing.bounce = std::stof(found[1]);
    return true;
}

// The parsed template. The place of a thing in its vector is its number, for elements also in the
// recorded frames.
struct Table {
    std::vector<Thing> walls, elements, holes;
    float bumperSpeed = 0;

    Table(Batch& batch, const std::string& name) {
        static const std::regex object(R"(^  - \w+(?: = (\S+?))?((?: -?[\d.]+)*)(?::.*)?$)");
        std::vector<Thing>* group = nullptr;
        for (const Line& line : Lines(batch.Text("assets/templates/Flipper/" + name + ".template"))) {
            // Any line that starts a group switches it; under a group of another name the pointer
            // is null and the objects are skipped.
            if (line.text.starts_with("- ")) group = Group(line.text);
            std::smatch found;
            if (!group || !std::regex_match(line.text, found, object)) continue;
            Thing& thing = group->emplace_back();
            // The place must be known before ReadBlock, which adds it to the exit of a hole and
            // copies it to the gate.
            thing.at = Place(found[2]);
            bool shaped = ReadShape(line.text, thing);
            if (found[1].matched) shaped |= ReadBlock(batch, found[1], thing);
            if (!shaped) throw std::runtime_error("line " + std::to_string(line.number) + ": it has no shape");
            // Set last, because ReadBlock may replace the whole thing and with it an angle set
            // earlier.
            thing.angle = Turned(line.text);
        }
        const std::string speed = batch.Text("assets/data/FlipperRessort.asset");
        // 15 is the length of "repulsiveForce " with its space, so the number starts right behind
        // it.
        bumperSpeed = std::stof(speed.substr(speed.find("repulsiveForce ") + 15));
    }

private:
    std::vector<Thing>* Group(const std::string& line) {
        if (line.starts_with("- Murs")) return &walls;
        if (line.starts_with("- Elements")) return &elements;
        return line.starts_with("- Trous") ? &holes : nullptr;
    }

    /// Its class is the first one; its shape is the first one too, also when that stands on a child.
    static bool ReadBlock(Batch& batch, const std::string& name, Thing& thing) {
        static const std::regex child(R"(^- (\w+)((?: -?[\d.]+)*):.*$)"), other(R"(^= (\S+?):?(?: .*)?$)"), force(R"(forcePropulsion ([\d.]+))"),
            wait(R"(hasAttenteSortie, tpsAttenteSortie ([\d.]+))");
        bool shaped = false;
        float speed = 0, held = 0;
        for (const Line& line : Lines(batch.Text("assets/templates/" + name + ".template"))) {
            std::smatch found;
            // A template made from another one hands over to it at this line. The class found so
            // far stays, since it is only set while empty.
            if (std::regex_match(line.text, found, other)) return ReadBlock(batch, found[1], thing);
            if (thing.kind.empty() && !line.text.starts_with("setting")) thing.kind = line.text.substr(0, line.text.find(':'));
            // A force that acts for one step on a mass of 1 adds force times STEP to the speed:
            // 300 gives 6. Force and wait must stand above the Sortie line that uses them.
            if (std::regex_search(line.text, found, force)) speed = std::stof(found[1]) * STEP;
            if (std::regex_search(line.text, found, wait)) held = std::stof(found[1]);
            // This match has to be the last one into FOUND, as the name and place of the child are
            // read from it below.
            const bool below = std::regex_match(line.text, found, child);
            if (below && found[1] == "Sortie") {
                thing.exit = thing.at + Place(found[2]);
                thing.shot = speed * Up(Turned(line.text));
                thing.holds = int(held / STEP);
            }
            Thing shape;
            if (!ReadShape(line.text, shape)) continue;
            if (below) shape.middle = Place(found[2]);
            if (below && found[1] == "Mur") {
                shape.at = thing.at;
                thing.gate.push_back(shape);
            } else if (!std::exchange(shaped, true)) {
                shape.kind = thing.kind;
                shape.at = thing.at;
                // Replaces everything but class and place, so the thing's own shape has to stand
                // above its Sortie and Mur lines. Later shapes are ignored.
                thing = shape;
            }
        }
        return shaped;
    }
};

struct Frame {
    b2Vec2 ball;
    float angle;  // degrees
    // Number of the element hit in this frame, -1 for none.
    int element = -1;
};

struct Run {
    std::vector<Frame> frames;
    // The slot stays -1 until the ball reaches one; ThrowAll drops runs that never do.
    int slot = -1, bounces = 0, gates = 0;
};

/// One throw. What elements do to the ball is what they do in the game.
class Throw {
public:
    // States has one entry for each element, then one for each hole, in the numbering that the
    // fixtures carry. A gate starts as a sensor, so the ball passes through until Answer makes it
    // solid.
    Throw(const Table& table, b2Vec2 speed) : table(table), states(table.elements.size() + table.holes.size()) {
        for (const Thing& wall : table.walls) Add(wall, -1);
        for (size_t i = 0; i < table.elements.size(); ++i) {
            Add(table.elements[i], int(i));
            for (const Thing& gate : table.elements[i].gate) (states[i].gate = Add(gate, -1))->SetSensor(true);
        }
        for (size_t i = 0; i < table.holes.size(); ++i) Add(table.holes[i], int(table.elements.size() + i));
        constexpr float HAND_X = 0.85f, HAND_Y = 3.25f;
        b2BodyDef thrown;
        thrown.type = b2_dynamicBody;
        thrown.bullet = true;
        // The ball starts on the side it flies towards: a throw to the left begins at x = -0.85.
        thrown.position = {speed.x < 0 ? -HAND_X : HAND_X, HAND_Y};
        thrown.linearVelocity = speed;
        thrown.angularDamping = 0.5f;
        ball = world.CreateBody(&thrown);
        b2CircleShape circle;
        circle.m_radius = RADIUS;
        b2FixtureDef fixture;
        fixture.shape = &circle;
        fixture.density = 1;
        fixture.friction = 0.2f;
        ball->CreateFixture(&fixture);
    }

    Run Play() {
        constexpr int AFTER_SLOT = 8;  // it sinks into the cup,
        constexpr float DEPTH = 0.15f;   // but not through it
        Run run;
        float lowest = -INFINITY;
        // LAST is moved once a slot is reached. If that happens in frame 150, at most 8 more
        // follow and the run has 158, even where this passes LONGEST.
        for (int last = LONGEST; int(run.frames.size()) < last;) {
            // Looked up before the frame is stored, so the frame in which a hole takes the ball
            // already shows it at the exit.
            const int hit = Hit();
            run.frames.push_back({ball->GetPosition(), ball->GetAngle() * 180 / b2_pi, run.slot < 0 ? hit : -1});
            if (hit >= 0 && run.slot < 0) {
                const Thing& thing = table.elements[size_t(hit)];
                run.bounces += thing.Is("Bouncer") || thing.Is("EtoileFlipper");
                run.gates += thing.Is("MurFlipper");
                if (thing.Is("MultiplicateurGainPinBall")) {
                    // Slots are numbered among themselves: with two of them ahead of the element
                    // that was hit, this is slot 2.
                    run.slot = int(std::count_if(table.elements.begin(), table.elements.begin() + hit, [](const Thing& t) { return t.Is("MultiplicateurGainPinBall"); }));
                    last = int(run.frames.size()) + AFTER_SLOT;
                    lowest = thing.at.y - DEPTH;
                }
            }
            // While a hole keeps the ball the world stands still, yet frames are still recorded
            // and the rests in Hit still run down.
            if (Held()) continue;
            Push();
            for (int i = 0; i < SUBSTEPS; ++i) world.Step(STEP / SUBSTEPS, 8, 4);
            if (ball->GetPosition().y < lowest) break;
        }
        return run;
    }

private:
    struct State {
        // TOUCHED is whether the ball was in contact at the last look. OPEN flips at each answer
        // of a plant; for a gate it marks that its one closing is used up.
        bool touched = false, open = false;
        float rest = 0;  // seconds in which it does not answer
        b2Fixture* gate = nullptr;
    };

    b2Fixture* Add(const Thing& thing, int number) {
        b2BodyDef still;
        still.position = thing.at;
        still.angle = thing.angle;
        b2CircleShape circle;
        circle.m_radius = thing.radius;
        circle.m_p = thing.middle;
        b2PolygonShape box;
        b2FixtureDef fixture;
        if (thing.radius > 0) {
            fixture.shape = &circle;
        } else {
            // SetAsBox wants half sizes. The middle is relative to the body, so it turns with the
            // thing's angle.
            box.SetAsBox(thing.size.x / 2, thing.size.y / 2, thing.middle, 0);
            fixture.shape = &box;
        }
        fixture.isSensor = thing.sensor;
        fixture.restitution = thing.bounce;
        // Shifted by one so that 0, the value of walls, gates and the ball itself, means no
        // number.
        fixture.userData.pointer = uintptr_t(number + 1);
        return world.CreateBody(&still)->CreateFixture(&fixture);
    }

    /// The first element that the ball has just met and that answers.
    int Hit() {
        std::vector<bool> touching(states.size());
        for (b2ContactEdge* edge = ball->GetContactList(); edge; edge = edge->next) {
            b2Fixture *a = edge->contact->GetFixtureA(), *b = edge->contact->GetFixtureB();
            const size_t number = (a->GetBody() == ball ? b : a)->GetUserData().pointer;
            if (number > 0 && edge->contact->IsTouching()) touching[number - 1] = true;
        }
        int hit = -1;
        for (size_t i = 0; i < states.size(); ++i) {
            State& state = states[i];
            // The closing time ends within this step, so the gate turns back into a sensor and
            // lets the ball through.
            if (state.gate && state.rest > 0 && state.rest <= STEP) state.gate->SetSensor(true);
            state.rest -= STEP;
            // Contact is noted even if the element is resting or another one answers first. A ball
            // that stays on it does not count as new later; it has to leave and come back.
            const bool begins = !std::exchange(state.touched, touching[i]) && touching[i];
            if (i >= table.elements.size()) {
                // Holes act whether or not an element was hit. They come after all elements, so
                // Swallow can cancel a push that Answer has just set up.
                if (begins) Swallow(table.holes[i - table.elements.size()]);
            } else if (hit < 0 && begins && state.rest <= 0 && !(state.gate && state.open)) {
                Answer(hit = int(i));
            }
        }
        return hit;
    }

    void Swallow(const Thing& hole) {
        ball->SetTransform(hole.exit, ball->GetAngle());
        ball->SetLinearVelocity(hole.shot);
        // Drops a pending push, which would otherwise go off at the exit.
        wait = 0;
        holder = &hole;
        held = hole.holds;
    }

    /// True while a hole keeps the ball.
    bool Held() {
        if (held == 0) return false;
        // The speed is given again as the hold ends. With 3 steps to hold, three passes of Play
        // skip the physics and the fourth moves the ball.
        if (--held == 0) ball->SetLinearVelocity(holder->shot);
        return true;
    }

    // Only sets timers and states; Push acts on them in the same and the following steps. An
    // element without a branch here, such as EtoileFlipper, has just the bounce of its fixture.
    void Answer(int number) {
        constexpr float PLANT_RESTS = 0.5f, SPRING_RESTS = 1.15f, GATE_CLOSED = 5;
        constexpr int BOUNCE_OVER = 2, SPRING_DOWN = 8;
        const Thing& thing = table.elements[size_t(number)];
        State& state = states[size_t(number)];
        if (thing.Is("PlanteFlipper")) {
            state.rest = PLANT_RESTS;
            state.open = !state.open;
        }
        // OPEN has already been flipped, so a plant lets the first touch go by and pushes at the
        // second, the fourth and so on.
        if (thing.Is("Bouncer") || (thing.Is("PlanteFlipper") && !state.open)) wait = BOUNCE_OVER, spring = nullptr;
        if (thing.Is("MurFlipper")) {
            state.rest = GATE_CLOSED;
            state.open = true;  // once a run
            // Solid from now on, for 5 seconds or 250 steps. The element needs a Mur child in its
            // template, which supplies this gate.
            state.gate->SetSensor(false);
        }
        if (thing.Is("BatteurController")) wait = BOUNCE_OVER, spring = &thing;
        if (thing.Is("Poussoir")) {
            state.rest = SPRING_RESTS;
            wait = SPRING_DOWN;
            spring = &thing;
        }
    }

    /// Bumpers send the ball on the way it flies; springs, which hold it for a moment, and bats throw it along their own axis.
    void Push() {
        if (wait == 0) return;
        if (spring && spring->Is("Poussoir")) ball->SetLinearVelocity({0, 0});
        // With a wait of 2, the first call returns and the physics bounces the ball for one step;
        // the second call then finds its new direction. A Poussoir's 8 stop the ball at each call
        // and throw it at the eighth.
        if (--wait > 0) return;
        constexpr float SPRING_SPEED = 6;
        b2Vec2 way = spring ? Up(spring->angle) : ball->GetLinearVelocity();
        way.Normalize();
        ball->SetLinearVelocity((spring ? SPRING_SPEED : table.bumperSpeed) * way);
    }

    const Table& table;
    b2World world{{0, GRAVITY}};
    b2Body* ball;
    std::vector<State> states;
    int wait = 0;
    const Thing *spring = nullptr, *holder = nullptr;
    int held = 0;  // steps for which HOLDER still does
};

// Fills the result slot by slot, whatever order the balls arrive in, and throws if some slot is
// still short after all tries.
std::vector<Run> ThrowAll(const Table& table, bool right) {
    constexpr int TRIES = 20'000;
    const auto slots = size_t(std::count_if(table.elements.begin(), table.elements.end(), [](const Thing& t) { return t.Is("MultiplicateurGainPinBall"); }));
    std::vector<Run> runs(slots * RUNS_A_SLOT);
    std::vector<int> found(slots);
    std::mt19937 draw(right ? 1 : 2);
    // Taken straight from the generator, whose sequence the standard fixes, while the standard
    // distributions may differ between libraries. A draw of 5000 between 1.5 and 5 gives 3.25; the
    // upper end is never reached.
    auto between = [&](float low, float high) { return low + (high - low) * float(draw() % 10'000) / 10'000; };
    size_t kept = 0;
    for (int i = 0; i < TRIES && kept < runs.size(); ++i) {
        // Two declarations in a row keep the order of the draws fixed; as arguments of one call
        // they could be evaluated either way round.
        const float side = between(1.5f, 5), up = between(-0.5f, 2);
        Run run = Throw(table, {right ? side : -side, up}).Play();
        if (run.slot < 0 || run.bounces < 2 || run.frames.size() < SHORTEST || found[size_t(run.slot)] == RUNS_A_SLOT) continue;
        // The second run found for slot 2 goes to 2 * 4 + 1 = 9.
        runs[size_t(run.slot * RUNS_A_SLOT + found[size_t(run.slot)]++)] = std::move(run);
        ++kept;
    }
    if (kept < runs.size()) throw std::runtime_error("balls hardly ever reach one of the slots");
    return runs;
}

// The file, as TrajetsBillesBin reads it

void WriteRun(Bits& bits, const Run& run) {
    enum Kind { Stays = 1, Steps = 3, Jumps = 5 };  // one more when an element is hit
    Range x, y, angle;
    for (const Frame& frame : run.frames) x.Include(frame.ball.x), y.Include(frame.ball.y), angle.Include(frame.angle);
    bits.Put(unsigned(run.slot), 3).Put(unsigned(std::min(run.bounces, 63)), 6).Put(unsigned(std::min(run.gates, 7)), 3);
    x.Put(bits), y.Put(bits);
    bits.Put(0.f);
    angle.Put(bits);
    bits.Put(run.frames.size(), 12);
    int beforeX = -1, beforeY = -1;
    for (const Frame& frame : run.frames) {
        const int px = x.Packed(frame.ball.x, RecordingDataBille::MaxValX), py = y.Packed(frame.ball.y, RecordingDataBille::MaxValY);
        const int dx = px - beforeX, dy = py - beforeY;
        // The first frame has nothing to differ from and gives its full place, as does a move too
        // wide for PutStep. A short move that hits element 9 is written as 3 + 1 = 4, then 9, then
        // the step.
        const Kind kind = beforeX < 0 || StepWidth(dx, dy) > 5 ? Jumps : dx || dy ? Steps : Stays;
        bits.Put(unsigned(kind + (frame.element >= 0)), 3);
        if (frame.element >= 0) bits.Put(unsigned(frame.element), 5);
        if (kind == Jumps) bits.Put(unsigned(px), 8).Put(unsigned(py), 8);
        if (kind == Steps) PutStep(bits, dx, dy);
        beforeX = px, beforeY = py;
    }
    int before = -1;
    for (const Frame& frame : run.frames) {
        const int turn = angle.Packed(frame.angle, RecordingDataBille::MaxValR);
        // One bit tells whether the angle changed, and its 7 bits follow only then. BEFORE starts
        // at -1 so that the first frame brings its angle.
        bits.Put(turn != before, 1);
        if (turn != before) bits.Put(unsigned(turn), 7);
        before = turn;
    }
}

std::string WriteRuns(const std::vector<Run>& runs) {
    Bits records, file;
    file.Put(1, 1).Put(runs.size(), 15);
    // The head takes 1 + 15 bits, or 2 bytes, and each entry 32 + 8 bits, or 5 bytes. With 12 runs
    // the records begin at byte 62.
    const size_t start = 2 + 5 * runs.size();
    for (const Run& run : runs) {
        // Records follow each other without padding, so an entry needs a byte and a bit. After 100
        // bits of records the next one starts at byte 62 + 12 = 74, bit 4. This must be noted
        // before WriteRun adds to the count.
        file.Put(start + records.count / 8, 32).Put(records.count % 8, 8);
        WriteRun(records, run);
    }
    return file.bytes + records.bytes;
}

/// The game's own reader must find what was recorded.
void Check(const std::vector<Run>& runs, const std::string& bytes) {
    const DataFile file{bytes};
    for (size_t i = 0; i < runs.size(); ++i) {
        const std::optional<RecordingDataBille> read = TrajetsBillesBin::ReadFromFile(&file, int(i));
        // The lengths are compared first, so that the loop below never reads past the frames that
        // came back.
        bool good = read && read->FinalPos == runs[i].slot && read->RecordedAnimation.size() == runs[i].frames.size();
        for (size_t f = 0; good && f < runs[i].frames.size(); ++f) {
            const Frame& frame = runs[i].frames[f];
            const RecordedFrame& shown = read->RecordedAnimation[f];
            // Packing rounds places, hence the tolerance; element numbers must match exactly, -1
            // included. Angles, bounces and gates are not compared.
            good = shown.ActivableID == frame.element && (shown.Position - Vec2{frame.ball.x, frame.ball.y}).Length() < 0.05f;
        }
        if (!good) throw std::runtime_error("throw " + std::to_string(i) + " does not read back as it was recorded");
    }
}

}  // namespace

void BakeThrows(Batch& batch, const std::string& name) {
    batch.Use("tools/bake/Throws.cpp");
    const Table table(batch, name);
    for (bool right : {false, true}) {
        const std::vector<Run> runs = ThrowAll(table, right);
        const std::string bytes = WriteRuns(runs);
        // Throws on a mismatch, before the file of this side is opened.
        Check(runs, bytes);
        std::ofstream(batch.Write("courses/" + name + (right ? "_droite" : "_gauche") + ".bytes"), std::ios::binary) << bytes;
    }
}
