#pragma once
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/World.h"
#include "localserver/events/events.pb.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <vector>

// Two players whose phones write down what the server tells them.
class ServerTest : public testing::Test
{
protected:
    struct Phone {
        Phone(World &world, const std::string &name) : player(*world.rolesOf(name)[0])
        {
            player.toPhone = [this](const CommandMessage &message) { heard.push_back(message); };
        }
        // Sends a request and gives the answer, which comes as the action after it and is a message of the
        // same kind, unless the test says otherwise: phone.ask<Reply>(module, action, request, replyAction).
        template <class As = void, class Request,
                  class Reply = std::conditional_t<std::is_void_v<As>, Request, As>>
        Reply ask(int module, int action, const Request &request, std::optional<int> replyAction = {})
        {
            CommandMessage message(module, action, player.id);
            message.WriteBinary(request.SerializeAsString());
            EXPECT_TRUE(player.world.handle(player, message));
            return last<Reply>(module, replyAction.value_or(action + 1));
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

    // Each day of the kingdom has its bonus. On the sixth all costs less in the general shop.
    void beginDay(int day)
    {
        world.state<saved::Events>().set_founded(std::int64_t(world.now()) - day * ONE_DAY_SEC);
    }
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
