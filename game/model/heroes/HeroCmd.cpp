// What HeroMgr asks of the server, and what it makes of the answers. The heroes' new records come by
// themselves, as notices of the player's store.
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/questions.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "proto/HeroData.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace
{
// Serves both ways of teaching a hero, by goods and from the pool; the kind is the hero's
// ObjectID, which gives the name.
void tellOfExperience(std::int64_t kind, double amount)
{
    screens().showToast(i18n("mail_getexp"),
                        i18n("bottom_pop_info_hero_exp", {{"heroname", DescriptionLT::GetName(kind)},
                                                          {"count", convertNumberWithUnit(amount)}}));
}
}

HeroMgr::HeroMgr()
{
    // Lets buffMgr ask for the heroes' part of a bonus whenever it needs it, so no total has to be
    // kept up to date here.
    buffMgr().addShare(&BonusParts::heroes,
                       [this](int bonus, auto &heroes) { return GetPercentage(bonus, heroes); });
    onGranted(CMD_HERO_MODULE, STC_UPGRADE_SKILL_BACK, &HeroMgr::skillUpgraded);
    // The two resets only listen for refusals. Granted ones need nothing here, because the changed
    // hero comes with the store's notices.
    onRefusal<tutorial::HeroData>(CMD_HERO_MODULE, STC_RESET_SKILL_POINT_BACK);
    onRefusal<tutorial::HeroData>(CMD_HERO_MODULE, STC_BUYUSE_RESET_SKILL_POINT_BACK);
    // Registered with on, so taught and posted look at the error themselves; both have their own
    // texts for some refusals.
    on(CMD_HERO_MODULE, STC_ADD_EXP_OBJECT_BACK, &HeroMgr::taught);
    on(CMD_CITY_MODULE, STC_SET_CITY_POSITION_BACK, &HeroMgr::posted);
    onGranted<tutorial::ReviveHeroPB>(CMD_HERO_MODULE, STC_REVIVE_HERO_BACK,
                                      [](auto &) { gViewEvent().dispatch(event_relive_hero_success); });
    onGranted(CMD_HERO_MODULE, STC_HERO_DEBRIS_OPERATE_BACK, &HeroMgr::operated);
    on<tutorial::HeroExpPoolPB>(CMD_HERO_MODULE, STC_SEND_HEROEXPBOOL_DATA_BACK, [this](const auto &pool) {
        const std::int64_t now = pool.expcount();
        // The first answer always differs from the empty pool, so it is announced, but with a
        // change of 0. Later 100 becoming 250 is announced as 150, and an unchanged count not at
        // all.
        if (const auto before = std::exchange(expPool, now); before != now)
            gViewEvent().dispatch(event_Update_Exp_Pool_Back, ExpPoolChange{now - before.value_or(now)});
    });
    onGranted<tutorial::AddExpPB>(CMD_HERO_MODULE, STC_USE_HEROEXPBOOL_BACK, [](const auto &reply) {
        // The count is the experience itself here, whereas taught has to multiply it by what one
        // item gives.
        tellOfExperience(reply.heroid().objectid(), double(reply.count()));
        newGuideMgr().stepDone(GuidePlace::UseExperience);
    });
    on(CMD_HERO_MODULE, STC_OTHER_HEOR_DATA_BACK, &HeroMgr::otherHeroArrived);
    on(CMD_HERO_MODULE, STC_OTHER_HEORLIST_DATA_BACK, &HeroMgr::otherHeroesArrived);
}

// Skills.

bool HeroMgr::UpgradeSkill(ObjectId id, std::int64_t skill, bool isFull)
{
    const HeroItem *hero = find(id);
    // Nothing is sent for a hero that isn't held or a skill that can't rise; false tells the
    // caller not to expect an answer.
    if (!hero || !HeroLogic::IsCanUpgradeHeroSkill(*hero, skill).ok)
        return false;
    tutorial::HeroData order;
    write(*order.mutable_object(), id);
    // Only the skill's key goes out, without the level that is wanted.
    order.mutable_skilllist()->add_skilldata()->set_key(skill);
    order.set_isfull(isFull);
    send(CMD_HERO_MODULE, CTS_UPGRADE_SKILL, order);
    return true;
}

