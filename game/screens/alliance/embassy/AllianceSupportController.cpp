/*
 * Lists the member cities by distance, with the player's own row kept apart in panel_own. Loading
 * asks for the member list; when its cities change, awaitCities notes every member in it, and
 * citiesArrived crosses them off as city data come in. The list is refreshed only once nobody is
 * left, so the order isn't rebuilt with each batch.
 */
#include "game/screens/alliance/embassy/AllianceSupportController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"

namespace
{
// A city that isn't known counts as lying where the player's does.
std::vector<SupportEntry> citiesByDistance()
{
    // Without the player's own city there is no point to measure from, so the list stays empty.
    const CityItem *own = cityMgr().GetCurrentCityItem();
    if (!own)
        return {};
    const MapPoint home(own->x, own->y);
    std::vector<SupportEntry> entries;
    for (const MemberCity &member : allianceExtMgr().GetAllMemberCityList()) {
        const OtherCity *city = otherMgr().GetCityData(member.playerID, member.city);
        const MapPoint point = city ? MapPoint(city->x, city->y) : home;
        entries.push_back({member, point, getPosDistance(home, point)});
    }
    // Stable, so that cities at the same distance keep the order of the member list.
    std::ranges::stable_sort(entries, {}, &SupportEntry::distance);
    return entries;
}
}

void AllianceSupportController::loadView()
{
    setTitle(i18n("alliance_reinfoce"));
    load("alliance_support_page.csb");
    // Hidden until GetAllResourceCell meets the player's own city among the entries.
    ownRow->setVisible(false);
    panel_own->addChild(ownRow);
    list->setDelegateClass([this] { return GetAllResourceCell(); });

    // The listeners are in place before the request at the end, so its answer can't slip past
    // them.
    allianceExtMgr().addModuleEventListener(this, [this](AllianceExtChange change) {
        if (change == AllianceExtChange::cityList)
            awaitCities();
    });
    gViewEvent().on(this, event_other_city_data_receive, [this] { citiesArrived(); });
    gViewEvent().on(this, event_refresh_alliancemember_list, [] { allianceExtMgr().AllianceSupportList(); });
    allianceExtMgr().AllianceSupportList();
}

// Besides building the rows, this fills ownRow: the player's own entry goes there and never into
// the table.
TableViewController::Rows AllianceSupportController::GetAllResourceCell()
{
    TableViewController::Rows rows;
    for (const SupportEntry &entry : citiesByDistance()) {
        if (entry.member.playerID != playerMgr().GetPlayerid()) {
            rows.push_back(tableRow<AllianceSupportCell>(entry));
            continue;
        }
        ownRow->setData(entry);
        ownRow->setVisible(true);
    }
    return rows;
}

void AllianceSupportController::awaitCities()
{
    // Starts with an empty set, which drops whatever an earlier list was still waiting for.
    awaited.emplace();
    for (const MemberCity &member : allianceExtMgr().GetAllMemberCityList())
        awaited->insert(member.playerID);
}

void AllianceSupportController::citiesArrived()
{
    if (!awaited)
        return;
    // With members 1, 2 and 3 awaited, a batch for 1 and 3 leaves 2 and the list waits; a batch
    // with 2 then empties the set. It holds player ids, so one city is enough to cross a member
    // off.
    for (const OtherCity &city : otherMgr().getTempData())
        awaited->erase(city.playerID);
    if (!awaited->empty())
        return;
    awaited.reset();
    list->refreshWithLine();
}
