/*
 * Both calls run OnComplete at once, before they return, and leave IsConnected and User as they
 * were.
 */
#include "Scripts/ComportementByDevice/ConnectWithGoogle.h"

#include "engine/core/Statics.h"

bool ConnectWithGoogle::IsConnected = AtLoad(IsConnected);
GoogleSignInUser ConnectWithGoogle::User = AtLoad(User);

void ConnectWithGoogle::SignIn(const Action<>& OnComplete, bool, bool) { OnComplete(); }
void ConnectWithGoogle::SignOut(const Action<>& OnComplete) { OnComplete(); }
