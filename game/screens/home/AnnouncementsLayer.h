#pragma once
#include "engine/tree/Node.h"

// The operators' news for the player's kingdom: a web page over everything, whose links lead into the game.
class AnnouncementsLayer : public Node
{
public:
    AnnouncementsLayer();
    static void open();

private:
    void follow(int number);
    void close();
};
