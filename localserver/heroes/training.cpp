// Experience and skills.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/events.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/ObjectLT.h"
#include "game/model/city/BuildLT.h"
#include "game/model/heroes/HeroLT.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/heroRules.h"
#include "game/model/shops/ShopLT.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/goods/goods.h"
#include "localserver/heroes/heroParts.h"
#include "localserver/heroes/heroes.pb.h"
#include "localserver/shops/shops.h"

namespace
{
using Kind = Build_Cate;

int levelCap(const Player &player)
{
    const auto cap = BuildLT::GetHeroMaxLev(Kind::Build_Castle, int(player.level(Kind::Build_Castle)));
    return std::min(int(cap.value_or(1)), HeroMaxLv);
}

// An ErrDefine code.
int mayBeTaught(const Player &player, ObjectId id)
{
    const auto hero = heroRecord(player, id);
    if (!hero)
        return Err_Not_Found_Hero;
    if (hero->state == HeroState::BeCaptured || hero->state == HeroState::Dead)
        return Err_HeroIsNotIdle;
    return hero->lv < levelCap(player) ? Err_None : Err_MaxLv;
}

int useOnHero(Player &player, const tutorial::AddExpPB &request)
{
    const ObjectId id(request.heroid());
    if (const int err = mayBeTaught(player, id))
        return err;
    const ShopGoods *goods = request.buy() ? ShopLT::GetGoods(request.shopid()) : nullptr;
    if (request.count() < 1 || request.count() > 9999 ||
        (request.buy() && (!goods || goods->shop != HERO_GET_EXP_SHOP_ITEM)))
        return Err_ITEM_NULL;
    const std::int64_t item = goods ? goods->Result.front().key : request.propid().objectid();
    // The heroes' shop also sells a boost of all experience.
    const bool isBoost = ItemLibClassify::GetCateIDOID(item) == BUFF_ITEM;
    const auto gives = isBoost ? std::vector<ObjectResult>() : ObjectLT::GetResult(item);
    if (!isBoost && (gives.empty() || gives.front().key != HERO_EXP))
        return Err_NOT_USE;
    if (isBoost && !goods)
        return useItems(player, item, request.count());
    if (const int err = goods ? payInShop(player, goods, request.count()) : Err_None)
        return err;
    if (isBoost) {
        useUp(player, item, request.count());
        return Err_None;
    }
    if (!goods && !player.pay({{item, double(request.count())}}))
        return Err_Not_Enough;
    teach(player, id, std::int64_t(gives.front().value) * request.count());
    player.did({Deed::ItemUsed, item, request.count()});
    return Err_None;
}

void tellPool(Player &player)
{
    tutorial::HeroExpPoolPB pool;
    pool.set_expcount(std::as_const(player).state<saved::Heroes>().pool());
    player.send(CMD_HERO_MODULE, STC_SEND_HEROEXPBOOL_DATA_BACK, pool);
}

int pour(Player &player, const tutorial::AddExpPB &order)
{
    const ObjectId id(order.heroid());
    if (const int err = mayBeTaught(player, id))
        return err;
    if (order.count() < 1 || order.count() > player.state<saved::Heroes>().pool())
        return Err_Not_Enough;
    teach(player, id, order.count());
    changePool(player, -order.count());
    return Err_None;
}

void gainExperience(Player &player, std::int64_t, std::int64_t amount, int)
{
    for (const ObjectId hero : heroesOf(player))
        if (amount > 0 && heroPost(player, hero) != City_Position::Civilian)
            giveHeroExp(player, hero, amount);
}

// Each level of a building teaches something, and a higher castle lets heroes use what they have kept.
void hear(Player &player, const Deed &deed)
{
    if (deed.kind != Deed::Built || deed.amount == 0)
        return;
    if (deed.subject == Kind::Build_Castle)
        for (const ObjectId id : heroesOf(player))
            if (const auto hero = heroRecord(player, id); hero->exp >= HeroLT::GetHeroExp(hero->lv))
                teach(player, id, 0);
    player.give(BuildLT::GetUpgradeReward(deed.subject, deed.level));
}

void altarsWork(World &world)
{
    for (const auto &[id, player] : world.everybody())
        if (const auto level = int(player->level(Kind::Build_HeroExpAltar)))
            player->give(BuildLT::GetProductReward(Kind::Build_HeroExpAltar, level));
}

int learnOneLevel(ObjectId id, tutorial::HeroData &data, std::int64_t skill)
{
    const HeroRecord hero(id, data);
    const HeroRecord::Skill known = hero.GetHeroSkill(skill);
    if (!known.UnLock)
        return known.MaxLv ? Err_Not_Unlock_Hero_Skill : Err_Not_Found_Hero_Skill;
    if (known.lv >= known.MaxLv)
        return Err_MaxLv;
    const auto check = HeroLogic::IsCanUpgradeHeroSkill(hero, skill);
    if (!check.ok)
        return Err_Hero_Skill_Point_Not_Enough;
    auto &skills = *data.mutable_skilllist();
    skills.set_skillpoint(hero.skillPoint - (check.SkillPoint ? check.SkillPoint->need : 0));
    for (auto &entry : *skills.mutable_skilldata())
        if (entry.key() == skill)
            entry.set_value(known.lv + 1);
    return Err_None;
}

int learn(Player &player, const tutorial::HeroData &request)
{
    const ObjectId id(request.object());
    tutorial::HeroData *hero = findHero(player, id);
    if (!hero || request.skilllist().skilldata().empty())
        return Err_Not_Found_Hero;
    const std::int64_t skill = request.skilllist().skilldata(0).key();
    if (const int err = learnOneLevel(id, *hero, skill))
        return err;
    for (bool more = request.isfull(); more;)
        more = learnOneLevel(id, *hero, skill) == Err_None;
    openSkills(id, *hero);
    tellHero(player, id);
    return Err_None;
}

template <bool buys>
int resetSkills(Player &player, const tutorial::HeroData &order)
{
    const ObjectId id(order.object());
    if (!findHero(player, id))
        return Err_Not_Found_Hero;
    if constexpr (buys)
        if (const int err = payInShop(player, ShopLT::GetGoods(HeroItems::SHOP_REGRET_PORTIAL), 1))
            return err;
    if (!buys && !player.pay({{HeroItems::REGRET_PORTIAL, 1}}))
        return Err_Not_Found_Reset_SP_Item;
    tutorial::HeroData &hero = *findHero(player, id);
    auto &skills = *hero.mutable_skilllist();
    for (const auto &skill : skills.skilldata())
        for (int level = 1; level <= skill.value(); ++level)
            skills.set_skillpoint(
                skills.skillpoint() +
                int(valueOf(HeroLT::GetHeroSkillResearchCond(skill.key(), level), SKILL_POINT)));
    skills.clear_skilldata();
    openSkills(id, hero);
    tellHero(player, id);
    return Err_None;
}
}

