/*
 * Checks that preferences keep their values and kinds across a reload, and that an unreadable file
 * leaves an empty but usable store.
 */
#include "engine/files/Preferences.h"
#include "engine/files/Files.h"
#include <gtest/gtest.h>

TEST(Preferences, KeepTheirKindsFromRunToRun)
{
    preferences().set("music_setting", "off");
    preferences().set("DefaultLanguage", 12);
    preferences().set("city_scale", 0.75);
    preferences().set("isRoleSelected", true);
    ASSERT_TRUE(preferences().flush());

    // This value is not flushed, so reload() has to bring back the "off" from the file.
    preferences().set("music_setting", "lost");
    preferences().reload();
    EXPECT_EQ(preferences().text("music_setting", "on"), "off");
    EXPECT_EQ(preferences().integer("DefaultLanguage"), 12);
    EXPECT_EQ(preferences().number("city_scale"), 0.75);
    EXPECT_TRUE(preferences().flag("isRoleSelected"));
    EXPECT_EQ(preferences().text("unknown", "on"), "on");
    EXPECT_EQ(preferences().integer("music_setting", 7), 7) << "a text is no number";
}

TEST(Preferences, ADamagedFileCountsAsEmpty)
{
    // In turn: nothing at all, an object cut short, a list where an object belongs, and bytes that
    // are not UTF-8.
    for (const char *damaged : {"", "{\"a\": 1", "[1]", "\xff\xfe"}) {
        files().write(files().writable("preferences.json"), damaged);
        preferences().reload();
        EXPECT_FALSE(preferences().has("a"));
        // A damaged file must not block later writing. From the second round on, has() above also
        // shows that reload() drops this value from memory.
        preferences().set("a", 2);
        EXPECT_TRUE(preferences().flush());
    }
}
