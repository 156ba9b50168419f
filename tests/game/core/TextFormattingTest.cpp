/*
 * Compares the texts made from numbers, waits and typed words with what players should see, mostly
 * at the values where a format changes. The functions are called directly and need no game around
 * them; filterEmoji alone is tested under two settings of the platform.
 */
#include "engine/files/Settings.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/TimeText.h"
#include <gtest/gtest.h>

TEST(NumberText, WritesAmountsAsCountersDo)
{
    struct Case {
        double number;
        const char *grouped, *thousands, *unit;
    };
    // The middle form shortens five digits already and rounds: 10500 becomes 11k. The last form
    // waits until 100000. Its unit is chosen before rounding, so 999999 is still written in
    // thousands, as 1000.0k, and doesn't turn into 1m.
    for (const Case &c : std::initializer_list<Case>{{0, "0", "0", "0"},
                                                     {999, "999", "999", "999"},
                                                     {1500, "1,500", "1,500", "1,500"},
                                                     {9999, "9,999", "9,999", "9,999"},
                                                     {10500, "10,500", "11k", "10,500"},
                                                     {99999, "99,999", "100k", "99,999"},
                                                     {100000, "100,000", "100k", "100k"},
                                                     {999999, "999,999", "1000k", "1000.0k"},
                                                     {1500000, "1,500,000", "1500k", "1.5m"},
                                                     {1999999, "1,999,999", "2000k", "2.00m"},
                                                     {1e9, "1,000,000,000", "1000000k", "1b"},
                                                     {-1500, "-1,500", "-1,500", "-1.5k"}}) {
        SCOPED_TRACE(c.number);
        EXPECT_EQ(convertkDecimalStyle(static_cast<std::int64_t>(c.number)), c.grouped);
        EXPECT_EQ(convertThousandToK(c.number), c.thousands);
        EXPECT_EQ(convertNumberWithUnit(c.number), c.unit);
    }
    // Despite the similar name this one begins to shorten at 100000, where convertThousandToK
    // already writes 100k for 99999.
    EXPECT_EQ(convertSousandToK(99999), "99,999");
    EXPECT_EQ(convertSousandToK(100000), "100k");
    EXPECT_EQ(convertThousandToKM(1000000), "1000k");
}

TEST(NumberText, WritesPercentages)
{
    EXPECT_EQ(convertPercent(0.5), "50%");
    EXPECT_EQ(convertPercent(0.125), "12.5%");
    // At most two decimals are kept and idle zeros dropped, unless the second argument fixes their
    // number.
    EXPECT_EQ(convertPercent(0.12344), "12.34%");
    EXPECT_EQ(convertPercent(0.5, 1), "50.0%");
}

TEST(TimeText, WritesWaits)
{
    struct Case {
        std::int64_t seconds;
        const char *full, *brief;
    };
    constexpr int day = 86400;
    // A negative wait wraps around the day: -1 is written like the last second before midnight.
    // From one day on, the brief form shows the days and the largest other part that isn't zero:
    // 420 seconds after two days give 2d 07m.
    for (const Case &c : std::initializer_list<Case>{{0, "00:00:00", "00:00:00"},
                                                     {3600, "01:00:00", "01:00:00"},
                                                     {day - 1, "23:59:59", "23:59:59"},
                                                     {-1, "23:59:59", "23:59:59"},
                                                     {90000, "1d 01:00:00", "1d 01h"},
                                                     {2 * day + 420, "2d 00:07:00", "2d 07m"},
                                                     {day + 5, "1d 00:00:05", "1d 05s"}}) {
        EXPECT_EQ(getTimeStringBySeconds(c.seconds), c.full);
        EXPECT_EQ(getTimeStringBySecondsWithDays(c.seconds), c.brief);
    }
}

TEST(TimeText, ReadsTheServersMoments)
{
    const auto morning = convertToSecondByTimeStr("2024-05-06 07:08:09");
    ASSERT_TRUE(morning);
    // One day and one second, 86400 + 1. Taking the difference keeps the time zone out of it.
    EXPECT_EQ(*convertToSecondByTimeStr("2024/05/07 07:08:10") - *morning, 86401);
    // With true the date no longer matters, so the same time of day in two different years gives
    // the same value.
    EXPECT_EQ(*convertToSecondByTimeStr("2024-05-06 07:08:09", true),
              *convertToSecondByTimeStr("1999-01-02 07:08:09", true));
    EXPECT_FALSE(convertToSecondByTimeStr("07:08:09"));
    EXPECT_FALSE(convertToSecondByTimeStr(""));
}

TEST(TextRules, CountsCharactersAndNotBytes)
{
    EXPECT_EQ(utf8len("a城ع😀"), 4u);
    // Positions start at 1, so two characters from the second on are the middle ones, whatever
    // their number of bytes.
    EXPECT_EQ(utf8sub("a城ع😀b", 2, 2), "城ع");
    EXPECT_EQ(utf8sub("ab", 5, 2), "");
    // Measures width and not storage: 1 + 1 for the letters and 2 for the Chinese character, which
    // takes three bytes in UTF-8.
    EXPECT_EQ(getStringByByteNum("ab城"), 4u);
    EXPECT_EQ(utf8sub("\xF0", 1, 1), "\xF0") << "a character cut short";
}

TEST(TextRules, JudgesWhatPlayersType)
{
    EXPECT_FALSE(haveEmoji("城堡 قلعة – ok…"));
    EXPECT_TRUE(haveEmoji("hi 😀"));
    EXPECT_TRUE(haveEmoji("→"));
    // The filter asks for the platform at each call: on ios the text stays as it is, on android
    // the picture signs are taken out and the letters of other scripts kept.
    settings().set("platform", "ios");
    EXPECT_EQ(filterEmoji("a😀城☂ب"), "a😀城☂ب");
    settings().set("platform", "android");
    EXPECT_EQ(filterEmoji("a😀城☂ب"), "a城ب");
    EXPECT_EQ(trimStr("a b  "), "a b");
    // Blanks are cut off at the end only. A text that begins with one, or is empty, is refused
    // with an empty result.
    EXPECT_FALSE(trimStr(" a"));
    EXPECT_FALSE(trimStr("   "));
    EXPECT_FALSE(trimStr(""));
}