void openSkills(ObjectId id, tutorial::HeroData &data)
{
    const HeroRecord hero(id, data);
    for (const std::int64_t skill : HeroLT::GetHeroSkillList())
        if (!hero.GetHeroSkill(skill).UnLock && HeroLogic::IsCanUpgradeHeroSkill(hero, skill).ok)
            data.mutable_skilllist()->add_skilldata()->set_key(skill);
}

void teach(Player &player, ObjectId id, std::int64_t experience)
{
    tutorial::HeroData *hero = findHero(player, id);
    if (!hero)
        return;
    const int before = hero->baseproperty().lv(), cap = levelCap(player);
    int level = before, points = hero->skilllist().skillpoint();
    experience += hero->baseproperty().exp();
    for (; level < cap && experience >= HeroLT::GetHeroExp(level); ++level) {
        experience -= HeroLT::GetHeroExp(level);
        points += int(valueOf(HeroLT::GetHeroReward(level), SKILL_POINT));
    }
    hero->mutable_baseproperty()->set_lv(level);
    hero->mutable_baseproperty()->set_exp(experience);
    hero->mutable_skilllist()->set_skillpoint(points);
    openSkills(id, *hero);
    tellHero(player, id);
    if (level > before)
        player.did({.kind = Deed::HeroRaised, .subject = id.ObjectID, .level = level});
}

void giveHeroExp(Player &player, ObjectId id, std::int64_t experience)
{
    teach(player, id, std::int64_t(double(experience) * (1 + player.bonus(PropertyAdditionID::HeroExpAdd))));
}

void changePool(Player &player, std::int64_t difference)
{
    auto &heroes = player.state<saved::Heroes>();
    heroes.set_pool(heroes.pool() + difference);
    tellPool(player);
}

void heroTrainingRules(Handlers &on)
{
    constexpr double AltarRound = 600;
    on.goods(HERO_EXP, gainExperience);
    on.goods(HERO_EXPPOOL,
             [](Player &player, std::int64_t, std::int64_t amount, int) { changePool(player, amount); });
    on.deeds(hear);
    on.every(AltarRound, altarsWork);
    on.order(CMD_HERO_MODULE, CTS_ADD_EXP_OBJECT, useOnHero);
    on.on(CMD_HERO_MODULE, CTS_SEND_HEROEXPBOOL_DATA, tellPool);
    on.order(CMD_HERO_MODULE, CTS_USE_HEROEXPBOOL, pour);
    on.order(CMD_HERO_MODULE, CTS_UPGRADE_SKILL, learn);
    on.order(CMD_HERO_MODULE, CTS_RESET_SKILL_POINT, resetSkills<false>);
    on.order(CMD_HERO_MODULE, CTS_BUYUSE_RESET_SKILL_POINT, resetSkills<true>);
}
