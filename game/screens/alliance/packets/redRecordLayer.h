#pragma once
#include "engine/text/Label.h"
#include "game/model/alliance/activities/RedPackets.h"
#include "game/screens/alliance/ListTab.h"

// The red packets that the player has sent, or those from which the player has taken; the newest first.
class redRecordLayer : public ListTab
{
public:
    redRecordLayer(Size, RedPacketRecords);

private:
    Part<Node> panel_head{this, "panel_head"};
    Part<Label> lab_first{this, "lab_first"}, lab_second{this, "lab_second"};
};
