/*
 * Sorts mails for the player and tests what kind they are. A mail has two independent marks here,
 * the server's box and the kind of message, and ResourceSort turns the pair into the tab where it
 * is shown. For nearly all kinds the kind alone decides; the box counts just for MAIL_CHAT. The
 * functions are constexpr and keep no state, so they can be called in any order.
 */
#pragma once

// The boxes that the server keeps.
enum class MailType {
    ALL_MAIL = 0,
    PERSON_MAIL = 1,
    BATTLE_MAIL = 2,
    NOTICE_MAIL = 3,
    MASS_MAIL = 4,
};
using enum MailType;

// The boxes that the player sees.
enum class MailSortType {
    // Also a name in MailType, whose names are brought into the enclosing scope. Bare ALL_MAIL
    // therefore means the server's box, and this one must be written MailSortType::ALL_MAIL.
    // ResourceSort never returns it.
    ALL_MAIL = 0,
    Info = 1,
    Alliance = 2,
    BattleReport = 3,
    Activity = 4,
    System = 5,
    ResourceReport = 6,
};

// What a mail tells of.
enum class MessageType {
    NOT_MESSAGE = 0,
    MAIL_CHAT = 1,
    MAIL_SYSTEM = 2,
    MAIL_ITEM = 3,
    MAIL_INVESTIGATE = 4,
    MAIL_EARLYWARN = 5,
    MAIL_THRONE_WAR = 6,
    MAIL_SOLO_EVENT_RANK = 7,
    MAIL_ALLIANCE_EVENT_RANK = 8,
    MAIL_SOLO_EVENT_GOAL = 9,
    MAIL_ALLIANCE_EVENT_GOAL = 10,
    MAIL_BATTLE_RESULT = 11,
    MAIL_ALLIANCE_EVENT_MSG = 12,
    MAIL_HERO_RELEASE = 13,
    MAIL_HERO_RESCUE = 14,
    MAIL_HERO_FLEE = 15,
    MAIL_HERO_DEATH = 16,
    MAIL_ALLIANCE_REVENUE = 17,
    MAIL_INVESTIGATE_EARLYWAPEN = 18,
    MAIL_GATHER = 19,
    MAIL_ALLIANCE_DECLARE = 20,
    MAIL_CANCEL_ALLIANCE_DECLARE = 21,
    MAIL_ALLIANCE_HELP = 22,
    MAIL_TROOP_DEATH = 23,
    MAIL_ADD_EQUIPMENT = 24,
    MAIL_GETGOLD_GIFT = 25,
    MAIL_SYN_BATTLE = 26,
    MAIL_HERO_BECAPTURED = 27,
    MAIL_HERO_CAPTURED = 28,
    MAIL_CANCEL_ALLIANCE_HELP = 29,
    MAIL_SEND_DEFAULT_ITEM = 30,
    MAIL_VERSION = 31,
    MAIL_RANSOM = 32,
    MAIL_THRONE_TAX = 33,
    MAIL_CHANGENAME = 34,
    MAIL_HERORASOM = 35,
    MAIL_THRONE_MEDAL_OF_HONOR = 36,
    MAIL_RECHARGE_EVENT_GOAL = 37,
    MAIL_RECHARGE_EVENT_RANK = 38,
    MAIL_VIPHERO_BUY_EVENT_GOAL = 39,
    MAIL_VIPHERO_BUY_EVENT_RANK = 40,
    MAIL_BE_EXILE = 41,
    MAIL_MINE_BATTLE_RESULT = 42,
    MAIL_THRONE_BATTLE_RESULT = 43,
    MAIL_THRONE_TITLE_PLAYER = 44,
    MAIL_KING_OF_THRONE = 45,
    // The numbers skip 46 and 49. A mail with such a number matches no case in ResourceSort and
    // ends up under System.
    MAIL_REDPACKET_BACK = 47,
    MAIL_HONOR_SCORE_RANK_REWARD = 48,
    MAIL_CARRIER_PIGEON = 50,
    MAIL_NEW_EVENT_HONOR_REWARD = 51,
    MAIL_NEW_EVENT_FAME_REWARD = 52,
    MAIL_MONTH_RECHARGE_EVENT_GOAL = 53,
    MAIL_RECHARGE_SUCCEED = 54,
};
using enum MessageType;

