/*
 * Advances several clocks from one frame length and hands out fixed steps of game time. BeginFrame
 * comes first; then BeginFixedStep is called until it returns false, and EndFixedSteps gives Delta
 * its frame value back. Rest moves only the real clock, on which the device's time is based.
 */
#include "engine/core/Time.h"

#include <algorithm>
#include <chrono>

#include "engine/core/Declarations.h"

namespace {

constexpr float LONGEST_FRAME = 0.1f;

struct Clocks {
    double now = 0, unscaled = 0, real = 0, fixedNow = 0, utcAtStart = 0;
    float delta = 0, unscaledDelta = 0, frameDelta = 0, scale = 1, fixedStep = 0.02f;
    long frame = 0;
    int cap = 60;
    bool followsDevice = false;
} clocks;

double DeviceClock() { return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count(); }

void Pass(double seconds) {
    clocks.real += seconds;
    // Shifts the base so that base plus real time equals the device's clock at this moment.
    if (clocks.followsDevice) clocks.utcAtStart = DeviceClock() - clocks.real;
}

}  // namespace

PROGRAM_LOAD(Time) {
    clocks = {};
    clocks.utcAtStart = DeviceClock();
}

double Time::Now() { return clocks.now; }
float Time::Delta() { return clocks.delta; }
double Time::UnscaledNow() { return clocks.unscaled; }
float Time::UnscaledDelta() { return clocks.unscaledDelta; }
double Time::SinceStart() { return clocks.real; }
double Time::DeviceUtc() { return clocks.utcAtStart + clocks.real; }
long Time::FrameCount() { return clocks.frame; }

float Time::Scale() { return clocks.scale; }
void Time::SetScale(float scale) { clocks.scale = std::max(scale, 0.f); }
float Time::FixedStep() { return clocks.fixedStep; }
float Time::SinceFixedStep() { return float(clocks.now - clocks.fixedNow); }
// The lower bound lets the loop over fixed steps end; a step of 0 would stay due forever.
void Time::SetFixedStep(float seconds) { clocks.fixedStep = std::max(seconds, 0.001f); }
int Time::FrameCap() { return clocks.cap; }
void Time::SetFrameCap(int framesPerSecond) { clocks.cap = std::max(framesPerSecond, 0); }

void Time::FollowDeviceClock() { clocks.followsDevice = true; }

void Time::SetDeviceUtc(double seconds) {
    clocks.followsDevice = false;
    clocks.utcAtStart = seconds - clocks.real;
}

// A stall of 0.25 s at scale 0.5 adds 0.25 to the real and unscaled clocks, but only 0.1 * 0.5 =
// 0.05 to game time.
void Time::BeginFrame(double seconds) {
    ++clocks.frame;
    Pass(seconds);
    clocks.unscaledDelta = std::min(float(seconds), LONGEST_FRAME);
    clocks.unscaled += seconds;
    clocks.delta = clocks.frameDelta = clocks.unscaledDelta * clocks.scale;
    clocks.now += clocks.delta;
}

bool Time::BeginFixedStep() {
    // A hair of tolerance, so that 60 frames a second and 50 steps a second keep an even beat.
    if (clocks.fixedNow + clocks.fixedStep > clocks.now + 1e-6) return false;
    clocks.fixedNow += clocks.fixedStep;
    clocks.delta = clocks.fixedStep;
    return true;
}

void Time::EndFixedSteps() { clocks.delta = clocks.frameDelta; }
void Time::Rest(double seconds) { Pass(seconds); }
