#include "engine/files/Claim.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/files/Files.h"

// The file is a named pipe: the system lets go of its lock and of what nobody read when the last program closes it.

Claim::Claim(std::string path) : path_(std::move(path)) {
    try {
        Files::MakeFolder(std::filesystem::path(path_).parent_path());
    } catch (const std::exception&) {  // told below
    }
    mkfifo(path_.c_str(), 0600);
    pipe_ = open(path_.c_str(), O_RDWR | O_NONBLOCK | O_CLOEXEC);
    if (pipe_ < 0) Log::Warning(path_ + ": " + strerror(errno) + ": two programs may write here at once");
}

Claim::~Claim() {
    if (pipe_ >= 0) close(pipe_);
}

bool Claim::Take() { return pipe_ < 0 || flock(pipe_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; }

void Claim::Leave(const std::string& text) {
    const size_t size = text.size() + 1;  // the zero at its end parts it from the next
    if (write(pipe_, text.c_str(), size) != ssize_t(size)) Log::Error("A text is too long to be handed over: " + text);
}

bool Claim::AllRead() const {
    int waiting = 0;
    return ioctl(pipe_, FIONREAD, &waiting) != 0 || waiting == 0;
}

std::optional<std::string> Claim::Next() {
    char bytes[4096];
    for (ssize_t count; (count = read(pipe_, bytes, sizeof bytes)) > 0;) read_.append(bytes, size_t(count));
    const size_t end = read_.find('\0');
    if (end == read_.npos) return {};
    std::string text = read_.substr(0, end);
    read_.erase(0, end + 1);
    return text;
}
