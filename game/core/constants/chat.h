#pragma once

enum class ChatType {
    WORLD_CHAT = 0,
    COUNTRY_CHAT = 1,
    UNION_CHAT = 2,
    PERSONAL_CHAT = 3,
    SYSTEM_MESSAGE_CHAT = 4,
    MARQUEE_CHAT = 5,
};
using enum ChatType;

// What a line of chat holds.
enum class ChatFormal {
    Normal_CHAT = 0,
    RequestSlave_CHAT = 1,
    Red_Packet = 2,
    Voice = 3,
    ShareBattle = 4,
};
