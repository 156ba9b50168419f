#include "game/core/gNetAddress.h"
#include "engine/files/Settings.h"
#include <gtest/gtest.h>

TEST(gNetAddress, AsksOnlyWhatItIsMeantTo)
{
    settings().set("web_host", "game.test");
    EXPECT_EQ(gNetAddress::HTTP_OFFLINESOMEFUN(gNetAddress::REQUEST_OPEN_FACEBOOK, 1000, 5),
              "http://game.test/qelphp/ControlSwitch.php?id=2&uid=1000&sid=5");
    EXPECT_EQ(gNetAddress::DEFAULTSERVER("users.test", 800, "a&szID=9 #", 3, "1+1="),
              "http://users.test/ServerList?cmd=0x1001&action=0x03&appID=800&openID=a%26szID%3D9%20%23&szID=3"
              "&nss=1%2B1%3D");
}
