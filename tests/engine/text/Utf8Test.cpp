#include "engine/text/Utf8.h"
#include <gtest/gtest.h>
#include <string>
#include <string_view>

TEST(Utf8, ReadsWhatIsGoodAndMarksEachByteThatIsNot)
{
    const std::pair<std::string_view, std::u32string_view> cases[] = {
        {"a城ع😀", U"a城ع😀"},
        {"a\xE5\x9F", U"a\uFFFD\uFFFD"}, // cut short, at the end and before more
        {"\xF0\x9F\x98z", U"\uFFFD\uFFFD\uFFFDz"},
        {"\x9F\xFF城", U"\uFFFD\uFFFD城"},
        {"\xC0\xAF", U"\uFFFD\uFFFD"},                      // a slash in two bytes
        {"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD"},            // half of a pair
        {"\xF4\x90\x80\x80", U"\uFFFD\uFFFD\uFFFD\uFFFD"}}; // beyond the last character
    for (const auto &[bytes, text] : cases)
        EXPECT_TRUE(decodeUtf8(bytes) == text) << testing::PrintToString(std::string(bytes));
    EXPECT_EQ(encodeUtf8(U"a城ع😀"), "a城ع😀");
}
