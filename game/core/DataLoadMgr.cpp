/*
 * Runs the loading after a login and ends it with GAMEDATAREADY or GAMEDATAFAILED. CheckEventError
 * starts to listen, ItemCenterCallBack sends the first requests, and the loading is complete when
 * each manager of the table has given its notice. Silence for too long, or a library refused
 * twice, makes it fail. Refresh has to come before another round, because the trigger doesn't fire
 * again until it is refilled.
 */
#include "game/core/DataLoadMgr.h"
#include "engine/time/Scheduler.h"
#include "game/alliance/AllianceBaseMgr.h"
#include "game/alliance/AllianceExtMgr.h"
#include "game/army/ArmyMgr.h"
#include "game/barracks/BarracksMgr.h"
#include "game/buff/BuffMgr.h"
#include "game/chests/ChestsMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/equip/EquipCardMgr.h"
#include "game/guide/NewGuideMgr.h"
#include "game/task/TaskMgr.h"
#include "game/worldmap/WorldMapMgr.h"

namespace
{
constexpr double Patience = 60; // seconds without any answer

struct FirstRequest {
    const Manager *(*manager)();
    void (*ask)();
};
// Lambdas without captures turn into plain function pointers, so the table can be constexpr though
// the managers have different types.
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

DataLoadMgr &dataLoadMgr()
{
    return sharedMgr<DataLoadMgr>();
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
        // Any notice renews the patience, even a repeated one that the trigger ignores: with
        // answers at 50 and 100 seconds, the loading may last until 160.
        waitOn();
        managers.notifyEvent(notice.manager);
    });
    // Has to follow the subscription, as waitOn does nothing while notices isn't active.
    waitOn();
}

void DataLoadMgr::waitOn()
{
    if (notices.active())
        patience = scheduler().after(Patience, [this] { end(GAMEDATAFAILED); });
}

// True at the first refusal of a library, so that the caller may ask once more; at the second one
// a loading that still runs is given up.
bool DataLoadMgr::askAgain(int library)
{
    waitOn();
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
    // Both are ended before the listeners are told, so that a listener can start a new loading
    // without losing it here.
    notices.end();
    patience.end();
    listeners.tell(event);
}
