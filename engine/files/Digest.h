#pragma once
#include <optional>
#include <string>
#include <string_view>

// Bytes as lower-case hex, and back: nothing when the text is no hex.
std::string hex(std::string_view bytes);
std::optional<std::string> fromHex(std::string_view text);

// Digests as lower-case hex.
std::string md5(std::string_view bytes);
std::string sha256(std::string_view bytes);

// Signatures: whoever holds the secret key signs, and everybody who has the public one can tell. Keys and
// signatures are hex texts.
struct SigningKeys {
    std::string secret, open;

    static SigningKeys create();
};
std::string sign(std::string_view bytes, const std::string &secretKey);
bool isSignedBy(const std::string &publicKey, std::string_view bytes, std::string_view signature);
