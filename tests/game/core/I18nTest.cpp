/*
 * Checks how a key becomes the text a player reads. A lookup goes through tables from the most
 * specific to English, may choose a form by count, and then fills the slots, where fillText can
 * also be used alone. Later tests cover the direction marks around values, the commas in amounts
 * and the log entry for a missing value. Most tests build an I18n of their own, but the font
 * language is shared and has to be put back.
 */
#include "game/core/text/I18n.h"
#include "engine/text/Fonts.h"
#include "support/flaws.h"
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

namespace
{
// Packs keys and texts in turn, each closed by a zero byte, as load expects them: "a", "A" becomes
// four bytes.
std::string table(std::initializer_list<const char *> keysAndTexts)
{
    std::string content;
    for (const char *piece : keysAndTexts)
        content += piece + std::string(1, '\0');
    return content;
}
}

TEST(I18n, AnswersFromTheNearestTable)
{
    I18n i18n;
    i18n.load("en_us", table({"a", "A", "b", "B", "c", "C"}));
    i18n.load("zh_cn", table({"a", "甲", "b", "乙"}));
    // The table with the suffix _1 goes before zh_cn, which goes before English, so "a" is found
    // in the first, "b" in the second and "c" in the third.
    i18n.load("zh_cn_1", table({"a", "新甲"}));
    i18n.setLocale("zh_cn");
    EXPECT_EQ(i18n("a"), "新甲");
    EXPECT_EQ(i18n("b"), "乙");
    EXPECT_EQ(i18n("c"), "C") << "English answers for what the language lacks";
    EXPECT_EQ(i18n("d"), "");
    EXPECT_EQ(i18n("d", {{"default", "errcode=7"}}), "errcode=7");
    // The locale slot redirects this one lookup and leaves the set locale alone.
    EXPECT_EQ(i18n("a", {{"locale", "en_us"}}), "A");
    i18n.setLocale("russia");
    EXPECT_EQ(i18n("a"), "A");
    EXPECT_THROW(i18n(""), std::invalid_argument);
}

TEST(I18n, ChoosesTheFormByCount)
{
    I18n i18n;
    i18n.load("en_us", table({"days.one", "a day", "days.other", "%{count} days"}));
    struct Case {
        double count;
        const char *text;
    };
    // The sign does not matter, so -1 takes the form for one, while 0 and 1.5 take the other.
    // Without a count the form for one is used.
    for (Case c : {Case{1, "a day"}, {-1, "a day"}, {0, "0 days"}, {2, "2 days"}, {1.5, "1.5 days"}})
        EXPECT_EQ(i18n("days", {{"count", c.count}}), c.text);
    EXPECT_EQ(i18n("days"), "a day");
}

TEST(I18n, FillsTheSlotsOfTheTextAndNoOthers)
{
    struct Case {
        const char *text;
        TextSlots values;
        const char *shown;
    };
    const std::string name = "%s %{n} 100% %d";
    // The long number is above 2^53 and odd, so a double could not carry it. 2.25 is an exact tie
    // and rounds to the even 2.2. In the last row the value itself looks like slots, and must come
    // out untouched instead of being filled again.
    for (const Case &c : std::initializer_list<Case>{
             {"%{n} left", {{"n", 3}}, "3 left"},
             {"%{ n }%%", {{"n", 2.5}}, "2.5%"},
             {"%{n}", {}, "nil"},
             {"%{n}", {{"n", "50%%"}}, "50%"},
             {"%{n}", {{"n", 12345678901234567}}, "12345678901234567"},
             {"%%{n}", {{"n", 3}}, "%{n}"},
             {"%<n>.d and %<m>.s", {{"n", 7}}, "7 and nil"},
             {"%s of %d", {"a", 5.0}, "a of 5"},
             {"%05.1f|%-3s|", {2.25, "x"}, "002.2|x  |"},
             {"%{who} beat %s", {{"who", name}, name}, "%s %{n} 100% %d beat %s %{n} 100% %d"}}) {
        SCOPED_TRACE(c.text);
        EXPECT_EQ(fillText(c.text, c.values), c.shown);
    }
    // A missing named value gives nil above, but a plain %s without a value throws, as do a stray
    // percent sign and an unfinished slot.
    for (const char *broken : {"%s", "50%", "%{n", "%<n>", "%<n>.d", "%y"})
        EXPECT_THROW(fillText(broken, {}), std::invalid_argument) << broken;
}

TEST(I18n, KeepsAValuesDirectionToItself)
{
    I18n i18n;
    i18n.load("en_us", table({"at", "%{who} (%d, 5)", "told", "News: %{news}"}));
    EXPECT_EQ(i18n("at", {{"who", "Tom"}, 3}), "Tom (3, 5)");
    // A value that runs against the language's direction is wrapped in an isolate, U+2068 to
    // U+2069, so that it cannot reorder the numbers beside it.
    const std::string place = i18n("at", {{"who", "درب"}, 3});
    EXPECT_EQ(place, "\u2068درب\u2069 (3, 5)");
    EXPECT_EQ(i18n("told", {{"news", place}}), "News: \u2068" + place + "\u2069");
    // The two closing marks without an opening one are dropped, and the opening one left at the
    // end gets its partner, so the value cannot break out of its own isolate.
    EXPECT_EQ(i18n("told", {{"news", "د\u2069\u2069ب\u2068"}}), "News: \u2068دب\u2068\u2069\u2069")
        << "what a player wrote of such marks";
    fonts().setLanguage("ar");
    EXPECT_EQ(i18n("at", {{"who", "Tom"}, 3}), "\u2068Tom\u2069 (3, 5)");
    // The direction of an isolate comes from its first strong letter, and letters in a nested
    // isolate do not count. The mark U+200F supplies one here.
    EXPECT_EQ(i18n("told", {{"news", place}}), "News: \u2068\u200F" + place + "\u2069")
        << "a value that holds only such words runs as they do";
    fonts().setLanguage("en");
}

TEST(I18n, WritesAmountsWithTheirCommaAndIdsAsTheyAre)
{
    I18n i18n;
    i18n.load("en_us", table({"army", "%{who} (%{id}) leads %{count}"}));
    // The id goes in as a string and so keeps its digits together, while the count passed as a
    // number is grouped.
    EXPECT_EQ(i18n("army", {{"who", "Tom"}, {"id", std::to_string(1000001)}, {"count", 184490}}),
              "Tom (1000001) leads 184,490");
}

TEST(I18n, LogsASlotThatLacksItsValue)
{
    I18n i18n;
    i18n.load("en_us", table({"hail", "Hail %{king}"}));
    // Has to exist before the lookup, so that it catches what the lookup logs.
    LoggedErrors errors;
    EXPECT_EQ(i18n("hail", {{"queen", "Mia"}}), "Hail nil");
    const std::string logged = errors.take();
    EXPECT_NE(logged.find("\"hail\""), std::string::npos) << logged;
    EXPECT_NE(logged.find("king"), std::string::npos) << logged;
}
