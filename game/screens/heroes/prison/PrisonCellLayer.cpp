/*
 * Shows one captive as a list row and keeps its time and place current with a tick each second.
 * setData stores a copy and fills the fixed labels; showTime, shared with the tick, fills what can
 * change. Taps work on the stored copy, so setData must come before them.
 */
#include "game/screens/heroes/prison/PrisonCellLayer.h"
#include "game/core/constants/times.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/heroes/prison/PrisonerInfoController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"

PrisonCellLayer::PrisonCellLayer()
{
    UseCSBFile("jian_yu_huandong.csb");
    part<Panel>("btn_captive").onTap([this] { openDetails(); });
    btn_goto->onTap([this] { data->isOwn ? goTo() : openDetails(); });
    every(1, [this] { showTime(); });
}

void PrisonCellLayer::setData(const Captive &captive)
{
    data = captive;
    icon->setData({captive.heroID.ObjectID, captive.lv, captive.star});
    showHeroName(*lab_name, captive.heroID.ObjectID, captive.name);
    lab_hero_level->setText(heroLevelText(captive.lv));
    lab_player->setText(
        i18n(captive.isOwn ? "prison_captor" : "prison_belong", {{"name", captive.playerInfo()}}));
    showTime();
}

void PrisonCellLayer::showTime()
{
    // The tick starts in the constructor, so it can come before setData has given the row a
    // captive.
    if (!data)
        return;
    const auto left = double(data->releaseTime->remaining());
    // Days appear only above one full day: with exactly ONE_DAY_SEC left the time still takes the
    // plain form.
    lab_time->setText(labelled(i18n("prison_release"), left > ONE_DAY_SEC
                                                           ? getTimeStringBySecondsWithDays(left)
                                                           : getTimeStringBySeconds(left)));
    const OtherCity *city = otherMgr().getCityPoint(data->playerID);
    lab_position->setText(city ? i18n("worldmap_position", {{"X", city->x}, {"Y", city->y}}) : "");
    // Without a known city an own hero's button has nowhere to jump to and is disabled. A
    // prisoner's button opens the details, which need no city, so it stays enabled.
    btn_goto->setEnabled(city || !data->isOwn);
}

void PrisonCellLayer::openDetails() const
{
    openOver<PrisonerInfoController>(*data);
}

void PrisonCellLayer::goTo() const
{
    if (const OtherCity *city = otherMgr().getCityPoint(data->playerID))
        jumpToTile({city->x, city->y});
}
