#pragma once
#include "game/core/Manager.h"

// The adviser, who tells the player what is worth doing.
class ToDoMgr : public Manager
{
public:
    void Refresh() override {}

    // Offers the shop that makes up for a loss: 10 a lost battle, 11 a fallen hero, 12 fallen troops.
    void RevengepopTodoLayer(int /*loss*/) {}
    // Looks for what is worth doing, and says it.
    void refreshToDoList() {}
    void popTodoLayer() {}

    int tipTime = 1;    // the more often the adviser has spoken, the rarer
    bool tipTag = true; // the adviser may speak
};

ToDoMgr &toDoMgr();
