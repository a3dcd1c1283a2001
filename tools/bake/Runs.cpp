/*
 * Simulates balls that drop into a hinged scoop with Box2D, and packs the recorded frames into a
 * bit file for the game. A text recipe gives the shapes and angles, and one Scene lives through
 * every filling and then the emptying, so each run starts from the bodies and the angle the last
 * one left. All runs are recorded before any is packed, because they share one set of ranges. The
 * packed bytes are read back with the game's reader before they are written to disk.
 */
#include "tools/bake/Runs.h"

#include <box2d/box2d.h>

#include <fstream>

#include "Scripts/PhysicsAnimation/BillesBin.h"
#include "tools/bake/Packing.h"

namespace {

constexpr float STEP = 0.01f;  // the game shows a hundred frames a second
// Physics runs at 0.005 s, two steps to each recorded frame.
constexpr int SUBSTEPS = 2;
constexpr float GRAVITY = -45, RADIUS = 0.5f;
// Both count frames, so 0.8 s and 6 s. A filling that reaches its limit simply ends there; an
// emptying throws.
constexpr int LONGEST_FILL = 80, LONGEST_EMPTYING = 600;

// The course as its text file tells it. Each `mur` line adds a wall, while any other word given
// twice keeps its last value.
struct Recipe {
    int places = 0;
    std::vector<b2Vec2> scoop, in;
    b2Vec2 out{0, 0};
    std::vector<std::vector<b2Vec2>> walls;
    std::vector<float> angles;

    Recipe(Batch& batch, const std::string& name) {
        for (const Line& line : Lines(batch.Text("assets/courses/" + name + ".txt"))) {
            std::vector<std::string> words = Words(line.text);
            std::vector<float> numbers;
            for (size_t i = 1; i < words.size(); ++i) numbers.push_back(std::stof(words[i]));
            std::vector<b2Vec2> points;
            // Numbers pair up as x and y; an odd one at the end is dropped.
            for (size_t i = 0; i + 1 < numbers.size(); i += 2) points.emplace_back(numbers[i], numbers[i + 1]);
            if (words[0] == "places") places = int(numbers.at(0));
            else if (words[0] == "pelle") scoop = points;
            else if (words[0] == "penche") angles = numbers;
            else if (words[0] == "mur") walls.push_back(points);
            else if (words[0] == "entree") in = points;
            else if (words[0] == "sortie") out = points.at(0);
            else throw std::runtime_error("line " + std::to_string(line.number) + ": no word '" + words[0] + "'");
        }
        // A run stores its number of balls in 8 bits, hence at most 255 places.
        if (places < 1 || places > 255 || scoop.size() < 2 || angles.size() != 3 || in.size() != 2)
            throw std::runtime_error("a recipe needs places, pelle, penche, entree and sortie");
    }
};

// Balls stand in the order they came, so an index means the same ball in every frame and every
// run.
struct Frame {
    std::vector<b2Vec2> balls;
    float angle;  // of the scoop, in degrees
};

// `ends` stays empty for a filling, and WriteRun takes that as the sign to leave the exit times
// out.
struct Run {
    std::vector<Frame> frames;
    std::vector<int> ends;  // when each ball had left
};

class Scene {
public:
    explicit Scene(const Recipe& recipe) : recipe(recipe), angle(recipe.angles[0]) {
        b2BodyDef still;
        for (const auto& wall : recipe.walls) Line(*world.CreateBody(&still), wall);
        // Kinematic: the scoop pushes the balls, but their weight never moves it. Its angle comes
        // from Advance alone.
        b2BodyDef hinged;
        hinged.type = b2_kinematicBody;
        hinged.angle = angle * b2_pi / 180;
        scoop = world.CreateBody(&hinged);
        Line(*scoop, recipe.scoop);
    }

    /// One more ball comes; the scoop sinks once it has landed.
    Run Fill() {
        b2BodyDef ball;
        ball.type = b2_dynamicBody;
        ball.position = recipe.in[0];
        ball.linearVelocity = recipe.in[1];
        ball.angularDamping = 4;
        b2CircleShape circle;
        circle.m_radius = RADIUS;
        b2FixtureDef fixture;
        fixture.shape = &circle;
        fixture.density = 1;
        fixture.friction = 0.15f;
        fixture.restitution = 0.12f;
        b2Body* last = balls.emplace_back(world.CreateBody(&ball));
        last->CreateFixture(&fixture);

        // The scoop sinks by an equal part for each ball. With 12 places and angles 0 and 14, the
        // third ball gives 3 / 12 = 0.25 and so 3.5 degrees.
        const float full = float(balls.size()) / float(recipe.places);
        const float lower = recipe.angles[0] + (recipe.angles[1] - recipe.angles[0]) * full;
        Run run;
        bool landed = false;
        // Five calm frames in a row end the run; one restless frame starts the count again.
        for (int calm = 0; int(run.frames.size()) < LONGEST_FILL && calm < 5;) {
            Note(run);
            // Box2D also lists contacts whose bounding boxes merely overlap, so IsTouching
            // decides. Once landed, a ball that bounces up still counts as landed.
            for (b2ContactEdge* edge = last->GetContactList(); edge; edge = edge->next) landed |= edge->contact->IsTouching();
            // Before landing, the target is the present angle and the speed is 0, so the scoop
            // holds still.
            Advance(landed ? lower : angle, 18);
            bool still = landed && std::abs(speed) < 1;
            for (b2Body* body : balls) still &= body->GetLinearVelocity().Length() < 0.3f;
            calm = still ? calm + 1 : 0;
        }
        // The loop notes a frame before it advances, so the last step needs a frame of its own.
        // The next run opens with these same positions, which Check relies on.
        Note(run);
        // Until the next ball comes, all stand still.
        speed = 0;
        for (b2Body* body : balls) {
            body->SetLinearVelocity({0, 0});
            body->SetAngularVelocity(0);
        }
        return run;
    }

