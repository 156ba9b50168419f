#pragma once
#include "engine/tree/Node.h"

class MiniMapview;
struct OtherCity;

// The cities of the alliance on the mini map, or the player's own without one. They appear a few at a time,
// and each tells of itself when it is tapped.
class MiniMapMembers : public Node
{
public:
    explicit MiniMapMembers(const MiniMapview &);

private:
    void drawSome();
    void addMarker(const OtherCity &);

    const MiniMapview &map; // its parent
    std::size_t index = 0;  // of the next member
    Subscription drawing;
};
