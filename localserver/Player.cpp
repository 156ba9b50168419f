#include "localserver/Player.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/ObjectLT.h"
#include "game/model/city/BuildLT.h"
#include "game/model/research/TechnologyLT.h"
#include "game/model/shops/VIPLT.h"
#include "localserver/World.h"
#include <ctime>

namespace
{
bool liesInCity(std::int64_t object)
{
    return object == SILVER || (object >= FOOD && object <= ORE) || object == SLAVE_COUNT ||
           object == CULTURE_LEVEL;
}

}

std::string serverTimeText(std::int64_t unixTime)
{
    const std::time_t time = unixTime;
    std::tm parts{};
    localtime_r(&time, &parts);
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts);
    return text;
}

std::string serverTimeText()
{
    return serverTimeText(scheduler().unixTime());
}

void Player::send(int module, int action, const google::protobuf::MessageLite &body) const
{
    send(module, action, [&](CommandMessage &message) { message.WriteBinary(body.SerializeAsString()); });
}

void Player::send(int module, int action, const std::function<void(CommandMessage &)> &writeBody) const
{
    if (!toPhone)
        return;
    CommandMessage message(module, action, id);
    writeBody(message);
    toPhone(message);
}

std::int64_t Player::count(std::int64_t object) const
{
    if (liesInCity(object)) {
        for (const auto &resource : city.cityresource().resourcelist())
            if (resource.key() == object)
                return resource.value();
        return 0;
    }
    const auto found = goods.find(object);
    return found == goods.end() ? 0 : found->second;
}

void Player::change(std::map<std::int64_t, std::int64_t> differences, int source)
{
    raiseVipLevel(differences);
    tutorial::StoreHouseMsg notice;
    for (const auto &[object, difference] : differences) {
        if (difference == 0)
            continue;
        if (liesInCity(object)) {
            changeResource(object, difference, source);
            continue;
        }
        goods[object] += difference;
        auto &entry = *notice.add_item();
        entry.mutable_objectid()->set_objectid(int(object));
        entry.set_count(difference);
        entry.set_sourcetype(source);
    }
    if (notice.item_size())
        send(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, notice);
}

void Player::raiseVipLevel(std::map<std::int64_t, std::int64_t> &gains) const
{
    if (!gains.contains(VIP_EXP))
        return;
    std::int64_t &points = gains[VIP_EXP];
    for (std::int64_t level = count(VIP_LV);; ++level) {
        const std::int64_t needed = VIPLT::GetEXP(int(level));
        if (needed <= 0 || count(VIP_EXP) + points < needed)
            return;
        points -= needed;
        ++gains[VIP_LV];
    }
}

void Player::changeResource(std::int64_t resource, std::int64_t difference, int source)
{
    auto &resources = *city.mutable_cityresource()->mutable_resourcelist();
    const auto known =
        std::find_if(resources.begin(), resources.end(), [&](auto &r) { return r.key() == resource; });
    auto &changed = known == resources.end() ? *resources.Add() : *known;
    changed.set_key(resource);
    changed.set_value(changed.value() + difference);

    tutorial::CityDataListPB notice;
    auto &entry = *notice.add_citydatalist();
    *entry.mutable_cityid() = city.cityid();
    *entry.mutable_cityresource()->add_resourcelist() = changed;
    notice.set_systemcate(source);
    if (difference > 0) {
        auto &gain = *notice.add_addresourcelist();
        gain.set_key(resource);
        gain.set_value(difference);
    }
    send(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, notice);
}

bool Player::has(const PairList &price) const
{
    return std::all_of(price.begin(), price.end(),
                       [this](const IdValue &part) { return count(part.id) >= part.value; });
}

bool Player::pay(const PairList &price)
{
    if (!has(price))
        return false;
    for (const IdValue &part : price)
        change(part.id, -std::int64_t(std::ceil(part.value)));
    return true;
}

