#pragma once

namespace Network {

/// Whether this machine has any network at all. Its own loopback is enough: the game's server may run right here.
bool Reachable();
/// Answers from now on as if there were none.
void PretendUnreachable(bool unreachable = true);

}  // namespace Network
