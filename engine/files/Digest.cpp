/*
 * Makes digests with OpenSSL, and hex texts and signatures with libsodium. Keys, digests and
 * signatures leave as hex through hex(); sign() and isSignedBy() turn them back with fromHex() and
 * check their sizes before libsodium reads them.
 */
#include "engine/files/Digest.h"
#include <openssl/evp.h>
#include <sodium.h>
#include <stdexcept>

namespace
{
const unsigned char *raw(std::string_view bytes)
{
    return reinterpret_cast<const unsigned char *>(bytes.data());
}

template <std::size_t Size>
std::string hexOf(const unsigned char (&bytes)[Size], std::size_t size = Size)
{
    return hex({reinterpret_cast<const char *>(bytes), size});
}

std::string digest(const EVP_MD *kind, std::string_view bytes)
{
    unsigned char result[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), result, &size, kind, nullptr))
        throw std::runtime_error("this machine has no such digest");
    // The buffer has room for the longest digest, so the real size is passed along.
    return hexOf(result, size);
}
}

std::string hex(std::string_view bytes)
{
    // sodium_bin2hex() also writes a closing zero: 3 bytes need 7 characters, of which 6 remain.
    std::string text(bytes.size() * 2 + 1, '\0');
    sodium_bin2hex(text.data(), text.size(), raw(bytes), bytes.size());
    text.pop_back();
    return text;
}

std::optional<std::string> fromHex(std::string_view text)
{
    std::string bytes(text.size() / 2, '\0');
    const char *end = nullptr;
    // Given a place for the end, sodium stops at a character that is no hex digit without failing,
    // as after "12" in "12zz". So the end must be that of the text.
    if (sodium_hex2bin(reinterpret_cast<unsigned char *>(bytes.data()), bytes.size(), text.data(),
                       text.size(), nullptr, nullptr, &end) != 0 ||
        end != text.data() + text.size())
        return std::nullopt;
    return bytes;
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
    // Calling it again does no harm: it then returns 1, not a negative number.
    if (sodium_init() < 0)
        throw std::runtime_error("this machine has no source of random numbers");
    unsigned char open[crypto_sign_PUBLICKEYBYTES], secret[crypto_sign_SECRETKEYBYTES];
    crypto_sign_keypair(open, secret);
    SigningKeys keys{hexOf(secret), hexOf(open)};
    // A plain memset() just before the return could be optimised away.
    sodium_memzero(secret, sizeof secret);
    return keys;
}

std::string sign(std::string_view bytes, const std::string &secretKey)
{
    // Damaged hex becomes an empty key, which the size check refuses.
    const std::string key = fromHex(secretKey).value_or("");
    if (key.size() != crypto_sign_SECRETKEYBYTES)
        throw std::invalid_argument("this is no signing key");
    unsigned char signature[crypto_sign_BYTES];
    crypto_sign_detached(signature, nullptr, raw(bytes), bytes.size(), raw(key));
    return hexOf(signature);
}

bool isSignedBy(const std::string &publicKey, std::string_view bytes, std::string_view signature)
{
    const std::string key = fromHex(publicKey).value_or(""), seal = fromHex(signature).value_or("");
    // Sizes come first, as libsodium reads a fixed number of bytes whatever the text holds.
    return key.size() == crypto_sign_PUBLICKEYBYTES && seal.size() == crypto_sign_BYTES &&
           crypto_sign_verify_detached(raw(seal), raw(bytes), bytes.size(), raw(key)) == 0;
}
