/*
 * Keeps the player's cities in step with the server and sends the player's orders for them.
 * Requests change almost nothing locally: replies mainly report refusals and success, while
 * separate notices carry the new state into CityItem. Whole reports pass through SetData, AddData
 * and UpdateData, which compare the city before and after to decide which events to send. Two
 * things bridge a request and its later outcome: hasExecuted links an execution to the prison news
 * that follows, and harvest links a resource notice to the reply that comes after it.
 */
#include "game/model/city/CityMgr.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "engine/time/Scheduler.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/questions.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/goods/ItemMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/player/LvUpMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/events/todaysShare.h"
#include "proto/BuildPB.pb.h"
#include "proto/NamePB.pb.h"
#include "proto/PrisonPB.pb.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"
#include <tuple>

namespace
{
// The city has its own words for some refusals.
struct Refusal {
    // Compared with the error of the reply; the first match in a list wins.
    int err;
    // A key for i18n, looked up only when the refusal really happens.
    const char *text;
};
// Errors that the caller's list doesn't name fall through to the general handling, so a list needs
// only the cases with special wording.
void refuse(int err, std::initializer_list<Refusal> own)
{
    for (const Refusal &refusal : own)
        if (refusal.err == err)
            return ErrHandle::Handle(err, i18n(refusal.text));
    ErrHandle::Handle(err);
}
}

CityMgr::CityMgr() : QueueOwner{BuildingProQue}
{
    // These functions ask for the city anew at each call, so they follow a change of the current
    // city without being registered again.
    itemMgr().cityStores = [this](std::int64_t resource) { return city().GetResourceCount(resource); };
    buffMgr().addShare(&BonusParts::buildings,
                       [this](int bonus, auto &) { return city().GetPercentage(bonus); });
    buffMgr().addShare(&BonusParts::execution,
                       [this](int bonus, auto &) { return city().GetExecuteBuff(bonus); });
    buffMgr().addShare(&BonusParts::events, [](int bonus, auto &) { return todaysShare(ownRealm(), bonus); });
    // Notices that carry state. They arrive unasked as well as after an order, and they are what
    // changes the stored buildings, stores and troops.
    on(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, &CityMgr::buildingsChanged);
    on(CMD_CITY_MODULE, STC_UPDATE_CITY_STATE, &CityMgr::stateChanged);
    on(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, &CityMgr::prisonChanged);
    on(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, &CityMgr::resourcesChanged);
    on(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, &CityMgr::troopsChanged);

    // Replies to orders. A granted order to build needs no work here, because the new building
    // arrives through buildingsChanged.
    on(CMD_CITY_MODULE, STC_CREATE_BUILDING_BACK, &CityMgr::created);
    on(CMD_CITY_MODULE, STC_UPGRADE_BUILDING_BACK, &CityMgr::upgraded);
    on<tutorial::BuildingDataPB>(CMD_CITY_MODULE, STC_DEMOLISH_BUILDING_BACK, [](const auto &reply) {
        if (reply.err() != Err_None)
            refuse(reply.err(), {{Err_Building_Queue_Is_Full, "tip_error_buildqueue_is_full"}});
        gViewEvent().dispatch(event_Power_Update);
    });
    // The building itself comes with its own notice.
    onRefusal<tutorial::BuildingDataPB>(CMD_CITY_MODULE, STC_BUING_SPEED_UP_BY_VIP_BACK);
    on(CMD_CITY_MODULE, STC_COLLECT_GOLD_BACK, &CityMgr::collected);
    onGranted(CMD_CITY_MODULE, STC_CHANGE_CITY_NAME_BACK, &CityMgr::renamed);
    onRefusal<tutorial::UsePB>(CMD_CITY_MODULE, STC_RECOVER_PROSPERITY_Back);
    onGranted<tutorial::PrisonRequestPB>(CMD_CITY_MODULE, STC_RELEASE_HERO_BACK,
                                         [](auto &) { gViewEvent().dispatch(event_refresh_prison_data); });
    on(CMD_CITY_MODULE, STC_EXECUTED_HERO_BACK, &CityMgr::executed);
    on(CMD_CITY_MODULE, STC_DONATE_SLAVE_TO_OTHER_BACK, &CityMgr::donated);
    onGranted<tutorial::OpenCollectGoldMinePB>(CMD_CITY_MODULE, STC_BEGIN_COLLECT_GOLDMINE, [](auto &) {
        gViewEvent().dispatch(event_Produce_Gold_Ore_Back);
    });
    on(CMD_CITY_MODULE, STC_REQUEST_LIMIT_ACTIVITY_BACK, &CityMgr::activitiesArrived);
    on(CMD_HERO_MODULE, STC_BLACKMAIL_HERO_BACK, &CityMgr::ransomAsked);
    on(CMD_HERO_MODULE, STC_PAYRANSOM_BACK, &CityMgr::ransomPaid);
    // The demand is only remembered here, with who makes it, for which hero and for how much;
    // Refresh drops it.
    onGranted<tutorial::BlackailHeroPB>(CMD_HERO_MODULE, STC_BE_BLACKMAILED, [this](const auto &notice) {
        extortion = {notice.playerid(), ObjectId(notice.heroid()), notice.money()};
    });
}

