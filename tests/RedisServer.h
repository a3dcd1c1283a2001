#pragma once
#include <arpa/inet.h>
#include <hiredis/hiredis.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <string>

/// A free port of this machine. As long as it lives, nobody who asks for any free port gets this one, but a server that
/// names it does.
class FreePort {
public:
    int port = 0;
    FreePort() {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(socket, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~FreePort() { close(socket); }
    FreePort(const FreePort&) = delete;

private:
    const int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
};

/// A real one, for as long as the test runs.
class RedisServer {
    const FreePort any;

public:
    const int port;
    /// FORMER: the port of one that was stopped; 0 for any free one.
    explicit RedisServer(int former = 0) : port(former ? former : any.port) {
        process = fork();
        if (process == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);  // a test that is killed can't stop it
            if (!freopen("/dev/null", "w", stdout)) _exit(1);
            // The checker is the server under another name; its package starts no service on the machine.
            execlp("redis-check-rdb", "redis-server", "--port", std::to_string(port).c_str(), "--bind", "127.0.0.1",
                   "--save", "", nullptr);
            _exit(1);
        }
        for (int i = 0; i < 5000 && (!redis || redis->err); ++i, usleep(1000)) {
            if (redis) redisFree(redis);
            redis = redisConnect("127.0.0.1", port);
        }
    }
    ~RedisServer() {
        redisFree(redis);
        Stop();
    }
    void Stop() {
        if (process > 0) kill(process, SIGKILL), waitpid(process, nullptr, 0);
        process = 0;
    }
    /// The number that a command answers with.
    template <class... Args>
    long long Ask(const char* command, Args... args) {
        auto* reply = static_cast<redisReply*>(redisCommand(redis, command, args...));
        long long number = reply->type == REDIS_REPLY_ARRAY ? reply->element[1]->integer : reply->integer;
        freeReplyObject(reply);
        return number;
    }

private:
    pid_t process;
    redisContext* redis = nullptr;
};
