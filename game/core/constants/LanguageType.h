#pragma once

// The phones' languages, as the settings keep them and the server knows them. The game speaks English, Arabic
// and both kinds of Chinese.
enum class LanguageType {
    ENGLISH = 0,
    CHINESE = 1,
    FRENCH = 2,
    ITALIAN = 3,
    GERMAN = 4,
    SPANISH = 5,
    DUTCH = 6,
    RUSSIAN = 7,
    KOREAN = 8,
    JAPANESE = 9,
    HUNGARIAN = 10,
    PORTUGUESE = 11,
    ARABIC = 12,
    TRADITIONALCHINESE = 13,
    NORWEGIAN = 14,
};