void CityMgr::Refresh()
{
    // Everything that belongs to one player's session goes, including the marks that wait for a
    // reply, so that a late answer can't be matched with an order given before.
    cities.clear();
    levelBefore = 1;
    harvest.reset();
    hasExecuted = false;
    extortion.reset();
    activities.clear();
    meals.end();
}

const CityItem &CityMgr::city() const
{
    // An empty city stands in until the first report, so readers needn't test for null: it has no
    // buildings, and their levels read as 0. Code that changes a city or sends orders asks
    // currentCity instead and stops when there is none.
    static const CityItem none{ObjectId()};
    const CityItem *known = GetCurrentCityItem();
    return known ? *known : none;
}

int CityMgr::castleLevel() const
{
    return city().GetBuildingLevel(Build_Cate::Build_Castle);
}

// The city as the server tells of it.

void CityMgr::SetData(const tutorial::CityDataPB &data)
{
    // A whole report is also the list of what still exists. The missing buildings are collected
    // first and erased in a second loop, since erasing during the walk would invalidate the
    // iterator.
    std::vector<ObjectId> gone;
    if (CityItem *city = findIn(cities, ObjectId(data.cityid()))) {
        const auto idOf = [](const auto &sent) { return ObjectId(sent.buildingid()); };
        for (const auto &[id, building] : city->buildings)
            if (!std::ranges::count(data.buildinglist(), id, idOf))
                gone.push_back(id);
        for (const ObjectId id : gone) {
            city->buildings.at(id).SetTimeInfo({});
            city->buildings.erase(id);
        }
    }
    AddData(data);
    // Told only after AddData, so that whoever listens finds the city already in its new state.
    for (const ObjectId id : gone)
        dispatchModuleEvent({OperateType::REMOVE, id.ObjectID, id.PrivateID});
}

void CityMgr::AddData(const tutorial::CityDataPB &data)
{
    // Set before UpdateData, which passes the troops on to the barracks only for the current city.
    current = ObjectId(data.cityid());
    const CityItem &city = cities.try_emplace(current, current).first->second;
    // For a city just created this is empty, and the first report then sends no event for each
    // building. On later reports the difference is told.
    const auto before = lookAt(city);
    UpdateData(data);
    if (!before.empty())
        tellWhatChanged(before, lookAt(city));
    // The troops eat between the server's reports of the stores.
    constexpr double MealTime = 5;
    meals = scheduler().every(MealTime, [this] {
        for (auto &[id, city] : cities)
            city.eatFood();
    });
}