void HeroMgr::skillUpgraded(const tutorial::HeroData &reply)
{
    const HeroItem *hero = find(ObjectId(reply.object()));
    // Also guards the access to the first skill below, which needs a list that isn't empty.
    if (!hero || reply.skilllist().skilldata().empty())
        return;
    // The reply only names the skill; the level in the toast is read from the hero's record as it
    // stands at this moment.
    const std::int64_t skill = reply.skilllist().skilldata(0).key();
    screens().showPictureToast(i18n("bottom_pop_info_skill_up"),
                               i18n("bottom_pop_info_skill_info", {{"name", DescriptionLT::GetName(skill)},
                                                                   {"level", hero->GetHeroSkill(skill).lv}}),
                               DescriptionLT::GetIcon(skill));
}

bool HeroMgr::ResetSkillPoint(ObjectId id)
{
    // False means that no order was sent, so there is no answer to wait for.
    if (!find(id))
        return false;
    tutorial::HeroData order;
    write(*order.mutable_object(), id);
    send(CMD_HERO_MODULE, CTS_RESET_SKILL_POINT, order);
    return true;
}

bool HeroMgr::BuyUseResetSkillPoint(ObjectId id, int goods)
{
    if (!find(id))
        return false;
    tutorial::HeroData order;
    write(*order.mutable_object(), id);
    // Names the goods in the shop, so that buying and using go to the server as one order.
    order.set_shopid(goods);
    send(CMD_HERO_MODULE, CTS_BUYUSE_RESET_SKILL_POINT, order);
    return true;
}

// Experience.

bool HeroMgr::UsePropAddHeroEXP(ObjectId id, std::int64_t item, std::int64_t count, int goods)
{
    if (!find(id))
        return false;
    tutorial::AddExpPB order;
    write(*order.mutable_heroid(), id);
    // Any goods but 0 mean buying and using at once. The order then carries the shop's id and
    // leaves the item out, so the item argument has no effect.
    if (goods) {
        order.set_buy(true);
        order.set_shopid(goods);
    } else
        write(*order.mutable_propid(), item);
    order.set_count(count);
    send(CMD_HERO_MODULE, CTS_ADD_EXP_OBJECT, order);
    return true;
}

// Works out from the tables how much was learnt, since the reply only says which goods were used
// and how many.
void HeroMgr::taught(const tutorial::AddExpPB &reply)
{
    if (ErrHandle::isGranted(reply.err(), i18n("tip_errdefine_1703"))) {
        // For a purchase the item is looked up through the shop. Without a shop entry, or with one
        // that has no result, the item named in the reply is used.
        const auto bought = reply.shopid() > 0 ? ShopLogic::GetInfoByShopID(reply.shopid()) : std::nullopt;
        const auto gives = ObjectLT::GetResult(bought && !bought->Result.empty() ? bought->Result.front().key
                                                                                 : reply.propid().objectid());
        // Only the first result counts, and only if it is hero experience: an item worth 500, used
        // 3 times, is told as 1500.
        if (!gives.empty() && gives.front().key == HERO_EXP)
            tellOfExperience(reply.heroid().objectid(), gives.front().value * double(reply.count()));
    }
    // Sent after a refusal as well, so a listener mustn't take it for success.
    gViewEvent().dispatch(event_use_Exp_Back);
}

void HeroMgr::sendUpdateExpPool()
{
    fetch(CMD_HERO_MODULE, CTS_SEND_HEROEXPBOOL_DATA, tutorial::HeroExpPoolPB());
}

void HeroMgr::UseExpPool(ObjectId id, std::int64_t amount)
{
    // Neither the hero nor the amount is checked here, unlike in UsePropAddHeroEXP; the caller
    // gets no sign of whether the order made sense.
    tutorial::AddExpPB order;
    write(*order.mutable_heroid(), id);
    order.set_count(amount);
    send(CMD_HERO_MODULE, CTS_USE_HEROEXPBOOL, order);
}

// Posts.

