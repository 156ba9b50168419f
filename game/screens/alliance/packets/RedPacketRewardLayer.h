#pragma once
#include "game/model/alliance/activities/RedPackets.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include "game/ui/widgets/TableViewController.h"

// A red packet as it was when the window opened: its sender, what is left, and who took how much.
class RedPacketRewardLayer : public WindowBase
{
public:
    explicit RedPacketRewardLayer(const RedPacket &);

private:
    void showSender(const RedPacket &);

    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_name{this, "lab_name"}, lab_shares{this, "lab_shares"}, lab_gold{this, "lab_gold"};
    Part<TableViewController> list{this, "list"};
};