CityMgr::BuildingLooks CityMgr::lookAt(const CityItem &city)
{
    // Copies the values instead of keeping pointers, so the picture stays as it was while the city
    // is updated. Only level, state and the identity of the running work count as a change; a new
    // amount of resources doesn't.
    BuildingLooks looks;
    for (const auto &[id, building] : city.buildings)
        looks[id] = {building.Lv, building.state, building.timeInfo->timeID};
    return looks;
}

// After a time without news. Who looks at a building that is as it was hears nothing.
void CityMgr::tellWhatChanged(const BuildingLooks &before, const BuildingLooks &now) const
{
    // Walks the present buildings only, so a vanished one isn't noticed here; SetData reports
    // those. A building of level 4 that is now 5 gives CHANGE, one without an earlier look gives
    // ADD.
    for (const auto &[id, is] : now)
        if (const auto was = before.find(id); was == before.end() || was->second != is)
            dispatchModuleEvent(
                {was == before.end() ? OperateType::ADD : OperateType::CHANGE, id.ObjectID, id.PrivateID});
}

void CityMgr::UpdateData(const tutorial::CityDataPB &data)
{
    const ObjectId id(data.cityid());
    CityItem *city = findIn(cities, id);
    if (!city)
        return;
    // Called once before and once after the update. It has to return copies, because references
    // into the city would compare equal to themselves.
    const auto look = [city] { return std::tuple(city->Lv, city->state, city->x, city->y, lookAt(*city)); };
    const auto before = look();
    const auto posts = city->positions;
    city->update(data);
    // Comes after the update because the bonuses shown after an execution depend on the level of
    // the altar, which the same message may change.
    setPrisonData(*city, data.prisondata());
    if (id == current)
        barracksMgr().UpdateData(city->troops);
    if (city->positions != posts)
        heroMgr().tell({});
    if (look() != before)
        dispatchObjectIDEvent({id.ObjectID, id.PrivateID});
}

void CityMgr::troopsChanged(const tutorial::CityDataPB &notice)
{
    if (CityItem *city = findIn(cities, ObjectId(notice.cityid()))) {
        city->setTroops(notice);
        barracksMgr().UpdateData(city->troops);
    }
}

const BuildingItem *CityMgr::GetBuilding(ObjectId id) const
{
    return city().GetBuilding(id);
}

void CityMgr::SetCityPos(int x, int y)
{
    // Changes only the stored tile and sends neither a request nor an event.
    if (CityItem *city = currentCity()) {
        city->x = x;
        city->y = y;
    }
}

void CityMgr::SetPosition(ObjectId hero, ObjectId replaced, City_Position post)
{
    CityItem *city = currentCity();
    if (!city)
        return;
    // The reference stays good through the loop: the map gains no entry there, and only the lists
    // inside it change.
    auto &holders = city->positions[post];
    std::erase(holders, replaced);
    // The hero leaves whatever post he held, so he can't stand twice. If he came from another
    // post, the replaced hero takes it over: with A at one post and B at another, putting A in B's
    // place moves B to A's. A replaced id with ObjectID 0 means that nobody gives way.
    for (auto &[former, heroes] : city->positions)
        if (std::erase(heroes, hero) && replaced.ObjectID && former != post)
            heroes.push_back(replaced);
    holders.push_back(hero);
}

int CityMgr::GetPositionMaxLv(City_Position post) const
{
    // A post without heroes gives 0.
    int best = 0;
    for (const ObjectId hero : city().GetHeroListByPosition(post))
        best = std::max(best, heroMgr().GetLevel(hero));
    return best;
}