enum class MailStatus {
    UNREAD_MAIL = 0,
    READ_MAIL = 1,
};
using enum MailStatus;

// Whether what came with a mail was taken. A mail that brings nothing says neither.
enum class AttachmentStatus {
    // Starts at 1, so a status of 0 equals neither name.
    UNPROCESSOR = 1,
    PROCESSOR = 2,
};
using enum AttachmentStatus;

constexpr bool isBattleMail(MessageType kind)
{
    // Narrower than the BattleReport tab, which also takes scouting, warning and troop death
    // mails; being on that tab doesn't make this true.
    return kind == MAIL_BATTLE_RESULT || kind == MAIL_MINE_BATTLE_RESULT || kind == MAIL_THRONE_BATTLE_RESULT;
}

// Written by a player.
constexpr bool isLetter(MessageType kind)
{
    return kind == MAIL_CHAT || kind == MAIL_CARRIER_PIGEON;
}

// In characters.
inline constexpr int LongestMailSubject = 10, LongestMailText = 250;

// Where the player finds a mail. Every kind has one place, so that no badge counts what can't be opened.
constexpr MailSortType ResourceSort(MessageType kind, MailType box)
{
    switch (kind) {
    case MAIL_CHAT:
        // The same kind lands on three tabs: box 1 or 3 gives Info, box 4 gives Alliance, and box
        // 0 or 2 falls through to System.
        if (box == PERSON_MAIL || box == NOTICE_MAIL)
            return MailSortType::Info;
        return box == MASS_MAIL ? MailSortType::Alliance : MailSortType::System;
    case MAIL_CARRIER_PIGEON:
        return MailSortType::Info;
    case MAIL_ALLIANCE_EVENT_MSG:
    case MAIL_ALLIANCE_DECLARE:
    case MAIL_CANCEL_ALLIANCE_DECLARE:
    case MAIL_ALLIANCE_HELP:
    case MAIL_SYN_BATTLE:
    case MAIL_CANCEL_ALLIANCE_HELP:
        return MailSortType::Alliance;
    case MAIL_INVESTIGATE:
    case MAIL_EARLYWARN:
    case MAIL_BATTLE_RESULT:
    case MAIL_INVESTIGATE_EARLYWAPEN:
    case MAIL_TROOP_DEATH:
    case MAIL_MINE_BATTLE_RESULT:
    case MAIL_THRONE_BATTLE_RESULT:
        return MailSortType::BattleReport;
    case MAIL_ALLIANCE_REVENUE:
    case MAIL_GATHER:
    case MAIL_THRONE_TAX:
        return MailSortType::ResourceReport;
    // Alliance event ranks and goals belong here with the solo ones, while MAIL_ALLIANCE_EVENT_MSG
    // goes to Alliance above.
    case MAIL_SOLO_EVENT_RANK:
    case MAIL_ALLIANCE_EVENT_RANK:
    case MAIL_SOLO_EVENT_GOAL:
    case MAIL_ALLIANCE_EVENT_GOAL:
    case MAIL_RECHARGE_EVENT_GOAL:
    case MAIL_RECHARGE_EVENT_RANK:
    case MAIL_VIPHERO_BUY_EVENT_GOAL:
    case MAIL_VIPHERO_BUY_EVENT_RANK:
    case MAIL_HONOR_SCORE_RANK_REWARD:
    case MAIL_NEW_EVENT_HONOR_REWARD:
    case MAIL_NEW_EVENT_FAME_REWARD:
    case MAIL_MONTH_RECHARGE_EVENT_GOAL:
        return MailSortType::Activity;
    default:
        // Takes the kinds not listed above, such as MAIL_ITEM or MAIL_HERO_RELEASE, and unknown
        // numbers. A new kind lands here until it gets a case.
        return MailSortType::System;
    }
}
