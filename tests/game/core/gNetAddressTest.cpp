/*
 * Checks the addresses the game builds as text: their query, their escaping, their scheme and
 * whether two of them share a host.
 */
#include "game/core/gNetAddress.h"
#include "engine/files/Settings.h"
#include <gtest/gtest.h>

TEST(gNetAddress, AsksOnlyWhatItIsMeantTo)
{
    settings().set("web_host", "game.test");
    EXPECT_EQ(gNetAddress::HTTP_OFFLINESOMEFUN(gNetAddress::REQUEST_OPEN_FACEBOOK, 1000, 5),
              "https://game.test/qelphp/ControlSwitch.php?id=2&uid=1000&sid=5");
    // The openID carries its own "&szID=9", which would stand before the real szID=3 if & and =
    // were not escaped to %26 and %3D.
    EXPECT_EQ(
        gNetAddress::DEFAULTSERVER("users.test", 800, "a&szID=9 #", 3, "1+1="),
        "https://users.test/ServerList?cmd=0x1001&action=0x03&appID=800&openID=a%26szID%3D9%20%23&szID=3"
        "&nss=1%2B1%3D");
}

TEST(gNetAddress, SpeaksPlainHttpWithThisMachineOnly)
{
    for (const auto &[given, used] : {std::pair{"http://game.test/a?b", "https://game.test/a?b"},
                                      {"https://127.0.0.1:8090/a", "http://127.0.0.1:8090/a"},
                                      {"http://127.0.0.1.evil.test/", "https://127.0.0.1.evil.test/"},
                                      {"http://localhost:1@evil.test/", "https://localhost:1@evil.test/"},
                                      {"", ""}})
        EXPECT_EQ(gNetAddress::secured(given), used);
    EXPECT_TRUE(gNetAddress::haveOneHost("https://game.test/news?x", "https://game.test"));
    EXPECT_FALSE(gNetAddress::haveOneHost("https://game.test.evil.test/", "https://game.test/"));
}
