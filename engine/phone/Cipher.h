#pragma once
#include <optional>
#include <string>
#include <string_view>

// The cipher of the web requests that carry a player's data: RC4, written as hex so that it can stand in
// an address. The key is the setting "cipher_key".
std::string encipher(std::string_view text);
// Nothing when it is no hex text.
std::optional<std::string> decipher(std::string_view text);

// Turns bytes into their cipher and back.
std::string rc4(std::string_view key, std::string_view bytes);
