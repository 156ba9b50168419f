/*
 * Changes what one player owns and turns those changes into messages for his phone. Gains and
 * losses run through change, which puts resources into the city's record, lets a handler take over
 * others and adds the rest to the goods; pay, give, refund and changePower build on it. The
 * messages go to World::post, which holds them back while a transaction is open, so one that fails
 * sends none. Deeds are passed to the handlers after the change they report. cityNow and thingNow
 * work on copies, whose running times are looked up afresh by their ids.
 */
#include "localserver/Player.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/core/messageParts.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/ObjectLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/rules/shops/VIPLT.h"
#include "localserver/Handlers.h"
#include "localserver/city/goldMine.h"
#include "localserver/events/events.h"
#include "localserver/heroes/heroes.h"
#include "localserver/marches/armies.h"
#include <cmath>
#include <map>

namespace
{
void bringUpToDate(const Owner &whose, tutorial::TimeInfoPB &time)
{
    // Only the id of the old record matters: the owner's timeInfo supplies everything that
    // replaces it.
    time = whose.timeInfo(time.timeid());
}

bool liesInCity(std::int64_t object)
{
    return isResource(object) || object == SLAVE_COUNT || object == CULTURE_LEVEL;
}
}

void Player::send(int module, int action, const google::protobuf::MessageLite &body) const
{
    send(module, action, [&](CommandMessage &message) { message.WriteBinary(body.SerializeAsString()); });
}

void Player::send(int module, int action, const std::function<void(CommandMessage &)> &writeBody) const
{
    // Without a line writeBody isn't even called, so it mustn't do anything that has to happen
    // regardless.
    if (!toPhone)
        return;
    CommandMessage message(module, action, id);
    writeBody(message);
    world.post(id, std::move(message));
}

bool Player::isNews(Topic topic, std::int64_t about, const std::string &record)
{
    const std::size_t hash = std::hash<std::string>()(record);
    // The new hash is stored whatever the answer, so ask only when a yes is followed by sending.
    return std::exchange(heard[{topic, about}], hash) != hash;
}

std::int64_t Player::count(std::int64_t object) const
{
    if (!liesInCity(object))
        return valueIn(goods(), object);
    const auto *resource = findBy(city().cityresource().resourcelist(), object, &tutorial::SingleDataPB::key);
    return resource ? resource->value() : 0;
}

// The map is taken by value because raiseVipLevel rewrites it before anything is applied.
// Differences aren't bounded here: pay checks with has first, and changePower clamps its own.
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
        // A handler that returns true has dealt with the object itself, so it is neither added to
        // the goods nor put in this notice.
        if (handlers().gained(*this, object, difference, source))
            continue;
        goods()[object] += difference;
        auto &entry = *notice.add_item();
        entry.mutable_objectid()->set_objectid(int(object));
        entry.set_count(difference);
        entry.set_sourcetype(source);
    }
    if (notice.item_size())
        send(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, notice);
}

// With 30 held, a difference of -50 becomes -30, so no more is taken than there is. With a
// difference of 100, of which 40 is regained, the deed is of 60.
void Player::changePower(std::int64_t difference, std::int64_t regained)
{
    change(POWER, std::max(difference, -count(POWER))); // a table may have given more of it
    if (difference > regained)
        did({Deed::PowerGained, 0, difference - regained});
}

void Player::give(const PairList &goods, int source)
{
    std::map<std::int64_t, std::int64_t> gains;
    // Parts with the same id are added up, and each loses its fraction first: twice 1.5 gives 2.
    for (const IdValue &part : goods)
        gains[part.id] += std::int64_t(part.value);
    change(gains, source);
}

void Player::raiseVipLevel(std::map<std::int64_t, std::int64_t> &gains) const
{
    if (!gains.contains(VIP_EXP))
        return;
    std::int64_t &points = gains[VIP_EXP];
    // With 80 points held, 50 gained and 100 needed, 130 suffice: the gain becomes -50 and the
    // level goes up, leaving 30 towards the next. The goods aren't touched yet, so count keeps
    // giving the old 80. A table value of zero or less ends the climb.
    for (std::int64_t level = count(VIP_LV);; ++level) {
        const std::int64_t needed = VIPLT::GetEXP(int(level));
        if (needed <= 0 || count(VIP_EXP) + points < needed)
            return;
        points -= needed;
        ++gains[VIP_LV];
        // Rewards join the same gains, so they are applied together with them. New keys in a
        // std::map leave the reference points valid.
        for (const IdValue &part : VIPLT::GetReward(int(level) + 1))
            gains[part.id] += std::int64_t(part.value);
    }
}

void Player::changeResource(std::int64_t resource, std::int64_t difference, int source)
{
    auto &resources = *city().mutable_cityresource()->mutable_resourcelist();
    auto *known = findBy(resources, resource, &tutorial::SingleDataPB::key);
    // A resource that the city has no entry for gets one here, starting from zero.
    auto &changed = known ? *known : *resources.Add();
    changed.set_key(resource);
    changed.set_value(changed.value() + difference);

    tutorial::CityDataListPB notice;
    auto &entry = *notice.add_citydatalist();
    *entry.mutable_cityid() = city().cityid();
    *entry.mutable_cityresource()->add_resourcelist() = changed;
    notice.set_systemcate(source);
    // The entry above carries the new total; a loss shows only there, while a gain is also named
    // by its amount.
    if (difference > 0)
        write(*notice.add_addresourcelist(), {resource, difference});
    send(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, notice);
}