void CityMgr::buildingsChanged(const tutorial::CityDataPB &notice)
{
    const ObjectId cityID(notice.cityid());
    CityItem &city = cities.try_emplace(cityID, cityID).first->second;
    // Any word other than the two known ones counts as a change of a building that must already
    // exist.
    const auto typeOf = [](const tutorial::BuildingPB &sent) {
        return sent.operation() == "ADD"      ? OperateType::ADD
               : sent.operation() == "REMOVE" ? OperateType::REMOVE
                                              : OperateType::CHANGE;
    };
    for (const auto &sent : notice.buildinglist()) {
        const ObjectId id(sent.buildingid());
        const OperateType type = typeOf(sent);
        // An added building starts from a fresh item, even if an entry with the same id is left
        // over, so nothing of the old one survives.
        if (type == OperateType::ADD)
            city.buildings.insert_or_assign(id, BuildingItem(id));
        auto *found = findIn(city.buildings, id);
        if (!found) {
            logLine("the city has no building " + std::to_string(id.ObjectID));
            continue;
        }
        BuildingItem &building = *found;
        if (type == OperateType::REMOVE) {
            // The last word on its work is handed over before the entry goes, since afterwards
            // there is no building left to take it.
            building.SetTimeInfo(TimeInfo(sent.timeinfo()));
            city.buildings.erase(id);
            continue;
        }
        // The old level must be read before take overwrites it; the toast and the level-up page
        // both need the two levels.
        const int before = building.Lv, now = sent.mapblock().lv();
        building.take(sent);
        if (type == OperateType::ADD)
            continue;
        if (before < now)
            screens().showPictureToast(
                i18n("bottom_pop_info_skill_up"),
                i18n("build_up_lv_finish", {{"name", DescriptionLT::GetName(id.ObjectID)}, {"level", now}}),
                DescriptionLT::GetIcon(id.ObjectID));
        // Gives the number of heroes that may lead armies, so the page can show what the altar
        // brings. Other buildings give 0, and so does level 0.
        const auto leaders = [&](int level) {
            return id.ObjectID == Build_Cate::Build_HeroExpAltar && level > 0
                       ? int(BuildLT::GetLeadAmryNum(id.ObjectID, level).value_or(0))
                       : 0;
        };
        lvUpMgr().addLvUpLayer({id, before, now, leaders(before), leaders(now)});
    }
    // Without this test a notice that says nothing of the mine would replace it with an empty one.
    if (notice.has_goldmine())
        city.goldMine = GoldOreItem(notice.goldmine());
    // A second pass, so that listeners see all changes of the notice together and not a city that
    // is half updated.
    for (const auto &sent : notice.buildinglist())
        dispatchModuleEvent({typeOf(sent), sent.buildingid().objectid(), sent.buildingid().privateid()});
}

void CityMgr::resourcesChanged(const tutorial::CityDataListPB &notice)
{
    // Stores are updated for every known city that the notice names, but the buildings below are
    // looked up in the current city only.
    for (const auto &changed : notice.citydatalist())
        if (CityItem *city = findIn(cities, ObjectId(changed.cityid())))
            city->SetResourceList(changed.cityresource());
    CityItem *city = currentCity();
    if (city)
        for (const auto &sent : notice.buildinglist()) {
            const ObjectId id(sent.buildingid());
            if (!BuildingLogic::BuildToResource(id.ObjectID))
                continue;
            if (auto *building = findIn(city->buildings, id))
                building->SetResource(sent.resource());
            gViewEvent().dispatch(event_Update_Resource_back, id);
        }

    // A harvest flies into the bar from its building, all other gains from the middle of the screen.
    if (notice.systemcate() == int(ResourceGet)) {
        // The amount waits here until collected takes it along with the reply, which alone names
        // the building. Only the first gain is kept, and a notice without gains leaves nothing, so
        // an older amount can't be shown again.
        harvest.reset();
        if (notice.addresourcelist_size())
            harvest = {notice.addresourcelist(0).key(), double(notice.addresourcelist(0).value())};
        return;
    }
    // Gains of the same resource are added up, so 100 and 50 of one kind appear as a single 150.
    std::vector<Screens::Gain> gains;
    for (const auto &part : notice.addresourcelist()) {
        auto *same = findBy(gains, part.key(), &Screens::Gain::objectid);
        if (!same)
            gains.push_back({part.key(), std::int64_t(part.value()), int(ResourceGet)});
        else
            same->count += std::int64_t(part.value());
    }
    if (!gains.empty())
        screens().showGains(gains);
    if (city)
        gViewEvent().dispatch(event_Update_AllResource_back);
}

