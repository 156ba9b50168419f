#pragma once
#include "game/screens/marches/tiles/TilePopup.h"

// What the popups of the throne's buildings and camps share. They follow their tile, and wait out of sight
// while a page that they have opened is shown.
class ThronePopup : public TilePopup
{
protected:
    ThronePopup(BlockPtr, double height);

    // The server has told of the tile again.
    virtual void show() = 0;

    const ThroneRecord &record() const { return *tile->throneData; }
    // Says so when the player has none.
    bool hasAlliance() const;
    void rally() const;
    // The popup closes when the army has left.
    void attack();

private:
    void tileChanged(const BlockData &);
    void giveWayToPages();

    const int pagesBelow;
    const bool onWorldMap;
};
