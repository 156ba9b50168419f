#pragma once
#include "game/core/screens.h"
#include "proto/StoreHouse.pb.h"
#include "support/Overheard.h"
#include <gtest/gtest.h>
#include <string>
#include <vector>

// The managers with the game's own tables and texts, between a server that the test plays and a screen that
// it watches: the test sees what the client sends, answers as it likes, and reads what the player is told.
class GameTest : public testing::Test, protected Overheard
{
protected:
    GameTest();

    void say(int module, int action, const google::protobuf::MessageLite &message)
    {
        serverSays(module, action, message);
    }
    void say(int module, int action);

    // The server gives the player so much of a thing, or takes it.
    void gain(std::int64_t ObjectID, std::int64_t count, int sourceType = 0);

    std::vector<std::string> toasts, tips, messages; // the texts alone
    std::vector<Screens::Gain> gains;
};
