#pragma once
#include "game/core/Manager.h"

// The adviser, who tells the player what is worth doing.
class ToDoMgr : public Manager
{
public:
    void Refresh() override {}

    // Offers the shop that makes up for a loss: 10 a lost battle, 11 a fallen hero, 12 fallen troops.
    void RevengepopTodoLayer(int /*loss*/) {}
};

ToDoMgr &toDoMgr();
