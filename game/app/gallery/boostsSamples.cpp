/*
 * Plays the server to the boost screens: property ids and their shares are packed into a message,
 * passed to hear(), and the screens are then opened. The common set-up and crown() both go through
 * tellOf(), and each sends a whole list, not a change to an earlier one.
 */
#include "game/app/gallery/Samples.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/queues.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/boosts/BuffItemController.h"
#include "game/screens/boosts/BuffResourcesController.h"
#include "game/screens/boosts/BuffShopController.h"
#include "game/screens/boosts/PopBuffTipLayer.h"
#include "game/ui/effects/nodeEffects.h"
#include "proto/BuffPB.pb.h"
#include "proto/globalcmd.h"
#include <vector>

namespace
{
using Boosts = std::vector<std::pair<int, double>>;
const Boosts bought = {{451, 0.2}, {417, 0.25}, {455, 1.0}};

void tellOf(const Boosts &boosts)
{
    // Called only for its effect: the manager exists before hear() passes the list on.
    buffMgr();
    tutorial::BuffPropertyListPB list;
    int id = 20, left = 4000;
    for (const auto &[bonus, share] : boosts) {
        auto &buff = *list.add_bufflist();
        buff.set_bufftype(int(bonus == PropertyAdditionID::ThroneWarTitleBuff ? BT_World : BT_Personal));
        auto &gives = *buff.add_addproperty();
        gives.set_addpropertyid(bonus);
        gives.set_value(share);
        // Each boost gets its own id and time: the first has id 21 with 4000 of 86400 seconds
        // left, the second id 22 with 13000.
        fillTime(*buff.mutable_timeinfo(), ++id, NoDefineQue, left, 86400);
        left += 9000;
    }
    hear(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
}

void crown()
{
    // A copy, so that bought keeps its three entries for the common set-up.
    Boosts boosts = bought;
    boosts.emplace_back(PropertyAdditionID::ThroneWarTitleBuff, ThroneWarMgr::King);
    tellOf(boosts);
}
}

Samples boostsSamples()
{
    // The set-up sends 451, 417 and 455 but not 416, so production_none asks for a boost the
    // player was not given.
    return {[] { tellOf(bought); },
            {
                {"boosts", crown, [] { push(make<BuffShopController>()); }},
                {"boost", [] { push(make<BuffItemController>(451)); }},
                {"production", [] { push(make<BuffResourcesController>(417)); }},
                {"production_none", [] { push(make<BuffResourcesController>(416)); }},
                {"boost_tips",
                 [] {
                     const auto show = [](Ref<PopBuffTipLayer> tip, double y) {
                         tip->setPosition((640 - tip->width()) / 2, y);
                         tip->popUp();
                         // The tip is moved away here, so its place and popUp() have to come
                         // first.
                         addWidgetToCurWindow(std::move(tip), Layer::Windows);
                     };
                     show(PopBuffTipLayer::production(417, 1800, 2700), 650);
                     show(make<PopBuffTipLayer>(std::vector<int>{451, 417, 455}), 400);
                 }},
            }};
}