void CityMgr::stateChanged(const tutorial::CityDataPB &notice)
{
    const ObjectId id(notice.cityid());
    if (CityItem *city = findIn(cities, id))
        city->setMapBlock(notice.mapblock());
    dispatchObjectIDEvent({id.ObjectID, id.PrivateID});
}

std::vector<QueueOrder> CityMgr::GetQueueOrders(QueueType) const
{
    // The level is the one that the work leads to: a building of level 4 being upgraded shows 5,
    // while one being taken down still shows 4.
    std::vector<QueueOrder> orders;
    for (const auto &[id, building] : city().buildings)
        if (building.isBusy()) {
            const bool demolishing = building.state == BlockState::Demolishing;
            orders.push_back({.timeInfo = building.timeInfo,
                              .ObjectID = id.ObjectID,
                              .PrivateID = id.PrivateID,
                              .level = building.Lv + !demolishing,
                              .demolishing = demolishing});
        }
    return orders;
}

void CityMgr::UpdateTimeQueue(const TimeInfo &time)
{
    // The work is recognised by its timeID alone, whichever building it belongs to; a time that
    // fits no building changes nothing.
    if (CityItem *city = currentCity())
        for (auto &[id, building] : city->buildings)
            if (building.timeInfo->timeID == time.timeID)
                building.SetTimeInfo(time);
}

// Buildings.

void CityMgr::CreateBuilding(std::int64_t kind, int place, ProductionMode mode)
{
    if (!currentCity())
        return;
    tutorial::BuildingDataPB request;
    // Only the kind is known, as the building has no PrivateID yet. The slot travels in the x of
    // the position.
    write(*request.mutable_buildingid(), kind);
    request.mutable_mapblock()->mutable_posinfo()->set_x(place);
    request.set_productionmode(int(mode));
    send(CMD_CITY_MODULE, CTS_CREATE_BUILDING, request);
}

// The common way of orders for a standing building. An id that the current city doesn't have is
// logged and not sent. The mode is left unset for orders that have none.
void CityMgr::order(int action, std::int64_t kind, std::int64_t PrivateID, std::optional<ProductionMode> mode)
{
    const ObjectId id{kind, PrivateID};
    const CityItem *city = currentCity();
    if (!city || !city->GetBuilding(id))
        return logLine("the city has no building " + std::to_string(kind));
    tutorial::BuildingDataPB request;
    write(*request.mutable_buildingid(), id);
    if (mode)
        request.set_productionmode(int(*mode));
    send(CMD_CITY_MODULE, action, request);
}

void CityMgr::UpgradeBuilding(std::int64_t kind, std::int64_t PrivateID, ProductionMode mode)
{
    // Remembered before the order goes out, because upgraded works out the new castle level from
    // it.
    if (const CityItem *city = currentCity(); city && kind == Build_Cate::Build_Castle)
        levelBefore = city->GetBuildingLevel(kind);
    order(CTS_UPGRADE_BUILDING, kind, PrivateID, mode);
}

void CityMgr::DemolishBuilding(std::int64_t kind, std::int64_t PrivateID, ProductionMode mode)
{
    order(CTS_DEMOLISH_BUILDING, kind, PrivateID, mode);
}

void CityMgr::SpeedUpUpgradeByVip(std::int64_t kind, std::int64_t PrivateID)
{
    order(CTS_BUING_SPEED_UP_BY_VIP, kind, PrivateID);
}

