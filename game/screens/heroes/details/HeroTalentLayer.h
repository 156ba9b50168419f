#pragma once
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/ui/widgets/LayoutNode.h"

struct HeroRecord;
enum class City_Position;

// A hero's talents in a row: grey where they do nothing at its post, locked until their star. A tap tells
// what one does. The player's own heroes have the way to their next star here.
class HeroTalentLayer : public LayoutNode
{
public:
    explicit HeroTalentLayer(bool isSelfHero);
    void setData(const HeroRecord &, City_Position);

private:
    ObjectId shown;
    Part<Button> btn_talent{this, "btn_talent"};
};
