#pragma once
#include <optional>
#include <string>

/// A place that one program at a time holds, so that no two write the same files. Whoever comes later may leave the holder
/// a text. It is given back when the program ends, however that happens.
class Claim {
public:
    /// PATH is a file of the claim's own, made when it is missing.
    explicit Claim(std::string path);
    ~Claim();
    Claim(const Claim&) = delete;

    /// False while another holds it. Where nothing can be written there is nothing to hold, and everyone may.
    bool Take();

    void Leave(const std::string& text);
    bool AllRead() const;              ///< the holder has read what was left
    std::optional<std::string> Next();  ///< what others left, in order; none when all was read

private:
    std::string path_, read_;
    int pipe_ = -1;
};
