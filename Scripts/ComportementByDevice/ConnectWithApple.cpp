/*
 * Does no sign-in: Connect and Disconnect call their callback at once, so callers go on, and
 * IsConnected and User stay untouched.
 */
#include "Scripts/ComportementByDevice/ConnectWithApple.h"

#include "engine/core/Statics.h"

bool ConnectWithApple::IsConnected = AtLoad(IsConnected);
AppleSignInUser ConnectWithApple::User = AtLoad(User);

bool ConnectWithApple::IsSupported() { return false; }
void ConnectWithApple::Connect(const Action<>& OnComplete, const std::string&) { OnComplete(); }
void ConnectWithApple::Disconnect(const Action<>& OnComplete) { OnComplete(); }
