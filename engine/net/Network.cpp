#include "engine/net/Network.h"

#include <ifaddrs.h>
#include <net/if.h>

#include "engine/core/Declarations.h"

static bool unreachable = false;

PROGRAM_LOAD(Network) { unreachable = false; }

void Network::PretendUnreachable(bool now) { unreachable = now; }

bool Network::Reachable() {
    if (unreachable) return false;
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return true;  // no answer is no reason to keep the player from trying
    bool any = false;
    for (ifaddrs* at = all; at; at = at->ifa_next) any |= (at->ifa_flags & IFF_UP) != 0;
    freeifaddrs(all);
    return any;
}
