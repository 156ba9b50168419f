#pragma once
#include "game/rules/player/PlayerLT.h"
#include "game/ui/widgets/TableCell.h"

// One thing that a place in the hall of fame brings: a bonus, or a skin.
class HallPrivilegeInfocell : public TableCell
{
public:
    explicit HallPrivilegeInfocell(IdValue bonus);
    HallPrivilegeInfocell(ExteriorKind, int skin);
};