bool HeroMgr::SetHeroPosition(ObjectId id, ObjectId replaced, City_Position post)
{
    if (!find(id))
        return false;
    // The one who leaves may be nobody, and then there is no equipment to speak of.
    const HeroItem *leaving = find(replaced);
    // Must be noted now, while the hero's slots are still as they were before the change; posted
    // uses it when the answer comes. One filled slot is enough.
    isEquip = leaving && !std::ranges::all_of(leaving->equipSlot, &HeroRecord::Slot::isEmpty);
    tutorial::HeroPostPB order;
    write(*order.mutable_heroid(), id);
    write(*order.mutable_beheroid(), replaced);
    order.set_position(int(post));
    send(CMD_CITY_MODULE, CTS_SET_CITY_POSITION, order);
    return true;
}

void HeroMgr::posted(const tutorial::HeroPostPB &reply)
{
    // The text is worked out before the error is judged, so whyNoPost has to cope with a granted
    // reply too; it gives an empty text for that.
    if (!ErrHandle::isGranted(reply.err(), whyNoPost(reply)))
        return;
    // Read and cleared in one step, so the tip about the exchange shows once for each order.
    if (std::exchange(isEquip, false))
        screens().showTip(i18n("hero_position_exchange"));
    const ObjectId id(reply.heroid());
    if (find(id)) {
        // The city has to learn of the change first: a hero's GetPosition reads the city's list,
        // so the equipment and the listeners would otherwise still see the old post.
        cityMgr().SetPosition(id, ObjectId(reply.beheroid()), City_Position(reply.position()));
        setHeroEquipWithPosition();
        gViewEvent().dispatch(event_update_hero_post, id);
    }
    // Counts for the guide even if the hero is no longer held by now.
    newGuideMgr().stepDone(GuidePlace::BestCommander);
}

// Empty where the code's own text says it.
std::string HeroMgr::whyNoPost(const tutorial::HeroPostPB &reply) const
{
    // Takes the posts of the city off again and names only the places that the altar opens: with 2
    // of those, the text says 2.
    if (reply.err() == Err_City_Position_Max)
        return i18n("tip_error_city_position_max", {{"num", HeroLogic::openSlots() - CityPostSlots}});
    if (reply.err() != Err_HeroIsNotIdle)
        return "";
    const HeroItem *hero = GetHeroItemByID(ObjectId(reply.heroid()));
    // A hero that isn't known is treated as idle, which leads to the general text at the end.
    const HeroState state = hero ? hero->state : HeroState::Idle;
    return state == HeroState::Dead         ? i18n("tip_error_hero_dead")
           : state == HeroState::BeCaptured ? i18n("tip_error_hero_captured")
                                            : i18n("tip_error_hero_not_idle");
}

// Life, and shards.

bool HeroMgr::ReqReviveHero(ObjectId id)
{
    if (!find(id))
        return false;
    tutorial::ReviveHeroPB order;
    write(*order.mutable_heroid(), id);
    send(CMD_HERO_MODULE, CTS_REVIVE_HERO, order);
    return true;
}

// One message serves all the operations on heroes and shards; the type in it tells them apart, and
// the answer repeats it for operated.
void HeroMgr::operate(DebrisOperation operation, const std::vector<ObjectId> &ids)
{
    tutorial::HeroDebrisPB order;
    order.set_operatetype(int(operation));
    for (const ObjectId id : ids)
        write(*order.add_id(), id);
    order.set_err(Err_None);
    send(CMD_HERO_MODULE, CTS_HERO_DEBRIS_OPERATE, order);
}

void HeroMgr::operated(const tutorial::HeroDebrisPB &reply)
{
    std::vector<ObjectId> ids;
    for (const auto &id : reply.id())
        ids.emplace_back(id);
    const auto operation = DebrisOperation(reply.operatetype());
    // These two use the heroes up, so they are taken out here at once.
    if (operation == DebrisOperation::Resolve || operation == DebrisOperation::ToExp)
        remove(ids);
    else if (operation == DebrisOperation::Recruit && !ids.empty())
        recruited.tell(ids.front().ObjectID);
    // Comes last, so that listeners find the list without the heroes that are gone.
    gViewEvent().dispatch(event_operate_hero_success);
}

// The heroes of others.

