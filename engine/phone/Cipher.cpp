#include "engine/phone/Cipher.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include <charconv>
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
    static constexpr char digits[] = "0123456789abcdef";
    if (key().empty()) {
        logOnce("the setting cipher_key is missing: the web services will refuse this app");
        return "";
    }
    std::string hex;
    for (const char c : rc4(key(), text))
        hex += {digits[static_cast<unsigned char>(c) >> 4], digits[c & 15]};
    return hex;
}

std::optional<std::string> decipher(std::string_view hex)
{
    std::string bytes;
    for (; hex.size() >= 2; hex.remove_prefix(2)) {
        unsigned char byte = 0;
        if (std::from_chars(hex.data(), hex.data() + 2, byte, 16).ptr != hex.data() + 2)
            return std::nullopt;
        bytes += char(byte);
    }
    if (!hex.empty() || key().empty())
        return std::nullopt;
    return rc4(key(), bytes);
}
