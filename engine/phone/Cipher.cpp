/*
 * Enciphers request text with RC4 under the configured key and writes it as hex. decipher() undoes
 * the hex and calls the same rc4(), which works both ways because it XORs the bytes with a stream
 * made from the key.
 */
#include "engine/phone/Cipher.h"
#include "engine/base/Log.h"
#include "engine/files/Digest.h"
#include "engine/files/Settings.h"
#include <array>
#include <numeric>

namespace
{
std::string key()
{
    return settings().text("cipher_key");
}
}

std::string rc4(std::string_view key, std::string_view bytes)
{
    // This also keeps the modulo below from dividing by a key size of 0.
    if (key.empty())
        return std::string(bytes);
    std::array<unsigned char, 256> state;
    std::iota(state.begin(), state.end(), 0);
    for (unsigned i = 0, j = 0; i < 256; ++i) {
        j = (j + state[i] + static_cast<unsigned char>(key[i % key.size()])) & 255;
        std::swap(state[i], state[j]);
    }
    std::string result(bytes);
    unsigned i = 0, j = 0;
    for (char &c : result) {
        i = (i + 1) & 255;
        j = (j + state[i]) & 255;
        std::swap(state[i], state[j]);
        c = char(c ^ state[(state[i] + state[j]) & 255]);
    }
    return result;
}

std::string encipher(std::string_view text)
{
    // rc4() returns its input unchanged for an empty key, so without this check the text would go
    // out as plain hex.
    if (key().empty()) {
        logOnce("the setting cipher_key is missing: the web services will refuse this app");
        return "";
    }
    return hex(rc4(key(), text));
}

std::optional<std::string> decipher(std::string_view text)
{
    const auto bytes = fromHex(text);
    // Without a key the answer is nothing, even for good hex text.
    return bytes && !key().empty() ? std::optional(rc4(key(), *bytes)) : std::nullopt;
}
