#pragma once
#include "engine/tree/Node.h"

// One of everything that may come into sight on the map, drawn once under the ground while the clouds still
// hide it. So their textures are in the graphics memory and their animations are read before the player
// drags, and the first army or shield that he meets costs no frame.
class MapBackstage : public Node
{
public:
    MapBackstage();

private:
    void drawChildren(Canvas &, const Look &) override;
};
