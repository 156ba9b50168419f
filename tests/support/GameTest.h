#pragma once
#include <gtest/gtest.h>

#include "game/core/screens.h"
#include "proto/CommandMessage.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"

// The game server speaks to the client.
void serverSays(int module, int action, const google::protobuf::MessageLite &);

// The managers with the game's own tables and texts, between a server that the test plays and a screen that
// it watches: the test sees what the client sends, answers as it likes, and reads what the player is told.
class GameTest : public testing::Test
{
protected:
    GameTest();
    ~GameTest();

    void say(int module, int action, const google::protobuf::MessageLite &message)
    {
        serverSays(module, action, message);
    }
    void say(int module, int action);
    // How often the client has sent this, and its latest message of the kind.
    int asked(int module, int action) const;
    CommandMessage last(int module, int action) const;
    template <class Request>
    Request request(int module, int action) const
    {
        Request message;
        EXPECT_TRUE(message.ParseFromString(std::string(last(module, action).ReadBinary())));
        return message;
    }

    // The server gives the player so much of a thing, or takes it.
    void gain(std::int64_t ObjectID, std::int64_t count, int sourceType = 0);

    std::vector<std::string> toasts, tips, messages; // the texts alone
    std::vector<Screens::Gain> gains;
    int ended = 0; // how often the veil over the screen was lifted

private:
    std::vector<CommandMessage> sent;
};
