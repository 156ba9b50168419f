/*
 * Lets the player set the number of shares and the gold of a red packet, and sends it to the
 * alliance. A change of either counter runs refresh(), which writes both numbers anew. send()
 * reads the counters once more, and the window closes when the request is over.
 */
#include "game/screens/alliance/packets/RedPacketLayer.h"
#include "engine/tree/Sprite.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/ui/WaitingView.h"

RedPacketLayer::RedPacketLayer()
    : WindowBase({.title = i18n("lab_redPacket_title"),
                  .wType = WindowType::Custom,
                  .Cheight = 460,
                  .isLight = true})
{
    load("RedBagSelect_json.csb");
    part("value_1").part<Sprite>("img_value").setPicture("red_packet.png");
    part("value_2").part<Sprite>("img_value").setPicture("gold_HD.png");
    // Both counters begin at their least value. The handlers are added only afterwards, so
    // refresh() is called once by hand to fill the labels.
    redNum.set(RedPacket::MinRedNum, RedPacket::MaxredNum, RedPacket::MinRedNum);
    CountNum.set(RedPacket::MinCountNum, RedPacket::MaxCountNum, RedPacket::MinCountNum);
    redNum.onChange([this] { refresh(); });
    CountNum.onChange([this] { refresh(); });
    refresh();
    btn_send->onTap([this] { send(); });
}

void RedPacketLayer::refresh()
{
    lab_value_1->setText(convertkDecimalStyle(redNum.count()));
    lab_value_2->setText(convertkDecimalStyle(CountNum.count()));
}

void RedPacketLayer::send()
{
    // Checked before the waiting begins, so a refusal leaves the window open and the button
    // usable. Owning exactly the chosen sum is enough.
    if (bagMgr().GetCountByOID(GOLD) < CountNum.count())
        return say(i18n("tip_errdefine_102"));
    WaitingView::startWaiting(&*btn_send);
    // Gold goes first and shares second, against the order on the screen. Both are int, so a swap
    // would still compile.
    allianceExtMgr().sendRedPacket(int(CountNum.count()), int(redNum.count()));
    whenOver(this, [this] { closeWindow(); });
}