void CityMgr::sendGetBuildingResource(std::int64_t kind, std::int64_t PrivateID)
{
    // With a full storehouse the check itself tells the player, and no request is sent.
    if (!BuildingLogic::CheckResourceCapacity(BuildingLogic::BuildToResource(kind)))
        order(CTS_COLLECT_GOLD, kind, PrivateID);
}

std::vector<ObjectId> CityMgr::GetHarvests() const
{
    // Buildings at work are left out, and so are those holding no more than a tenth of their
    // capacity, the default share of isCanReceiveRes.
    std::vector<ObjectId> ready;
    for (const auto &[id, building] : city().buildings)
        if (building.state == BlockState::Normal_State &&
            BuildingLogic::isCanReceiveRes(id.ObjectID, id.PrivateID))
            ready.push_back(id);
    return ready;
}

void CityMgr::created(const tutorial::BuildingDataPB &reply)
{
    // This text needs the name of the building filled in, which refuse can't do, so it is handled
    // apart.
    if (reply.err() == Err_Building_OnlyOne)
        ErrHandle::Handle(reply.err(),
                          i18n("tip_error_building_is_onlyone",
                               {{"buildName", DescriptionLT::GetName(reply.buildingid().objectid())}}));
    else if (reply.err() != Err_None)
        refuse(reply.err(), {{Err_Building_Queue_Is_Full, "tip_error_buildqueue_is_full"},
                             {Err_Resource, "tip_error_build_resource_lack"}});
}

void CityMgr::upgraded(const tutorial::BuildingDataPB &reply)
{
    if (reply.err() != Err_None)
        return refuse(reply.err(), {{Err_Building_Queue_Is_Full, "tip_error_buildqueue_is_full"},
                                    {Err_Resource, "tip_error_upgrade_resource_lack"}});
    if (reply.buildingid().objectid() != Build_Cate::Build_Castle)
        return;
    // Counted from the level noted when the order was sent. From 4 it becomes 5 and both reports
    // go out; from 5 it becomes 6 and only the first does.
    const int level = levelBefore + 1;
    dataAnalysisMgr().cityUpgrade(level);
    if (level % 5 == 0)
        dataAnalysisMgr().cityHallUpgrade(level);
    gViewEvent().dispatch(event_buildingUpgrade_Back, BuildingUpgradeBack{reply.err()});
    gViewEvent().dispatch(event_guide_state_refresh);
}

void CityMgr::collected(const tutorial::BuildingDataPB &reply)
{
    // Takes the waiting amount and empties the field in one step, so that it serves a single
    // reply, granted or not.
    Harvest answer{ObjectId(reply.buildingid()), std::exchange(harvest, std::nullopt)};
    // It was the field before that filled the storehouse; elsewhere this error speaks of the bag.
    const bool isFull =
        reply.err() == Err_STOREHOUSE_FULLED &&
        BuildingLogic::CheckResourceCapacity(BuildingLogic::BuildToResource(reply.buildingid().objectid()));
    // When the storehouse is full, CheckResourceCapacity has already told the player, so the
    // general handling is skipped and there is no second message.
    const bool isGranted = !isFull && ErrHandle::isGranted(reply.err());
    if (!isGranted)
        answer.res.reset();
    // Sent after a refusal too, but then without an amount, so that listeners learn that the
    // waiting is over.
    gViewEvent().dispatch(event_get_resource, answer);
    if (isGranted && newGuideMgr().isWaitingFor(GuidePlace::FirstHarvest))
        newGuideMgr().doNextStep();
}

// The city itself.

void CityMgr::ChangeCityName(ObjectId city, const std::string &name)
{
    if (!cities.contains(city))
        return;
    tutorial::NamePB request;
    write(*request.mutable_objectid(), city);
    request.set_namestr(name);
    send(CMD_CITY_MODULE, CTS_CHANGE_CITY_NAME, request);
}

