#pragma once

// How far a technology of the alliance is.
enum class allianceSienceState {
    activity = 1,
    inactive = 2,
    lock = 3,
    activity_long = 4,
};

// For how long a technology's boost is switched on.
enum class AllianceBuffKind {
    normal = 1,
    super = 2,
};

// What the alliance pays its members for.
enum class alliancePayType {
    loginType = 1,
    contributionType = 2,
};

// What a notice mail of the alliance tells of.
enum class OpType {
    opType_Join = 1,
    opType_Quit = 2,
    opType_Out = 3,
    opType_BeOut = 4,
    opType_UpLv = 5,
    opType_DownLv = 6,
    opType_Demise = 7,
    opType_Demise_BE = 8,
    opType_Dismiss_Alliance = 9,
    opType_ShopItem = 10,
};
using enum OpType;

// The language of an alliance, and the order of the language list.
enum class languageType {
    ENGLISH = 0,
    CHINESE = 1,
    ARABIC = 2,
    TRADITIONALCHINESE = 3,
};