bool Player::has(const PairList &price) const
{
    std::map<std::int64_t, double> sums;
    // Each part is rounded up before it is added, as in pay: two parts of 0.5 cost 2, not 1. A sum
    // below zero is refused.
    for (const IdValue &part : price)
        sums[part.id] += std::ceil(part.value);
    return std::ranges::all_of(
        sums, [this](const auto &sum) { return sum.second >= 0 && double(count(sum.first)) >= sum.second; });
}

bool Player::pay(const PairList &price)
{
    if (!has(price))
        return false;
    for (const IdValue &part : price)
        if (const auto amount = std::int64_t(std::ceil(part.value))) {
            // Since has compared the sums, parts with the same id can be taken one after another.
            change(part.id, -amount);
            did({Deed::Spent, part.id, amount});
        }
    return true;
}

void Player::refund(const Timer &timer)
{
    change({timer.paid().begin(), timer.paid().end()});
}

tutorial::StoreItemPB &Player::addThing(std::int64_t object, std::int64_t which)
{
    // Nothing is sent from here; telling the phone is a step of its own, done with tellThing.
    auto &thing = *things().Add();
    write(*thing.mutable_objectid(), {object, which});
    thing.set_count(1);
    return thing;
}

tutorial::CityDataPB Player::cityNow() const
{
    tutorial::CityDataPB now = city();
    for (auto &building : *now.mutable_buildinglist())
        if (building.has_timeinfo())
            *building.mutable_timeinfo() = timeInfo(building.timeinfo().timeid());
    // The prison's times are looked up with the kingdom, unlike the buildings', which are the
    // player's own.
    auto &prison = *now.mutable_prisondata();
    bringUpToDate(world, *prison.mutable_timeinfo());
    for (auto &prisoner : *prison.mutable_prisondata()) {
        bringUpToDate(world, *prisoner.mutable_releasetime());
        bringUpToDate(world, *prisoner.mutable_executedtime());
    }
    now.mutable_goldmine()->set_goldproductcountdown(miningTimeLeft(*this));
    *now.mutable_armylist() = armyRecords(*this);
    return now;
}

tutorial::StoreItemPB Player::thingNow(tutorial::StoreItemPB thing) const
{
    if (thing.technologydata().has_timeinfo())
        bringUpToDate(*this, *thing.mutable_technologydata()->mutable_timeinfo());
    // A hero's times too are looked up with the kingdom, a technology's with the player.
    if (thing.has_herodata()) {
        auto &hero = *thing.mutable_herodata()->mutable_baseproperty();
        bringUpToDate(world, *hero.mutable_revivetime());
        bringUpToDate(world, *hero.mutable_releasetime());
        bringUpToDate(world, *hero.mutable_executedtime());
    }
    return thing;
}

void Player::tellThing(int action, const tutorial::StoreItemPB &thing, int source) const
{
    tutorial::StoreHouseMsg notice;
    (*notice.add_item() = thingNow(thing)).set_sourcetype(source);
    send(CMD_STORE_HOUSE, action, notice);
}

std::int64_t Player::level(std::int64_t wanted) const
{
    if (wanted == HERO_LV)
        return bestHeroLevel(*this);
    // Of several buildings of a kind the highest counts, so levels 4 and 7 give 7. If that leaves
    // zero, the search goes on among the things.
    int best = 0;
    for (const auto &building : city().buildinglist())
        if (building.buildingid().objectid() == wanted)
            best = std::max(best, building.mapblock().lv());
    if (best)
        return best;
    if (const auto *known = findBy(things(), wanted, kindOfThing))
        return known->has_technologydata() ? known->technologydata().lv() : known->troopdata().lv();
    return count(wanted);
}

double Player::bonus(int wanted) const
{
    return handlers().bonusOf(*this, wanted);
}

double Player::bonus(int wanted, City_Position post) const
{
    // The share of the post that postOf names is exchanged for that of the given one: 0.30 in all,
    // with 0.10 from the former and 0.05 from the latter, gives 0.25.
    return bonus(wanted) - postBonus(*this, postOf(wanted), wanted) + postBonus(*this, post, wanted);
}

double Player::todaysChange(ActivitiesType event) const
{
    return ::todaysChange(world, event);
}

int Player::speedUp(std::int64_t timeID, std::int64_t item, std::int64_t amount,
                    const std::function<int()> &pay)
{
    // The item and the queue are checked before pay, and pay comes before shorten, so nothing is
    // taken for an item that doesn't fit and no time is saved without payment. Five items of 60
    // seconds each shorten by 300.
    const auto result = ObjectLT::GetResult(item);
    const auto queue = QueueType(timeInfo(timeID).queuecate());
    if (queue == NoDefineQue || ItemLibClassify::GetCateIDOID(item) != SEEP_UP_ITEM || result.empty())
        return Err_NOT_USE;
    if (const int err = pay())
        return err;
    const double seconds = result.front().value * double(amount);
    shorten(timeID, seconds);
    did({Deed::ItemUsed, item, amount});
    did({Deed::SpedUp, int(queue), std::int64_t(seconds)});
    return Err_None;
}

void Player::did(const Deed &deed)
{
    handlers().hear(*this, deed);
}