void CityMgr::renamed(const tutorial::NamePB &reply)
{
    otherMgr().updateCityName(playerMgr().GetPlayerid(), ObjectId(reply.objectid()), reply.namestr());
    gViewEvent().dispatch(event_change_name_success, NewPlayerName{.newCityName = reply.namestr()});
    screens().showToast(i18n("bottom_pop_info_change_name"),
                        i18n("bottom_pop_info_new_city_name", {{"name", reply.namestr()}}));
}

void CityMgr::sendResumeCulture()
{
    if (!currentCity())
        return;
    tutorial::UsePB request;
    request.set_useid(CULTURE_LEVEL);
    send(CMD_CITY_MODULE, CTS_RECOVER_PROSPERITY, request);
}

// Prisoners.

void CityMgr::setPrisonData(CityItem &city, const tutorial::PrisonDataPB &sent)
{
    // Fewer prisoners after an execution order is taken as the sign that it was carried out. The
    // flag is cleared only in that case, so news that doesn't shrink the list leaves it waiting.
    // The bonuses are shown after the takeover, because the time they last comes with the new
    // data.
    const std::size_t before = city.prison.prisoners.size();
    const bool isNews = takeOver(city.prison, PrisonData(sent));
    if (city.prison.prisoners.size() < before && std::exchange(hasExecuted, false))
        showExecuteBuff(city);
    if (!isNews)
        return;
    const std::vector<Prisoner> prisoners = city.prison.prisoners; // whoever listens may ask for news
    for (const Prisoner &prisoner : prisoners)
        gViewEvent().dispatch(event_prion_refresh_time, PrisonerTime{prisoner});
    gViewEvent().dispatch(enven_refresh_execute_time);
    gViewEvent().dispatch(event_refresh_prison_data);
}

void CityMgr::showExecuteBuff(const CityItem &city) const
{
    // Reads the altar's bonuses and the time left from the city, so the prison data must already
    // be the new ones.
    std::vector<std::string> bonuses;
    for (const IdValue &bonus : city.GetExecuteBuffList())
        bonuses.push_back(DescriptionLT::GetName(bonus.id) + "+" + convertPercent(bonus.value));
    const std::string time = getTimeStringBySeconds(city.GetExecutionBuffTime());
    say(i18n("prison_kill_get_buff_title"),
        i18n("prison_kill_get_buff_tip", {{"time", time}}) + "\n" + listed(bonuses));
}

void CityMgr::prisonChanged(const tutorial::CityDataPB &notice)
{
    if (CityItem *city = currentCity())
        setPrisonData(*city, notice.prisondata());
}

void CityMgr::aboutPrisoner(int action, int index)
{
    if (!currentCity())
        return;
    tutorial::PrisonRequestPB request;
    request.set_index(index);
    write(*request.mutable_cityid(), current);
    // If the request is lost, the flag falls, and a prisoner who leaves later for another reason
    // isn't mistaken for an executed one.
    ask(CMD_CITY_MODULE, action, request, {.lost = [this] { hasExecuted = false; }});
}

void CityMgr::ReleaseHero(int index)
{
    aboutPrisoner(CTS_RELEASE_HERO, index);
}

void CityMgr::ExecuteHero(int index)
{
    aboutPrisoner(CTS_EXECUTED_HERO, index);
    // Stays false without a city, since no request went out then.
    hasExecuted = currentCity();
}

// A refused execution brings no bonuses to tell of.
void CityMgr::executed(const tutorial::PrisonRequestPB &reply)
{
    if (!ErrHandle::isGranted(reply.err()))
        hasExecuted = false;
}

void CityMgr::HeroExtortion(int index)
{
    if (!currentCity())
        return;
    tutorial::BlackailHeroPB request;
    request.set_index(index);
    write(*request.mutable_cityid(), current);
    send(CMD_HERO_MODULE, CTS_BLACKMAIL_HERO, request);
}

