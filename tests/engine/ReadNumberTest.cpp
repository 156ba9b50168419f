/*
 * Checks that readNumber takes a text as a whole or refuses it, and that a refusal leaves the
 * caller's number untouched.
 */
#include "engine/base/readNumber.h"
#include <cstdint>
#include <gtest/gtest.h>

TEST(ReadNumber, LeavesTheNumberWhenTheTextIsNone)
{
    // The last text is INT64_MAX plus one.
    for (const char *text : {"", "-", "+5", " 5", "5 ", "5b", "5.0", "1e3", "9223372036854775808"}) {
        std::int64_t number = 7;
        EXPECT_FALSE(readNumber(text, number)) << text;
        EXPECT_EQ(number, 7) << text;
    }
    std::int64_t whole = 0;
    EXPECT_TRUE(readNumber("-9223372036854775808", whole));
    EXPECT_EQ(whole, INT64_MIN);
    double real = 0;
    EXPECT_FALSE(readNumber("1e999", real));
    EXPECT_TRUE(readNumber("-1.5e3", real));
    EXPECT_EQ(real, -1500);
}
