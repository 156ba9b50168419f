#pragma once
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/TableViewController.h"

// All portraits that a player may choose; the one in use is marked.
class SetIconWindow : public WindowBase
{
public:
    SetIconWindow();

private:
    static TableViewController::Rows GetAllResourceCell();

    Ref<TableViewController> list;
};