void CityMgr::ransomAsked(const tutorial::BlackailHeroPB &reply)
{
    // Every error gets the same text here, whatever its number.
    if (reply.err() != Err_None)
        return say(i18n("already_blackmail"));
    gViewEvent().dispatch(event_prison_extortion_send);
    say(i18n("extortion_success", {{"money", reply.money()}}));
}

void CityMgr::extortionPayment(std::int64_t playerID, std::int64_t money, ObjectId hero)
{
    if (!currentCity())
        return;
    tutorial::BlackailHeroPB request;
    request.set_playerid(playerID);
    write(*request.mutable_heroid(), hero);
    request.set_money(money);
    send(CMD_HERO_MODULE, CTS_PAYRANSOM, request);
}

void CityMgr::ransomPaid(const tutorial::BlackailHeroPB &reply)
{
    if (reply.err() == Err_None) {
        gViewEvent().dispatch(event_prison_extortion_payment);
        say(i18n("text_email_myhero_rasom_content"));
    } else {
        // A lack of means is passed on as the shop's condition error, so it gets that error's
        // handling; all other errors go through unchanged.
        ErrHandle::Handle(reply.err() == Err_Not_Enough ? int(Err_Shop_Cond) : reply.err());
    }
}

// The gold mine.

void CityMgr::ProduceGoldOre()
{
    if (currentCity())
        send(CMD_CITY_MODULE, CTS_BEGIN_COLLECT_GOLDMINE, tutorial::OpenCollectGoldMinePB());
}

void CityMgr::DonateSliave(std::int64_t playerID, std::int64_t slaves)
{
    if (!currentCity())
        return;
    tutorial::GoldMineDonatePB request;
    request.set_playerid(playerID);
    request.set_slavecount(slaves);
    send(CMD_CITY_MODULE, CTS_DONATE_SLAVE_TO_OTHER, request);
}

void CityMgr::donated(const tutorial::GoldMineDonatePB &reply)
{
    const bool isSuccess = ErrHandle::isGranted(reply.err());
    // Goes out for a refusal as well; listeners must look at isSuccess before they count the
    // slaves as given.
    gViewEvent().dispatch(event_Donate_Sliave_Back,
                          DonationBack{isSuccess, reply.playerid(), reply.slavecount()});
}

// Events that make something cheaper or better.

void CityMgr::DifferentActivities()
{
    fetch(CMD_CITY_MODULE, CTS_REQUEST_LIMIT_ACTIVITY);
}

void CityMgr::activitiesArrived(const tutorial::LimitActivityListPB &reply)
{
    // A time that can't be read becomes 0. As an end this keeps the event from ever running; as a
    // beginning it means that it has already begun.
    std::vector<LimitActivity> running;
    for (const auto &sent : reply.data())
        running.push_back({ActivitiesType(sent.id()),
                           convertToSecondByTimeStr(sent.begintime()).value_or(0),
                           convertToSecondByTimeStr(sent.endtime()).value_or(0),
                           sent.result(),
                           {sent.other().begin(), sent.other().end()}});
    if (takeOver(activities, std::move(running)))
        gViewEvent().dispatch(event_different_activity_time_back);
}

double CityMgr::getExactActivites(ActivitiesType wanted) const
{
    // Of two for the same thing, the later one counts.
    const auto found = std::find_if(activities.rbegin(), activities.rend(),
                                    [&](const LimitActivity &activity) { return activity.id == wanted; });
    // Both ends belong to the event: from 100 to 200 it counts at 100 and at 200, and at 201 the
    // answer is 0. If the later of two entries isn't running, the earlier one isn't tried.
    const std::int64_t now = activityMgr().getServerTimeSeconds();
    return found != activities.rend() && found->beginTime <= now && now <= found->endTime ? found->result : 0;
}

double CityMgr::getSingleActivites(ActivitiesType wanted) const
{
    return roundTo(getExactActivites(wanted), 2);
}
