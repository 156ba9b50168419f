#pragma once
#include "game/rules/player/PlayerLT.h"
#include "game/ui/widgets/LayoutNode.h"

// One thing that a place in the hall of fame brings: a bonus, or a skin.
class HallPrivilegeInfocell : public LayoutNode
{
public:
    explicit HallPrivilegeInfocell(IdValue bonus);
    HallPrivilegeInfocell(ExteriorKind, int skin);
};
