#include "engine/files/Digest.h"
#include <openssl/evp.h>
#include <sodium.h>
#include <stdexcept>

namespace
{
using Bytes = std::vector<unsigned char>;

const unsigned char *raw(std::string_view bytes)
{
    return reinterpret_cast<const unsigned char *>(bytes.data());
}

std::string hex(const unsigned char *bytes, std::size_t size)
{
    std::string text(size * 2 + 1, '\0');
    sodium_bin2hex(text.data(), text.size(), bytes, size);
    text.pop_back();
    return text;
}

// Empty unless the text is hex of exactly this many bytes.
Bytes fromHex(std::string_view text, std::size_t size)
{
    Bytes bytes(size);
    std::size_t got = 0;
    const char *end = nullptr;
    if (text.size() != size * 2 ||
        sodium_hex2bin(bytes.data(), size, text.data(), text.size(), nullptr, &got, &end) != 0 || got != size)
        bytes.clear();
    return bytes;
}

std::string digest(const EVP_MD *kind, std::string_view bytes)
{
    unsigned char result[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), result, &size, kind, nullptr))
        throw std::runtime_error("this machine has no such digest");
    return hex(result, size);
}
}

std::string md5(std::string_view bytes)
{
    return digest(EVP_md5(), bytes);
}

std::string sha256(std::string_view bytes)
{
    return digest(EVP_sha256(), bytes);
}

SigningKeys SigningKeys::create()
{
    if (sodium_init() < 0)
        throw std::runtime_error("this machine has no source of random numbers");
    unsigned char open[crypto_sign_PUBLICKEYBYTES], secret[crypto_sign_SECRETKEYBYTES];
    crypto_sign_keypair(open, secret);
    SigningKeys keys{hex(secret, sizeof secret), hex(open, sizeof open)};
    sodium_memzero(secret, sizeof secret);
    return keys;
}

std::string sign(std::string_view bytes, const std::string &secretKey)
{
    const Bytes key = fromHex(secretKey, crypto_sign_SECRETKEYBYTES);
    if (key.empty())
        throw std::invalid_argument("this is no signing key");
    unsigned char signature[crypto_sign_BYTES];
    crypto_sign_detached(signature, nullptr, raw(bytes), bytes.size(), key.data());
    return hex(signature, sizeof signature);
}

bool isSignedBy(const std::string &publicKey, std::string_view bytes, std::string_view signature)
{
    const Bytes key = fromHex(publicKey, crypto_sign_PUBLICKEYBYTES);
    const Bytes signed_ = fromHex(signature, crypto_sign_BYTES);
    return !key.empty() && !signed_.empty() &&
           crypto_sign_verify_detached(signed_.data(), raw(bytes), bytes.size(), key.data()) == 0;
}
