#pragma once
#include "engine/widget/PushButton.h"
#include "game/model/map/CollectSiteMgr.h"

// The star on a tile's popup. It closes the popup and asks for the bookmark's name.
class CollectSureWindow : public PushButton
{
public:
    CollectSureWindow(BookmarkRecord, Node &popup);
};
