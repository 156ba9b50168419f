/*
 * Builds a page of three tabs: the red packets and pigeons that the player owns, the packets sent
 * and the packets received. loadView() hands each tab a function that makes its content for a
 * given size, and then requests both record lists. The first tab also leads to a table of what
 * purchases bring and to the page for buying.
 */
#include "game/screens/alliance/packets/redAndhomerController.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/screens/alliance/packets/redRecordLayer.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/MoreInformation.h"

namespace
{
void showWhatPurchasesBring()
{
    InfoSection table{.tbHead = {i18n("recharge_once_num"), i18n("get_red"), i18n("get_pigeom")}};
    for (const RechargePack &pack : RechargeLT::GetStandardPacks()) {
        const double packets = valueOf(pack.ROther, Red_Count),
                     pigeons = valueOf(pack.ROther, CARRIER_PIGEON);
        // A pack that brings either of the two gets a row, with 0 for the one it lacks: 0 packets
        // and 2 pigeons are listed, 0 and 0 are left out.
        if (packets > 0 || pigeons > 0)
            table.tbData.push_back(
                {rechargeMgr().priceText(pack.productID, pack.ROriginalAmount), packets, pigeons});
    }
    const WindowFrame frame{.title = i18n("red_pigeon"), .wType = WindowType::Custom, .Cheight = 500};
    make<MoreInformation>(MoreInformation::Contents{.frame = frame, .info = {table}, .evenColumns = true})
        ->open();
}

Ref<Node> redAndhomerLayer(Size room)
{
    // The count is read while the layer is being built, and nothing here refreshes it afterwards.
    const auto owned = [](std::int64_t goods) {
        return i18n("items_lab_own", {{"num", playerMgr().GetGoodsCount(goods)}});
    };
    Ref<Node> layer = layouts().make("redAndhomer.csb", room);
    layer->part<Label>("lab_red_own").setText(owned(Red_Count));
    layer->part<Label>("lab_homer_own").setText(owned(CARRIER_PIGEON));
    layer->part<CommonBottomLayer>("bottom").setButtons(
        {{i18n("details"), showWhatPurchasesBring},
         {i18n("tip_error_recharge_title"), [] { openPage(FirstPayPage); }, "btn_gold.png"}});
    return layer;
}

// The kind is a template argument so that each instance is a plain function of the size, in the
// same form as redAndhomerLayer(), and can stand in the list of tabs.
template <RedPacketRecords kind>
Ref<Node> recordsOf(Size room)
{
    return make<redRecordLayer>(room, kind);
}
}

void redAndhomerController::loadView()
{
    setTitle(i18n("red_pigeon"));
    load("red_pigeon_page.csb");
    panel_tab->setTabs(*tabs, {{i18n("goods_detail"), redAndhomerLayer},
                               {i18n("red_send_recode"), recordsOf<RedPacketRecords::sent>},
                               {i18n("red_get_recode"), recordsOf<RedPacketRecords::received>}});
    // Both lists are requested at once, whichever tab is in front. A record tab built before the
    // answer shows what the model holds by then and reloads on event_redPacket_recordListBack.
    allianceExtMgr().OpenRecordData(RedPacketRecords::sent);
    allianceExtMgr().OpenRecordData(RedPacketRecords::received);
}
