/*
 * Hashes the bytes with OpenSSL in one call and writes the digest as upper-case hexadecimal.
 */
#include "engine/core/Digest.h"

#include <openssl/evp.h>

static std::string Hex(const EVP_MD* kind, std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &length, kind, nullptr);
    std::string hex;
    // The high half comes first: byte 0x3A gives '3', then 'A'.
    for (unsigned i = 0; i < length; ++i)
        for (int half : {digest[i] >> 4, digest[i] & 15}) hex += "0123456789ABCDEF"[half];
    return hex;
}

std::string Digest::Md5(std::string_view bytes) { return Hex(EVP_md5(), bytes); }
std::string Digest::Sha256(std::string_view bytes) { return Hex(EVP_sha256(), bytes); }
