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

// What a line of chat tells of, if it isn't just talk.
enum class ChatCate {
    Chat_Radio = 101,
    Chat_GameManager = 102,
    Chat_RedPacket = 103,
    Chat_Declare_War = 104,
    Chat_Join = 105,
    Chat_Quit = 106,
    Chat_Qut = 107,
    Chat_Demise = 108,
    Chat_Throne_Begin = 109,
    Chat_Throne_King_Login = 110,
    Chat_Throne_NPC_Begin_Attack = 111,
    Chat_Throne_NPC_Begin_Refresh = 112,
    Chat_Throne_Win_NPC = 113,
    Chat_Throne_Winner = 114,
    FiveStart = 115,
    Get_Chest = 116,
    MergeEquipment = 117,
    OpenGem = 118,
    RecruitHero = 119,
    Roulette_NoColor = 120,
    Voice_chat = 130,
};
using enum ChatCate;
