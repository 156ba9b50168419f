#pragma once
#include "game/rules/chat/ChatMessage.h"
#include <optional>
#include <string>

// Words over whatever screen is open.
struct Banner {
    enum class ShowType {
        moveing = 1, // an announcement runs through
        staying = 2, // somebody's words stand for a while
    };
    ShowType showType = ShowType::moveing;
    std::string content;
    std::int64_t speaker = 0; // of a horn
};

// The system's lines and the alliance's notices come as a kind and some values. This gives them their words,
// in the player's language; other lines stay as they are.
void putIntoWords(ChatMessage &);

// Under which name the game itself says a line, by its key; nothing for a player's.
const char *officialNameOf(const ChatMessage &);

// Of a line as it arrives: a horn, the game master, or news of the throne.
std::optional<Banner> bannerOf(const ChatMessage &);
