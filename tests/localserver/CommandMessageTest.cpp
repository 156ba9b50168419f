/*
 * Sends four values through encode and decode, reads past the end of a message, and checks how
 * commands are named for the log and tied to the type they carry. The reads have to follow the
 * order of the writes.
 */
#include "proto/CommandMessage.h"
#include "proto/globalcmd.h"
#include <gtest/gtest.h>
#include <stdexcept>
#include <string_view>

TEST(CommandMessage, CarriesItsValuesInOrder)
{
    CommandMessage sent(CMD_STORE_HOUSE, CTS_USE_MARQUEE, 7000000001);
    sent.WriteByte(200);
    sent.WriteInt(-5);
    sent.WriteString("مرحبا");
    // The length is given because the literal holds a zero byte, at which a view made from the
    // bare pointer would end: one byte instead of three.
    sent.WriteBinary(std::string_view("a\0b", 3));

    auto received = CommandMessage::decode(sent.encode());
    ASSERT_TRUE(received);
    EXPECT_EQ(received->Cmd(), CMD_STORE_HOUSE);
    EXPECT_EQ(received->Action(), CTS_USE_MARQUEE);
    EXPECT_EQ(received->TargetID(), 7000000001);
    EXPECT_EQ(received->ReadByte(), 200);
    EXPECT_EQ(received->ReadInt(), -5);
    EXPECT_EQ(received->ReadString(), "مرحبا");
    EXPECT_EQ(received->ReadBinary(), std::string_view("a\0b", 3));
    EXPECT_FALSE(received->failed());
}

TEST(CommandMessage, ReadsNothingPastItsEnd)
{
    EXPECT_FALSE(CommandMessage::decode("too short"));

    CommandMessage message;
    message.WriteInt(0xffffffff); // read as a block, it claims to be 4 GB long
    EXPECT_EQ(message.ReadBinary(), "");
    EXPECT_TRUE(message.failed());
    EXPECT_EQ(message.ReadByte(), 0) << "nothing is read after a failure";
}

TEST(globalcmd, NamesCommandsForTheLog)
{
    EXPECT_EQ(commandName(CMD_CITY_MODULE, 22), "CMD_CITY_MODULE CTS_MOVE_CITY");
    // A known command with an unknown action keeps the action's number. With neither known, as in
    // 1 and 2, both numbers stay.
    EXPECT_EQ(commandName(8206, 0), "CMD_MANAGER_NOTIFY_CLIENT_KICKEDOFF 0");
    EXPECT_EQ(commandName(1, 2), "1 2");
}

TEST(globalcmd, KnowsWhatACommandCarries)
{
    mustCarry(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, "tutorial.ShopPB");
    EXPECT_THROW(mustCarry(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY, "tutorial.UsePB"), std::logic_error);
    EXPECT_THROW(mustCarry(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, "tutorial.UsePB"), std::logic_error);
}
