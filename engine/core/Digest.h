#pragma once
#include <string>
#include <string_view>

/// Digests of bytes, as upper-case hexadecimal digits.
namespace Digest {
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
}  // namespace Digest
