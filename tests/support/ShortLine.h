#pragma once
#include "engine/base/Subscription.h"
#include "localserver/World.h"
#include <string>
#include <vector>

// A player's phone and the game server in one program, without a line between them: what one says, the other
// hears at the next frame.
class ShortLine
{
public:
    explicit ShortLine(const std::string &account = "anna");
    ~ShortLine();

    World world;
    Player &player;

private:
    std::vector<CommandMessage> toServer, toPhone;
    Subscription frames;
};
