/*
 * Lists the red packets of one kind, sent or received, with one cell class for both. The layer
 * reads the records from allianceExtMgr(), wraps each with its kind and lets the cell choose what
 * its two columns and buttons show. When new records arrive, an event makes the layer read the
 * model again. From a row the player can open the packet's details or, for some sent packets, send
 * it again.
 */
#include "game/screens/alliance/packets/redRecordLayer.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/packets/RedPacketRewardLayer.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/LayoutNode.h"
#include <ranges>

namespace
{
// A cell takes a single value in setData(), so the kind has to travel with the packet.
struct Record {
    RedPacket packet;
    RedPacketRecords kind;
};

class redRecordcell : public LayoutNode
{
public:
    redRecordcell()
    {
        UseCSBFile("red_record_cell.csb");
        // Kept before offerAgain() moves the button for the first time. Were the button's current
        // place used instead, it would drift further with each refill.
        detailPlace = btn_detail->position().x;
        btn_again->onTap([this] { sendAgain(); });
        btn_detail->onTap([this] { make<RedPacketRewardLayer>(packet)->open(); });
    }

    void setData(const Record &record)
    {
        // The cell keeps a copy, and the tap handlers read it at the time of the tap, so they act
        // on the packet that the row shows now.
        packet = record.packet;
        if (record.kind == RedPacketRecords::sent)
            showSent();
        else
            showReceived();
    }

private:
    void showSent()
    {
        lab_first->setText(convertkDecimalStyle(packet.money));
        lab_second->setText(outOf(packet.memberList.size(), packet.size));
        img_luck->setVisible(false);
        // Offered only while the packet is not overdue and someone can still take a share.
        offerAgain(!RedPackets::isOverdue(packet) && packet.sharesLeft() > 0);
    }

    void showReceived()
    {
        // Null when the player has no share in the packet. The row then shows 0 gold and no luck
        // mark.
        const RedPacket::Share *own = packet.shareOf(playerMgr().GetPlayerid());
        lab_first->setText(packet.playerName);
        lab_second->setText(convertkDecimalStyle(own ? own->memberMoney : 0));
        img_luck->setVisible(own && own->isLuckKings);
        offerAgain(false);
    }

    void offerAgain(bool offered)
    {
        btn_again->setVisible(offered);
        // Alone, the details button stands halfway between both places: with 300 for itself and
        // 400 for the other, it goes to 350.
        const double middle = (detailPlace + btn_again->position().x) / 2;
        btn_detail->setPosition(offered ? detailPlace : middle, btn_detail->position().y);
    }

    void sendAgain()
    {
        // Asked again here, since the packet may have become overdue after the row was filled. The
        // button then disappears and nothing is sent.
        if (RedPackets::isOverdue(packet)) {
            popUnlockTip(i18n("lab_over_24h"));
            return offerAgain(false);
        }
        WaitingView::startWaitingWithWidget(*btn_again);
        allianceExtMgr().SendRedPacketAgain(packet.redPacketID);
    }

    RedPacket packet;
    double detailPlace = 0;
    Part<Node> img_luck{this, "img_luck"};
    Part<Label> lab_first{this, "lab_first"}, lab_second{this, "lab_second"};
    Part<Button> btn_again{this, "btn_again"}, btn_detail{this, "btn_detail"};
};
}

redRecordLayer::redRecordLayer(Size room, RedPacketRecords kind)
{
    load("red_record_tab.csb", room, {i18n("red_recode_not_result")}, [kind] {
        // Read from its end, so the model's last record becomes the top row. The function holds
        // only the kind and asks the model afresh whenever it runs.
        return rowsOf<redRecordcell>(allianceExtMgr().getRedRecordListData(kind) | std::views::reverse,
                                     [kind](const RedPacket &packet) {
                                         return Record{packet, kind};
                                     });
    });
    const bool sent = kind == RedPacketRecords::sent;
    lab_first->setText(sent ? DescriptionLT::GetName(GOLD) : i18n("red_sender"));
    lab_second->setText(sent ? i18n("recode_getPeople") : i18n("btn_getgold_title"));
    panel_head->setVisible(!isEmpty());
    // The handler does not look at which list has come, so a layer reloads on the answer for
    // either kind. The head has to be set again too, as the list may have been empty until now.
    gViewEvent().on(this, event_redPacket_recordListBack, [this] {
        reload();
        panel_head->setVisible(!isEmpty());
    });
}
