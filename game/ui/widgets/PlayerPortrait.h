#pragma once
#include "engine/tree/Sprite.h"
#include <string>

// A player's portrait in its frame, as large as the node. Who isn't known yet has the first one until the
// server has told. In a layout:
//   <widget class="PlayerPortrait" name="portrait" width="92" height="92"/>
class PlayerPortrait : public Node
{
public:
    PlayerPortrait();
    void setPlayer(std::int64_t playerID);
    // One that is known by its number.
    void setPortrait(int portrait);
    // Somebody else's, such as a guard's.
    void setPictures(const std::string &ground, const std::string &face);

    void setSize(Size) override;
    using Node::setSize;

private:
    std::int64_t player = 0;
    Ref<Sprite> frame = make<Sprite>(), picture = make<Sprite>();
};
