#pragma once
#include "engine/widget/Button.h"
#include "game/model/map/CollectSiteMgr.h"

// The star on a tile's popup. It closes the popup and asks for the bookmark's name.
class CollectSureWindow : public Button
{
public:
    CollectSureWindow(BookmarkRecord, Node &popup);
};