void HeroMgr::ReqOtherHeroInfo(std::int64_t playerID, ObjectId id)
{
    tutorial::HeroDetailPB request;
    request.set_playerid(playerID);
    write(*request.mutable_heroid(), id);
    fetch(CMD_HERO_MODULE, CTS_OTHER_HEOR_DATA, request);
}

void HeroMgr::ReqOtherHeroList(std::int64_t playerID)
{
    tutorial::HeroDetailListPB request;
    request.set_playerid(playerID);
    fetch(CMD_HERO_MODULE, CTS_OTHER_HEORLIST_DATA, request);
}

// Stores one hero of another player and returns the stored entry. Both the single answer and the
// list go through here, so the two leave the same data behind.
OtherHero &HeroMgr::keep(std::int64_t playerID, const tutorial::HeroDetailPB &record)
{
    const ObjectId id(record.heroid());
    // Replaces the whole record instead of adding to it. The gems are appended below and would
    // pile up with each answer if the old entry were kept.
    OtherHero &hero =
        otherHeroList[playerID].insert_or_assign(id, OtherHero(id, record.herodata())).first->second;
    hero.post = City_Position(record.post());
    for (const auto &piece : record.equipdata()) {
        equipCardMgr().AddOtherEquipData(piece);
        // The piece is known to the forge by now, but its gems only count for the hero if one of
        // the hero's slots holds it.
        if (std::ranges::count(hero.equipSlot, ObjectId(piece.equipid()), &HeroRecord::Slot::Object) == 0)
            continue;
        for (const auto &slot : piece.gemslot())
            if (slot.gemid())
                hero.gems.push_back(slot.gemid());
    }
    return hero;
}

void HeroMgr::otherHeroArrived(const tutorial::HeroDetailPB &record)
{
    if (!record.has_herodata()) // it is long gone
        return;
    // keep runs while the news is being built, so the hero can be looked up by the time either
    // event goes out.
    const OtherHeroBack news{record.playerid(), keep(record.playerid(), record).id};
    gViewEvent().dispatch(event_get_herodata_back, news);
    gViewEvent().dispatch(event_hero_data_back, news);
}

void HeroMgr::otherHeroesArrived(const tutorial::HeroDetailListPB &list)
{
    // Makes an entry even if the list turns out to be empty.
    auto &known = otherHeroList[list.playerid()];
    // Heroes known from earlier answers may have lost their posts since, and the new list needn't
    // mention them.
    for (auto &[id, hero] : known)
        hero.post = City_Position::Civilian; // unless the list says otherwise
    for (const auto &record : list.herolist())
        keep(list.playerid(), record);
    // Has to follow the records, because keep sets the post from each record and would undo what
    // this list says. A post for an unknown hero is skipped.
    for (const auto &post : list.heropostlist())
        if (auto *hero = findIn(known, ObjectId(post.heroid())))
            hero->post = City_Position(post.position());
    // Names the player but no hero, which sets it apart from the news of a single one.
    gViewEvent().dispatch(event_get_herodata_back, OtherHeroBack{list.playerid()});
}

const OtherHero *HeroMgr::GetOtherPlayerHeroByID(std::int64_t playerID, ObjectId id) const
{
    return findIn(valueIn(otherHeroList, playerID), id);
}

City_Position HeroMgr::GetOtherPlayerHeroPost(std::int64_t playerID, ObjectId id) const
{
    const OtherHero *hero = GetOtherPlayerHeroByID(playerID, id);
    // Civilian can therefore also mean that the hero hasn't been asked for yet.
    return hero ? hero->post : City_Position::Civilian;
}

std::vector<const OtherHero *> HeroMgr::GetOtherHeroBattleList(std::int64_t playerID) const
{
    // One place for each entry of postList, in that order; places that nobody holds stay null, so
    // callers must check each.
    std::vector<const OtherHero *> slots(std::size(postList));
    for (const auto &[id, hero] : valueIn(otherHeroList, playerID))
        for (std::size_t slot = 0; slot < slots.size(); ++slot)
            if (!slots[slot] && postList[slot] == hero.post) {
                slots[slot] = &hero;
                break;
            }
    return slots;
}
