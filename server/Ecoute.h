#pragma once
#include <httplib.h>
#include <sys/socket.h>

#include <string>

#include "engine/core/Failure.h"

/// An HTTP server that only this machine reaches, and no page of another site through the player's browser.
class Ecoute : public httplib::Server {
public:
    /// At PORT, or at any free one for 0, which it gives. A Failure names WHO found none.
    int Ouvrir(int port, const std::string& who) {
        constexpr int WAITING = 128;  // the library lets five connections wait; each further one comes again a second later
        constexpr size_t AT_ONCE = 64;  // replies that are held back keep their threads
        new_task_queue = [] { return new httplib::ThreadPool(AT_ONCE); };
        set_keep_alive_max_count(1);  // a kept connection would hold up the end
        set_socket_options([](socket_t socket) {  // the library's own would share a port that is taken
            const int yes = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        });
        set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
            if (EstDici(request)) return HandlerResponse::Unhandled;
            response.status = 403;
            return HandlerResponse::Handled;
        });
        if (port && !bind_to_port("127.0.0.1", port)) throw Failure(who + " cannot have port " + std::to_string(port) + ": it is taken");
        if (!port && (port = bind_to_any_port("127.0.0.1")) < 0) throw Failure(who + " finds no free port");
        ::listen(svr_sock_, WAITING);
        return port;
    }

private:
    /// A foreign site may have a name that leads to this machine. Browsers tell from where a page is asked for: links may
    /// lead here, from an e-mail say, but not to the orders.
    static bool EstDici(const httplib::Request& request) {
        const std::string host = request.get_header_value("Host"), name = host.substr(0, host.find(':'));
        if (name != "127.0.0.1" && name != "localhost") return false;
        return request.get_header_value("Sec-Fetch-Site") != "cross-site" ||
               (request.get_header_value("Sec-Fetch-Mode") == "navigate" && request.path != "/controle");
    }
};
