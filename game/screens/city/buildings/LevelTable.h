#pragma once
#include "engine/widget/Panel.h"
#include "game/core/ObjectId.h"

// What each level of a building brings, scrolled to the one that it has.
class LevelTable : public Panel
{
public:
    // Fills the frame, unless that is too low for a few rows or the kind has no levels to tell of.
    static void fill(Node &frame, ObjectId building);

    LevelTable(ObjectId building, Size);

private:
    void show();

    const ObjectId building;
    int shownLevel = -1;
};