tutorial::CityDataPB Player::cityNow() const
{
    tutorial::CityDataPB now = city;
    for (auto &building : *now.mutable_buildinglist())
        if (building.has_timeinfo())
            *building.mutable_timeinfo() = timeInfo(building.timeinfo().timeid());
    return now;
}

std::int64_t Player::level(std::int64_t wanted) const
{
    int best = 0;
    for (const auto &building : city.buildinglist())
        if (building.buildingid().objectid() == wanted)
            best = std::max(best, building.mapblock().lv());
    return best ? best : count(wanted);
}

bool Player::enjoys(int bonus) const
{
    return std::any_of(buffs.begin(), buffs.end(), [&](const tutorial::BuffPropertyPB &buff) {
        return running(buff.timeinfo().timeid()) &&
               std::any_of(buff.addproperty().begin(), buff.addproperty().end(),
                           [&](const auto &entry) { return entry.addpropertyid() == bonus; });
    });
}

double Player::bonus(int wanted) const
{
    double sum = 0;
    for (const auto &buff : buffs)
        for (const auto &entry : buff.addproperty())
            if (running(buff.timeinfo().timeid()) && entry.addpropertyid() == wanted)
                sum += entry.value();
    if (enjoys(PropertyAdditionID::VipActiveBuff))
        sum += valueOf(VIPLT::GetBenefits(int(count(VIP_LV))), wanted);
    for (const auto &building : city.buildinglist())
        sum +=
            valueOf(BuildLT::GetBenefits(building.buildingid().objectid(), building.mapblock().lv()), wanted);
    for (const auto &thing : things)
        if (thing.has_technologydata())
            sum += valueOf(TechnologyLT::GetResult(thing.objectid().objectid(), thing.technologydata().lv()),
                           wanted);
    return sum;
}

std::int64_t Player::start(Work work)
{
    const std::int64_t timeID = world.newID();
    const double now = scheduler().now(), end = now + double(work.seconds);
    timers[timeID] = {std::move(work), now, end};
    return timeID;
}

tutorial::TimeInfoPB Player::timeInfo(std::int64_t timeID) const
{
    tutorial::TimeInfoPB info;
    const auto found = timers.find(timeID);
    if (found == timers.end())
        return info;
    const Timer &timer = found->second;
    const double now = scheduler().now();
    info.set_timeid(timeID);
    info.set_queuecate(int(timer.work.queue));
    info.set_remaining(std::max<std::int64_t>(0, std::int64_t(std::ceil(timer.end - now))));
    info.set_interval(timer.work.seconds);
    info.set_begintime(serverTimeText(scheduler().unixTime() - std::int64_t(now - timer.begin)));
    info.set_endtime(serverTimeText(scheduler().unixTime() + info.remaining()));
    return info;
}

int Player::speedUp(std::int64_t timeID, std::int64_t item, std::int64_t amount)
{
    const auto timer = timers.find(timeID);
    const auto result = ObjectLT::GetResult(item);
    if (timer == timers.end() || ItemLibClassify::GetCateIDOID(item) != SEEP_UP_ITEM || result.empty())
        return Err_NOT_USE;
    if (!pay({{item, double(amount)}}))
        return Err_Not_Enough;
    timer->second.end -= result.front().value * double(amount);
    return Err_None;
}

void Player::tellHastened(std::int64_t timeID) const
{
    if (const auto timer = timers.find(timeID); timer != timers.end() && timer->second.work.hastened)
        timer->second.work.hastened();
}

bool Player::end(std::int64_t timeID, bool finished)
{
    const auto timer = timers.extract(timeID);
    if (timer && timer.mapped().work.ended)
        timer.mapped().work.ended(finished);
    return !timer.empty();
}

void Player::tick()
{
    std::vector<Work> over;
    for (auto timer = timers.begin(); timer != timers.end();) {
        if (timer->second.end > scheduler().now()) {
            ++timer;
            continue;
        }
        over.push_back(std::move(timer->second.work));
        timer = timers.erase(timer);
    }
    for (const Work &work : over)
        if (work.ended)
            work.ended(true);
}
