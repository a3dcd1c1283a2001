#pragma once
#include <httplib.h>
#include <sys/socket.h>

#include <string>

#include "engine/core/Failure.h"

/// An HTTP server that only this machine reaches.
class Ecoute : public httplib::Server {
public:
    /// At PORT, or at any free one for 0, which it gives. A Failure names WHO found none.
    int Ouvrir(int port, const std::string& who) {
        constexpr int WAITING = 128;  // the library lets five connections wait; each further one comes again a second later
        set_keep_alive_max_count(1);  // a kept connection would hold up the end
        const bool open = port ? bind_to_port("127.0.0.1", port) : (port = bind_to_any_port("127.0.0.1")) >= 0;
        if (!open) throw Failure(who + " finds no free port");
        ::listen(svr_sock_, WAITING);
        return port;
    }
};
