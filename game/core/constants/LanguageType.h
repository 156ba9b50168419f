#pragma once

// The languages that the game speaks, as the settings keep them.
enum class LanguageType {
    ENGLISH = 0,
    CHINESE = 1,
    ARABIC = 12,
    TRADITIONALCHINESE = 13,
};