    /// The scoop tips over. At the exit one ball after another leaves the others.
    Run Empty() {
        // A ball this near to the exit is taken out of the physics and led there by hand, at 9
        // units a second or faster, which is at least 0.09 a frame.
        constexpr float NEAR = 1.1f, SLOWEST = 9;
        Run run;
        run.ends.assign(balls.size(), -1);
        b2Body* leaving = nullptr;
        float pace = 0;
        for (size_t left = 0; left < balls.size();) {
            if (run.frames.size() >= LONGEST_EMPTYING) throw std::runtime_error("balls stay behind when the scoop tips over");
            Note(run);
            Advance(recipe.angles[2], 4.5f);
            auto distance = [&](const b2Body* ball) { return (recipe.out - ball->GetPosition()).Length(); };
            // One ball leaves at a time while the rest go on falling. Disabled balls are passed
            // over, so one that has left is not picked twice, yet it stays in `balls` and in each
            // frame.
            for (b2Body* ball : balls)
                if (!leaving && ball->IsEnabled() && distance(ball) < NEAR) {
                    leaving = ball;
                    pace = std::max(ball->GetLinearVelocity().Length(), SLOWEST) * STEP;
                    ball->SetEnabled(false);
                }
            if (!leaving) continue;
            // With 0.2 to go and a pace of 0.09 the ball covers 0.45 of the way. Once the rest is
            // no longer than the pace, the share is 1: it lands exactly on the exit, and a length
            // of 0 is never divided by.
            const float length = distance(leaving), share = length > pace ? pace / length : 1;
            leaving->SetTransform(leaving->GetPosition() + share * (recipe.out - leaving->GetPosition()), 0);
            if (share < 1) continue;
            // The present frame was noted before the move, so this is the index of the next one,
            // the first that shows the ball at the exit.
            run.ends[size_t(std::find(balls.begin(), balls.end(), leaving) - balls.begin())] = int(run.frames.size());
            leaving = nullptr;
            ++left;
        }
        Note(run);
        return run;
    }

private:
    static void Line(b2Body& body, const std::vector<b2Vec2>& points) {
        for (size_t i = 0; i + 1 < points.size(); ++i) {
            b2EdgeShape edge;
            edge.SetTwoSided(points[i], points[i + 1]);
            body.CreateFixture(&edge, 0)->SetFriction(0.15f);
        }
    }

    /// The scoop swings towards an angle like a weight on a spring.
    void Advance(float to, float stiffness) {
        // A damped spring, speed first and then angle. At stiffness 18 and 3.5 degrees off, the
        // pull is 3.5 * 324 = 1134, so the first part step gives a speed of 5.67 degrees a second.
        constexpr float PART = STEP / SUBSTEPS;
        for (int i = 0; i < SUBSTEPS; ++i) {
            speed += ((to - angle) * stiffness * stiffness - 1.5f * stiffness * speed) * PART;
            angle += speed * PART;
            // The speed lets contacts feel a moving scoop; setting the transform after the step
            // puts the body exactly on `angle`, so that rounding in the world cannot build up.
            scoop->SetAngularVelocity(speed * b2_pi / 180);
            world.Step(PART, 12, 8);
            scoop->SetTransform({0, 0}, angle * b2_pi / 180);
        }
    }

    void Note(Run& run) const {
        Frame& frame = run.frames.emplace_back();
        frame.angle = angle;
        for (const b2Body* ball : balls) frame.balls.push_back(ball->GetPosition());
    }

    // Only a reference: the recipe must outlive the scene.
    const Recipe& recipe;
    b2World world{{0, GRAVITY}};
    b2Body* scoop;
    std::vector<b2Body*> balls;
    float angle, speed = 0;  // degrees
};

// The file, as BillesAccuBinIndex reads it

/// One range for all runs of a set, so that a place is the same number in each of them.
struct Ranges {
    Range x, y, angle;

