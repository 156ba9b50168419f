#pragma once
#include "game/ui/widgets/TableViewController.h"

// What the player's power is made of: buildings, heroes, troops and traps. It follows their changes.
class PlayerBattlePowerlayer : public Node
{
public:
    PlayerBattlePowerlayer();

private:
    static TableViewController::Rows GetAllResourceCell();

    Ref<TableViewController> list;
};
