#pragma once

/// The program's clocks, in seconds. They advance together, once a frame, before anything else runs.
namespace Time {

/// Game time: follows the time scale, and counts at most 0.1 s for a frame after a stall.
double Now();
float Delta();
double UnscaledNow();
float UnscaledDelta();
double SinceStart();  ///< real time since the program started
double DeviceUtc();   ///< the device's clock: seconds since 1970
long FrameCount();

float Scale();
void SetScale(float scale);

/// Length of a fixed step of game time; it may change at run time. Inside a fixed step Delta() is this length.
float FixedStep();
void SetFixedStep(float seconds);
float SinceFixedStep();  ///< game time from the last one to this frame

/// Frames a second at most; 0 for no cap.
int FrameCap();
void SetFrameCap(int framesPerSecond);

// The frame loop's side.

/// From now on DeviceUtc is the device's own clock, also when it slept or was set meanwhile.
void FollowDeviceClock();
/// The device's clock shows another time, as if the player had set it.
void SetDeviceUtc(double seconds);
/// Starts a frame that comes SECONDS after the one before.
void BeginFrame(double seconds);
/// True while another fixed step is due; Delta() is then the fixed step until EndFixedSteps.
bool BeginFixedStep();
void EndFixedSteps();
/// SECONDS go by without a frame, for the real clocks only.
void Rest(double seconds);

}  // namespace Time
