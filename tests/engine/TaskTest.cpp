/*
 * Checks the coroutine tasks, the waits they stand in, and the actions and events that call back
 * into objects. Actor is a tracked object whose methods are coroutines that leave letters in a
 * string, so that a test sees how far each one got. StepFrame advances time and resumes what is
 * due; nothing else moves the waits on, except a cancellation or a destruction, which act at once.
 * Destroyed actors stay in Limbo until a sweep, and a Hold keeps them longer, so a test can still
 * read their letters.
 */
#include <gtest/gtest.h>

#include "engine/core/Action.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/Time.h"
#include "engine/core/Wait.h"
#include "engine/data/Event.h"

namespace {

// Resumes the waits before it sweeps, so objects destroyed by a resumed task can go in the same
// frame. Failures are told last, once those who await a failed task had their turn to take them.
void StepFrame(float seconds = 1 / 60.f) {
    Time::BeginFrame(seconds);
    while (Time::BeginFixedStep()) Waits::ResumeFixedStep();
    Time::EndFixedSteps();
    Waits::ResumeDue();
    Limbo::Sweep();
    Tasks::TellFailures();
}

struct Actor : Tracked {
    std::string steps;

    Task<> Walk() {
        steps += "a";
        co_await NextFrame();
        steps += "b";
        co_await Seconds(0.1);
        steps += "c";
    }
    Task<> Follow(Actor* other) {
        co_await other->Walk();
        steps += "f";
    }
    // Does the same as Follow but through All, so that the cancellation of a combined wait is
    // covered too.
    Task<> FollowAll(Actor* other) {
        std::vector<Task<>> walks{other->Walk()};
        co_await All(walks);
        steps += "F";
    }
    Task<> Fail() {
        co_await NextFrame();
        throw Failure("on purpose");
    }
    Task<> Poll() {
        for (;;) {
            // Unbound lets this wait outlive the actor. The loop has no end of its own, so it must
            // be ended from outside, as Reset does.
            co_await NextFrame().Unbound();
            steps += ".";
        }
    }
    Task<> Reset() {
        co_await NextFrame();
        Waits::EndUnbound();
    }
    Task<int> Count(int n) {
        co_await NextFrame();
        if (n < 0) throw Failure("below zero");
        co_return n * 2;
    }
    // The awaited value tells whether the wait ran its full time or was cut by the token.
    Task<> WaitUnless(CancelToken token) { steps += co_await Seconds(10).Unless(token) ? "whole" : "cut"; }
    // Writes to the object after its destruction. This works because Destroy leaves the memory to
    // a later sweep.
    Task<> EndMyself() {
        Destroy();
        steps += "x";
        co_return;
    }
    Task<> Guarded(std::string* log) {
        // Stands for something a coroutine must give back: its destructor has to run when the wait
        // is ended from outside, although the line after the wait is never reached.
        struct Back {
            std::string* log;
            ~Back() { *log += "given back"; }
        } back{log};
        co_await Seconds(5);
        *log += "never";
    }
    // The object is marked as gone first, so that ending the orphaned waits finds its own among
    // them. Deletion is left to Limbo, since a method of this object may still be running.
    void Destroy() {
        MarkGone();
        Waits::EndOrphans();
        Limbo::Add(this);
    }
};

TEST(Task, StartsAtOnceAndResumesOnExactFrames) {
    Actor actor;
    Task<> walk = actor.Walk();
    EXPECT_EQ(actor.steps, "a");
    StepFrame();
    EXPECT_EQ(actor.steps, "ab");
    // 0.1 seconds are six frames of 1/60: after five nothing may have happened, and the sixth must
    // bring the "c".
    for (int i = 0; i < 5; ++i) StepFrame();
    EXPECT_EQ(actor.steps, "ab");
    StepFrame();
    EXPECT_EQ(actor.steps, "abc");
    EXPECT_EQ(walk.Status(), TaskStatus::Done);
}

TEST(Task, DestructionEndsWaitsAndThoseWhoAwait) {
    Actor *leader = new Actor, follower;
    std::string log;
    Task<> follow = follower.Follow(leader);
    leader->Guarded(&log);
    Ref<Actor> ref = leader;
    // Ends two things within the call: the guarded wait, and the leader's walk, which cancels the
    // follower that awaits it.
    leader->Destroy();
    EXPECT_EQ(log, "given back");
    EXPECT_EQ(follow.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(follower.steps, "");
    EXPECT_FALSE(ref);
    EXPECT_THROW(ref->steps.clear(), MissingReference);
    StepFrame();
    EXPECT_EQ(Limbo::Count(), 0);
}

TEST(Task, AMethodThatAwaitsAnotherEndsWithItsObject) {
    Actor leader;
    auto* follower = new Actor;
    Hold keep(follower);
    Task<> direct = follower->Follow(&leader), all = follower->FollowAll(&leader);
    follower->Destroy();
    for (int i = 0; i < 10; ++i) StepFrame();
    // Both walks belong to the leader, who lives on, so they finish although the follower who
    // awaited them is gone.
    EXPECT_EQ(leader.steps, "aabbcc");
    EXPECT_EQ(follower->steps, "");
    EXPECT_EQ(direct.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(all.Status(), TaskStatus::Cancelled);
    // Letting go of the hold allows the sweep to free the follower.
    keep = {};
    Limbo::Sweep();
}

TEST(Task, UnboundWaitsOutliveTheirObjectButNotTheGame) {
    auto* actor = new Actor;
    Hold keep(actor);
    Task<> polls = actor->Poll();
    actor->Destroy();
    StepFrame();
    StepFrame();
    EXPECT_EQ(actor->steps, "..");

    // Also when the reset comes out of a wait that ended in the same frame.
    Actor other;
    // The first task resets in the coming frame, in which both polls are due as well. They must
    // end as cancelled, while the task that asked for it completes.
    Task<> first = other.Reset(), second = actor->Poll();
    StepFrame();
    EXPECT_EQ(polls.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(second.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(first.Status(), TaskStatus::Done);
    keep = {};
    Limbo::Sweep();
}

TEST(Task, AMethodThatDestroysItsObjectCompletes) {
    auto* actor = new Actor;
    Hold keep(actor);
    EXPECT_EQ(actor->EndMyself().Status(), TaskStatus::Done);
    EXPECT_EQ(actor->steps, "x");
    keep = {};
    Limbo::Sweep();
}

TEST(Task, ResultsFailuresAndStops) {
    Actor actor;
    Task<int> good = actor.Count(4), bad = actor.Count(-1), stopped = actor.Count(1);
    // Stopped before its first frame, so it never gets to its result.
    stopped.Stop();
    StepFrame();
    EXPECT_EQ(good.Result(), 8);
    EXPECT_THROW(bad.Result(), Failure);
    EXPECT_EQ(stopped.Status(), TaskStatus::Cancelled);

    int before = Log::UnhandledCount();
    // The returned task is dropped at once, so nobody can ask for its failure.
    actor.Count(-1);
    StepFrame();
    EXPECT_EQ(Log::UnhandledCount(), before + 1) << "a failure that nobody awaits is logged";
}

TEST(Task, FailuresAreToldWhileTheirTaskIsKept) {
    Actor actor;
    int before = Log::UnhandledCount();
    Task<int> kept = actor.Count(-1);
    std::vector<Task<>> both{actor.Walk(), actor.Fail()};
    Task<> all = All(both);
    StepFrame();
    // Only the kept task is told here. The failing one in "both" threw in this frame too, but All
    // holds that back until the walk is over, which takes another 0.1 seconds.
    EXPECT_EQ(Log::UnhandledCount(), before + 1) << "All still waits for the other one";
    StepFrame();
    EXPECT_EQ(Log::UnhandledCount(), before + 1);
    for (int i = 0; i < 10; ++i) StepFrame();
    EXPECT_EQ(Log::UnhandledCount(), before + 2);
}

TEST(Task, TokensCutWaitsAtOnce) {
    Actor actor;
    CancelSource source;
    actor.WaitUnless(source);
    StepFrame();
    // Resumes the waiting task inside the call: "cut" is there without another frame.
    source.Cancel();
    EXPECT_EQ(actor.steps, "cut");
    // The source is already cancelled, so this wait is cut before WaitUnless returns.
    actor.WaitUnless(source);
    EXPECT_EQ(actor.steps, "cutcut");
}

TEST(Action, EqualityFollowsFunctionAndTarget) {
    struct Screen : Tracked {
        int shown = 0;
        void Show(int n) { shown += n; }
        void Hide() { shown = 0; }
    };
    auto *a = new Screen, *b = new Screen;
    Action<int> show(a, &Screen::Show), again(a, &Screen::Show), other(b, &Screen::Show), hide(a, &Screen::Hide);
    Action<int> lambda(a, [a](int n) { a->shown = -n; }), copy = lambda;
    EXPECT_EQ(show, again);
    EXPECT_FALSE(show == other);
    EXPECT_FALSE(show == hide);
    EXPECT_EQ(lambda, copy);
    // Two lambda expressions have different types even when they are written alike, so only a copy
    // of the same action is equal.
    EXPECT_FALSE(lambda == Action<int>(a, [a](int n) { a->shown = -n; }));

    show(3);
    EXPECT_EQ(a->shown, 3);
    a->Hide();
    delete a;
    delete b;
}

TEST(Action, CallsADestroyedOwnerUntilItIsFinalised) {
    auto* actor = new Actor;
    Action<> walk(actor, [actor] { actor->steps += "!"; });
    actor->Destroy();
    // The owner is marked as gone but its memory still exists, so the call goes through.
    walk();
    EXPECT_EQ(actor->steps, "!");
    EXPECT_FALSE(walk.OwnerExists());
    Limbo::Finalise();
    walk();  // does nothing
    EXPECT_EQ(Limbo::Count(), 0);
}

TEST(Action, OnlyAnOwnerThatIsGoneMayMissWhatItUses) {
    auto* actor = new Actor;
    // The callback itself uses an empty reference. This throws while the owner exists and is
    // swallowed once the owner is gone.
    Action<> use(actor, [] { Ref<Actor>()->steps.clear(); });
    EXPECT_THROW(use(), MissingReference);
    actor->Destroy();
    EXPECT_NO_THROW(use());
    Limbo::Finalise();
}

TEST(Event, DropsListenersOfDestroyedObjects) {
    auto *first = new Actor, *second = new Actor;
    Event<int> event;
    event.Add({first, [&](int) {
        first->steps += "1";
        // The second listener's owner is destroyed while the event is being called, before its
        // turn, so it must be left out in this same call.
        second->Destroy();
    }});
    event.Add({second, [=](int) { second->steps += "2"; }});
    Hold keep(second);
    event(0);
    EXPECT_EQ(first->steps, "1");
    EXPECT_EQ(second->steps, "");
    first->Destroy();
    // By now both owners are gone; this call drops their listeners, and the count falls to 0.
    event(0);
    EXPECT_EQ(event.Count(), 0);
    Limbo::Finalise();
}

}  // namespace
