/*
 * Sends the first requests of a login and waits until the managers behind them have reported.
 * CheckEventError has to come before ItemCenterCallBack, as notices count only while it listens.
 * Each notice or refusal starts the patience anew, and each way out goes through end, which tells
 * the listeners whether the data is ready or has failed.
 */
#include "game/model/login/DataLoadMgr.h"
#include "engine/time/Scheduler.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"

namespace
{
constexpr double Patience = 60; // seconds without any answer

struct FirstRequest {
    const Manager *(*manager)();
    void (*ask)();
};
// Lambdas without captures become plain function pointers, so the table is built at compile time
// and no manager is touched before its row is used.
template <auto manager, auto request>
constexpr FirstRequest asks = {[]() -> const Manager * { return &manager(); },
                               [] { (manager().*request)(); }};

constexpr FirstRequest firstRequests[] = {
    asks<taskMgr, &TaskMgr::InitTask>,
    asks<buffMgr, &BuffMgr::ReqBuffList>,
    asks<equipCardMgr, &EquipCardMgr::ReqMergeEquipList>,
    asks<worldMapMgr, &WorldMapMgr::Init>,
    asks<barracksMgr, &BarracksMgr::Init>,
    asks<armyMgr, &ArmyMgr::ReqArmyList>,
    asks<allianceBaseMgr, &AllianceBaseMgr::Init>,
    asks<allianceExtMgr, &AllianceExtMgr::GetAllianceRequestHelpList>,
    asks<newGuideMgr, &NewGuideMgr::RequestNewGuideData>,
    asks<chestsMgr, &ChestsMgr::ReqChestsData>,
};

std::set<const Manager *> firstManagers()
{
    std::set<const Manager *> managers;
    for (const FirstRequest &request : firstRequests)
        managers.insert(request.manager());
    return managers;
}
}

DataLoadMgr::DataLoadMgr() : managers(firstManagers(), [this] { end(GAMEDATAREADY); }) {}

void DataLoadMgr::Refresh()
{
    managers.refreshEventsTrigger();
    refused.clear();
    notices.end();
    patience.end();
}

void DataLoadMgr::CheckEventError()
{
    screens().startLoading("loading_texture");
    notices = gViewEvent().on(event_initnotice, [this](const InitNotice &notice) {
        // The time is renewed before the notice is passed on, since that notice may finish the
        // loading, and end then stops the new timer.
        waitOn();
        managers.notifyEvent(notice.manager);
    });
    waitOn();
}

void DataLoadMgr::waitOn()
{
    // Once the loading is over no timer may start, or it would report a failure a minute later.
    if (notices.active())
        patience = scheduler().after(Patience, [this] { end(GAMEDATAFAILED); });
}

bool DataLoadMgr::askAgain(int library)
{
    waitOn();
    // The first refusal of a library allows another try; the second one for the same library gives
    // up and fails a loading that still runs.
    if (refused.insert(library).second)
        return true;
    if (notices.active())
        end(GAMEDATAFAILED);
    return false;
}

void DataLoadMgr::ItemCenterCallBack()
{
    for (const FirstRequest &request : firstRequests)
        request.ask();
}

void DataLoadMgr::end(Event event)
{
    // Both are ended before anybody is told, so that a listener may start a new loading without
    // having it cut off here.
    notices.end();
    patience.end();
    listeners.tell(event);
}
