#pragma once
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/World.h"
#include <gtest/gtest.h>

// Two players whose phones write down what the server tells them.
class ServerTest : public testing::Test
{
protected:
    struct Phone {
        Phone(World &world, const std::string &name) : player(*world.rolesOf(name)[0])
        {
            player.toPhone = [this](const CommandMessage &message) { heard.push_back(message); };
        }
        // Sends a request and gives the last answer of that kind.
        template <class Reply, class Request>
        Reply ask(int module, int action, const Request &request, int replyAction)
        {
            CommandMessage message(module, action, player.id);
            message.WriteBinary(request.SerializeAsString());
            EXPECT_TRUE(player.world.handle(player, message));
            return last<Reply>(module, replyAction);
        }
        template <class Reply>
        Reply last(int module, int action)
        {
            Reply reply;
            const auto found = std::find_if(heard.rbegin(), heard.rend(), [&](const CommandMessage &message) {
                return message.Cmd() == module && message.Action() == action;
            });
            if (found == heard.rend())
                ADD_FAILURE() << "no " << commandName(module, action);
            else
                reply.ParseFromString(std::string(CommandMessage(*found).ReadBinary()));
            return reply;
        }

        Player &player;
        std::vector<CommandMessage> heard;
    };

    void pass(double seconds)
    {
        scheduler().advance(seconds);
        world.tick();
    }

    const struct Installed {
        Installed() { files().setSearchFolders({ASSETS}); }
    } installed; // before the players, whom the tables equip
    World world;
    Phone anna{world, "anna"}, ben{world, "ben"};
};