    explicit Ranges(const std::vector<Run>& runs) {
        for (const Run& run : runs)
            for (const Frame& frame : run.frames) {
                angle.Include(frame.angle);
                for (b2Vec2 ball : frame.balls) x.Include(ball.x), y.Include(ball.y);
            }
    }
};

void WriteTrack(Bits& bits, const Run& run, size_t ball, const Ranges& ranges) {
    using Record = RecordMultipleBillesUniqueRotation;
    int beforeX = -1, beforeY = -1;
    for (const Frame& frame : run.frames) {
        const int x = ranges.x.Packed(frame.balls[ball].x, RecordingDataBille::MaxValX);
        const int y = ranges.y.Packed(frame.balls[ball].y, RecordingDataBille::MaxValY);
        // Steps are differences of packed places, not of the real ones, so rounding does not add
        // up along the track. The first frame has nothing before it and is written as a whole
        // point of 18 bits; a ball at rest costs 2.
        const int dx = x - beforeX, dy = y - beforeY, width = StepWidth(dx, dy);
        if (beforeX < 0 || width > 5) {
            bits.Put(Record::Point, 2);
            bits.Put(unsigned(x), 8);
            bits.Put(unsigned(y), 8);
        } else if (width == 0) {
            bits.Put(Record::Repos, 2);
        } else {
            bits.Put(Record::Pas, 2);
            PutStep(bits, dx, dy);
        }
        beforeX = x, beforeY = y;
    }
}

void WriteRun(Bits& bits, const Run& run, const Ranges& ranges) {
    bits.Put(1, 3);
    for (const Range& range : {ranges.x, ranges.y, ranges.angle}) range.Put(bits);
    bits.Put(0.f);
    const size_t balls = run.frames[0].balls.size();
    // 12 bits hold up to 4095 frames; the longest emptying makes 601 with its closing frame.
    bits.Put(run.frames.size(), 12);
    bits.Put(balls, 8);
    for (size_t k = 0; k < balls; ++k) WriteTrack(bits, run, k, ranges);
    int before = -1;
    for (const Frame& frame : run.frames) {
        const int angle = ranges.angle.Packed(frame.angle, RecordingDataBille::MaxValR);
        // An unchanged angle costs one bit, a new one eight.
        bits.Put(angle != before, 1);
        if (angle != before) bits.Put(unsigned(angle), 7);
        before = angle;
    }
    bits.Put(!run.ends.empty(), 1);
    for (int end : run.ends) bits.Put(unsigned(end), 12);
}

std::string WriteSet(const std::vector<Run>& runs) {
    const Ranges ranges(runs);
    Bits records, file;
    file.Put(1, 8);
    file.Put(runs.size(), 16);
    // The head takes 3 bytes and 5 for each run, so with 13 runs the records begin at byte 68.
    const size_t start = 3 + 5 * runs.size();
    for (const Run& run : runs) {
        // Records follow each other without padding, so each needs a byte and a bit: one that
        // starts at bit 1003 is found 125 bytes after `start`, at bit 3.
        file.Put(start + records.count / 8, 32);
        file.Put(records.count % 8, 8);
        WriteRun(records, run, ranges);
    }
    return file.bytes + records.bytes;
}

/// The game's own reader must find what was recorded, and each run must begin where the one before it ended.
void Check(const std::vector<Run>& runs, const std::string& bytes) {
    const DataFile file{bytes};
    std::vector<Vec2> before;
    for (size_t i = 0; i < runs.size(); ++i) {
        std::optional<RecordingMultiple> read = BillesAccuBinIndex::ReadFromFile(file, 0, int(i));
        bool good = read && read->RecordingDatas.size() == runs[i].frames.size() && (!read->FrameVidageComplete || *read->FrameVidageComplete == runs[i].ends);
        for (size_t f = 0; good && f < runs[i].frames.size(); ++f)
            for (size_t k = 0; k < runs[i].frames[f].balls.size(); ++k) {
                const b2Vec2 ball = runs[i].frames[f].balls[k];
                good &= (read->RecordingDatas[f].BillesPos.at(k) - Vec2{ball.x, ball.y}).Length() < 0.05f;
            }
        // Exact equality works here, as shared ranges turn equal places into equal numbers.
        // `before` is empty for the first run, and a later run may have one ball more, which is
        // not compared.
        good = good && std::equal(before.begin(), before.end(), read->RecordingDatas[0].BillesPos.begin());
        if (!good) throw std::runtime_error("run " + std::to_string(i) + " does not read back as it was recorded");
        before = read->RecordingDatas.back().BillesPos;
    }
}

}  // namespace

void BakeRuns(Batch& batch, const std::string& name) {
    batch.Use("tools/bake/Runs.cpp");
    const Recipe recipe(batch, name);
    Scene scene(recipe);
    std::vector<Run> runs;
    // 12 places give 13 runs: number i ends with i + 1 balls, and the last is the emptying.
    for (int i = 0; i < recipe.places; ++i) runs.push_back(scene.Fill());
    runs.push_back(scene.Empty());
    const std::string bytes = WriteSet(runs);
    Check(runs, bytes);
    std::ofstream(batch.Write("courses/" + name + ".bytes"), std::ios::binary) << bytes;
}
