/*
 * Shows one red packet: its sender, the shares and gold that are left, and a row for each share
 * taken. The constructor fills everything from the packet it is given and adds no listener, so the
 * window does not follow later changes.
 */
#include "game/screens/alliance/packets/RedPacketRewardLayer.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/player/OtherMgr.h"
#include "game/ui/widgets/LayoutNode.h"

namespace
{
class redRewardcell : public LayoutNode
{
public:
    redRewardcell() { UseCSBFile("red_reward_cell.csb"); }
    void setData(const RedPacket::Share &share)
    {
        lab_member->setText(share.memberName);
        img_luck->setVisible(share.isLuckKings);
        lab_money->setText(convertkDecimalStyle(share.memberMoney));
    }

private:
    Part<Label> lab_member{this, "lab_member"}, lab_money{this, "lab_money"};
    Part<Node> img_luck{this, "img_luck"};
};
}

RedPacketRewardLayer::RedPacketRewardLayer(const RedPacket &packet)
    : WindowBase({.title = i18n("lab_redPacket_title"), .wType = WindowType::Custom, .Cheight = 560})
{
    load("RedPacketReward.csb");
    showSender(packet);
    // What is left comes first, then the whole: a packet of 10 shares with 7 taken shows 3 out of
    // 10.
    lab_shares->setText(outOf(packet.sharesLeft(), packet.size));
    lab_gold->setText(outOf(packet.goldLeft(), packet.money));
    // The function keeps its own copy of the shares, because `packet` is a reference to the
    // caller's object, which may change or be gone when the list asks for its rows.
    list->setDelegateClass([shares = packet.memberList] { return rowsOf<redRewardcell>(shares); });
}

void RedPacketRewardLayer::showSender(const RedPacket &packet)
{
    lab_name->setText(otherMgr().nameOf(packet.playerID, packet.playerName));
    portrait->setPlayer(packet.playerID);
}
