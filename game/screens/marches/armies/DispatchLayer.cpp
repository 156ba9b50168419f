/*
 * Shows one march and keeps its own copy of the record. News of the map replaces that copy with
 * the one listed on a tile, found by queueID, and the countdown is then tied to the new times. The
 * window closes when the time is up, when the march is reported stopped, or after a speed-up or
 * recall is chosen and sent.
 */
#include "game/screens/marches/armies/DispatchLayer.h"
#include "engine/base/find.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/marches/armies/armyActions.h"
#include "game/screens/marches/marchTexts.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/placing.h"
#include "game/ui/widgets/Countdown.h"

DispatchLayer::DispatchLayer(MarchRecord record)
    : WindowBase({.title = i18n("mail_army"), .wType = WindowType::Custom, .Cheight = 308}),
      march(std::move(record))
{
    load("xing_jun_jie_mian.csb");
    // The record handed in may be old, and the march may be listed at either end, so both are
    // looked up before anything is shown.
    checkUpdate(march.target);
    checkUpdate(march.out);
    updateLastTime();
    lab_owner->setText(nameOfMarcher(march.armyInfo.playerID));
    lab_kind->setText(i18n(march.isReturning() ? "worldmap_back" : "worldmap_dispatching",
                           {{"place", placeText(march.target)}}));

    btn_boost->setVisible(march.armyInfo.isOwn());
    // A rally can't be called back from here, nor an army that is already on its way home.
    btn_recall->setVisible(march.armyInfo.isOwn() && !march.isReturning() &&
                           march.cate != BattleQueue_AllianceBattle);
    showTaken(*btn_recall, takenByRecall(march));
    closeGaps(*btn_boost->parent(), 16);
    btn_boost->onTap([this] {
        closeWindow();
        openSpeedUp(march);
    });
    btn_recall->onTap([this] {
        // The recall may wait for the player to get an item, and this window can be gone by then;
        // the weak reference notices that.
        recallMarch(march, [window = Weak<DispatchLayer>(this)] {
            if (window)
                window.get()->closeWindow();
        });
    });

    gViewEvent().on(this, event_worldmap_data, [this](const WorldMapData &news) {
        for (const MapPoint point : news.pointList)
            checkUpdate(point);
        // Needed after each round of news, since a replaced record can bring another timeInfo.
        updateLastTime();
    });
    gViewEvent().on(this, event_march_stop, [this](const MarchStop &stop) {
        if (stop.queueID == march.queueID)
            closeWindow();
    });
}

void DispatchLayer::checkUpdate(MapPoint point)
{
    const BlockPtr tile = worldMapMgr().GetPointData(point);
    if (!tile)
        return;
    // The starting tile lists the march in battleList, others in atkList. If the tile is unknown
    // or doesn't list it, the last known record stays.
    const auto &listed = point == march.out ? tile->battleList : tile->atkList;
    if (const auto *now = findBy(listed, march.queueID, &MarchRecord::queueID))
        march = *now;
}

void DispatchLayer::updateLastTime()
{
    follow(*lab_time, march.timeInfo, march.isReturning() ? "last_time_back" : "last_time_go",
           [this] { closeWindow(); });
}
