// Experience and skills.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/events.h"
#include "game/core/constants/items.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/ObjectLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/SkillRules.h"
#include "game/rules/shops/Catalogue.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/goods/goods.h"
#include "localserver/heroes/heroParts.h"
#include "localserver/heroes/heroes.pb.h"
#include "localserver/shops/shops.h"
#include <algorithm>
#include <vector>

namespace
{
using Kind = Build_Cate;

// In seconds. It is both the interval of altarsTeach and the unit in which altarTeaches counts, so
// the two change together.
constexpr double AltarRound = 600;

int levelCap(const Player &player)
{
    return HeroLT::levelCap(int(player.level(Kind::Build_Castle)));
}

// An ErrDefine code.
int mayBeTaught(const Player &player, ObjectId id)
{
    const auto hero = heroRecord(player, id);
    if (!hero)
        return Err_Not_Found_Hero;
    // A hero on the march may be taught; only the captured and the dead may not.
    if (hero->state == HeroState::BeCaptured || hero->state == HeroState::Dead)
        return Err_HeroIsNotIdle;
    return hero->lv < levelCap(player) ? Err_None : Err_MaxLv;
}

// No more are taken than bring the hero to his cap. The answer says how many.
int useOnHero(Player &player, tutorial::AddExpPB &request)
{
    // Serves items from the bag and those bought on the spot. goods is null for the bag, and that
    // decides below how it is paid.
    const ObjectId id(request.heroid());
    if (const int err = mayBeTaught(player, id))
        return err;
    const ShopGoods *goods = request.buy() ? Catalogue::GetGoods(request.shopid()) : nullptr;
    if (request.count() < 1 || request.count() > 9999 ||
        (request.buy() && (!goods || goods->shop != HERO_GET_EXP_SHOP_ITEM)))
        return Err_ITEM_NULL;
    const std::int64_t item = goods ? goods->Result.front().key : request.propid().objectid();
    // Cut down before any payment: if 50 are asked for and 12 reach the cap, 12 are paid for and
    // used.
    request.set_count(std::min(request.count(), heroRecord(player, id)->itemsTo(levelCap(player), item)));
    // The heroes' shop also sells a boost of all experience.
    const bool isBoost = ItemLibClassify::GetCateIDOID(item) == BUFF_ITEM;
    // Anything that isn't a boost must have HERO_EXP as its first result, because only that value
    // is read further down.
    const auto gives = isBoost ? std::vector<ObjectResult>() : ObjectLT::GetResult(item);
    if (!isBoost && (gives.empty() || gives.front().key != HERO_EXP))
        return Err_NOT_USE;
    // A boost from the bag is left to useItems altogether. A bought one is paid for first and then
    // handed to useUp.
    if (isBoost && !goods)
        return useItems(player, item, request.count());
    // Comes after all the refusals above, so that nothing is bought which can't be used.
    if (const int err = goods ? payInShop(player, goods, request.count()) : Err_None)
        return err;
    if (isBoost) {
        useUp(player, item, request.count());
        return Err_None;
    }
    if (!goods && !player.pay({{item, double(request.count())}}))
        return Err_Not_Enough;
    // Widened before multiplying, so large counts don't overflow an int. An item worth 500 used 12
    // times teaches 6000, without the player's bonus, which only giveHeroExp adds.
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

// What would go beyond a full bar at the hero's cap stays in the pool. The answer says what was taken.
int pour(Player &player, tutorial::AddExpPB &order)
{
    const ObjectId id(order.heroid());
    if (const int err = mayBeTaught(player, id))
        return err;
    // The pool must cover what was asked for, even if the next step then takes less.
    if (order.count() < 1 || order.count() > player.state<saved::Heroes>().pool())
        return Err_Not_Enough;
    const int cap = levelCap(player);
    // If the hero needs 3000 to reach his cap and the bar there holds 800, at most 3800 are taken.
    // teach stops at the cap and leaves the 800 as his experience.
    order.set_count(std::min(order.count(), heroRecord(player, id)->expTo(cap) + HeroLT::GetHeroExp(cap)));
    teach(player, id, order.count());
    // Uses the count as cut down, so the pool loses just what the hero was given.
    changePool(player, -order.count());
    player.did({Deed::ItemUsed, HERO_EXPPOOL, order.count()});
    return Err_None;
}

// Each hero with a post learns it, up to his last level of all. While there is none who can, it is kept.
void gainExperience(Player &player, std::int64_t, std::int64_t amount, int)
{
    std::vector<ObjectId> heroes = heroesOf(player);
    // The limit here is HeroMaxLv and not the castle's cap. A hero held back by the castle goes on
    // gathering, and hear raises him when the castle grows.
    std::erase_if(heroes, [&](ObjectId id) {
        return heroPost(player, id) == City_Position::Civilian || heroRecord(player, id)->lv >= HeroMaxLv;
    });
    // Goes to the pool as it is, without the bonus that giveHeroExp would add.
    if (heroes.empty())
        return changePool(player, amount);
    // Each gets the full amount, not a share: 100 for three heroes is 100 to each, before the
    // bonus.
    for (const ObjectId hero : heroes)
        giveHeroExp(player, hero, amount);
}

// A lesson each round, counted by the clock so that a night without one is made up for.
void altarTeaches(Player &player, int level)
{
    auto &heroes = player.state<saved::Heroes>();
    // At the first call there is no earlier time, so since equals now and no lesson is due.
    const double now = player.world.now(), since = heroes.has_taughtuntil() ? heroes.taughtuntil() : now;
    // Set before the return below, so time spent without an altar is never paid for later.
    heroes.set_taughtuntil(now);
    // Rounds are numbered by the clock and the numbers subtracted: from 1150 to 2450 is round 1 to
    // round 4, three lessons. Dividing the time between calls instead would lose the remainder
    // whenever a call comes in the middle of a round.
    const auto lessons = std::int64_t(now / AltarRound) - std::int64_t(since / AltarRound);
    if (!level || lessons <= 0)
        return;
    PairList reward = BuildLT::GetProductReward(Kind::Build_HeroExpAltar, level);
    for (IdValue &part : reward)
        part.value *= double(lessons);
    player.give(reward);
}

// Each level of a building teaches something, and a higher castle lets heroes use what they have kept.
void hear(Player &player, const Deed &deed)
{
    if (deed.kind != Deed::Built || deed.amount == 0)
        return;
    // Experience beyond a full bar is kept while the cap holds a hero back. Teaching him 0 makes
    // teach count it again under the new cap.
    if (deed.subject == Kind::Build_Castle)
        for (const ObjectId id : heroesOf(player))
            if (const auto hero = heroRecord(player, id); hero->exp >= HeroLT::GetHeroExp(hero->lv))
                teach(player, id, 0);
    // Settles the rounds already past at the old level and moves the clock on, so the new level
    // counts from here. A newly built altar passes 0, which only starts the clock.
    if (deed.subject == Kind::Build_HeroExpAltar)
        altarTeaches(player, deed.level - 1); // as it was up to now
    player.give(BuildLT::GetUpgradeReward(deed.subject, deed.level));
}

void altarsTeach(World &world)
{
    // The server's own people are left out here.
    for (const auto &[id, player] : world.everybody())
        if (!isResident(*player))
            altarTeaches(*player, int(player->level(Kind::Build_HeroExpAltar)));
}

// Changes only the data given. Opening further skills and telling the phone is left to learn,
// which may call this many times.
int learnOneLevel(ObjectId id, tutorial::HeroData &data, std::int64_t skill)
{
    // Built anew at each call, so that a repeated call sees the points and level the last one
    // left.
    const HeroRecord hero(id, data);
    const HeroRecord::Skill known = hero.GetHeroSkill(skill);
    // A skill that isn't open but has a highest level exists and is still locked; without one
    // there is no such skill.
    if (!known.UnLock)
        return known.MaxLv ? Err_Not_Unlock_Hero_Skill : Err_Not_Found_Hero_Skill;
    if (known.lv >= known.MaxLv)
        return Err_MaxLv;
    const auto check = SkillRules::IsCanUpgradeHeroSkill(hero, skill);
    if (!check.ok)
        return Err_Hero_Skill_Point_Not_Enough;
    auto &skills = *data.mutable_skilllist();
    // Where the check names no cost in points, none are taken. With 7 points and a need of 3, 4
    // remain.
    skills.set_skillpoint(hero.skillPoint - (check.SkillPoint ? check.SkillPoint->need : 0));
    // Only raises an entry that is there; openSkills is what adds them.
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
    // Only the first level's refusal is reported. With isfull the loop goes on until something
    // stops it, and that end is no error.
    if (const int err = learnOneLevel(id, *hero, skill))
        return err;
    for (bool more = request.isfull(); more;)
        more = learnOneLevel(id, *hero, skill) == Err_None;
    // Comes after the last level, as skills learned and points left may decide what else can be
    // opened.
    openSkills(id, *hero);
    tellHero(player, id);
    return Err_None;
}

// The two orders differ only in the price: bought in the shop, or one REGRET_PORTIAL from the bag.
template <bool buys>
int resetSkills(Player &player, const tutorial::HeroData &order)
{
    const ObjectId id(order.object());
    const auto learner = heroRecord(player, id);
    // Asked before paying, so a hero with nothing to forget costs nothing.
    if (!learner || !learner->hasLearned())
        return learner ? Err_Not_Found_Hero_Skill : Err_Not_Found_Hero;
    if constexpr (buys)
        if (const int err = payInShop(player, Catalogue::GetGoods(SHOP_REGRET_PORTIAL), 1))
            return err;
    if (!buys && !player.pay({{REGRET_PORTIAL, 1}}))
        return Err_Not_Found_Reset_SP_Item;
    tutorial::HeroData &hero = *findHero(player, id);
    auto &skills = *hero.mutable_skilllist();
    // Gives back what each level cost, from the first to the present one: a skill at level 3 whose
    // levels cost 1, 2 and 3 returns 6 points. It must run before the list is cleared.
    for (const auto &skill : skills.skilldata())
        for (int level = 1; level <= skill.value(); ++level)
            skills.set_skillpoint(
                skills.skillpoint() +
                int(valueOf(HeroLT::GetHeroSkillResearchCond(skill.key(), level), SKILL_POINT)));
    skills.clear_skilldata();
    // Works from the emptied list and the returned points, so the hero again has entries for the
    // skills he can begin with.
    openSkills(id, hero);
    tellHero(player, id);
    return Err_None;
}
}

// Adds an entry with a key and no level for each locked skill whose conditions are now met. It
// doesn't tell the phone; its callers do that afterwards.
void openSkills(ObjectId id, tutorial::HeroData &data)
{
    const HeroRecord hero(id, data);
    for (const std::int64_t skill : HeroLT::GetHeroSkillList())
        if (!hero.GetHeroSkill(skill).UnLock && SkillRules::IsCanUpgradeHeroSkill(hero, skill).ok)
            data.mutable_skilllist()->add_skilldata()->set_key(skill);
}

// Adds the experience as given, without a bonus, and does nothing for an unknown hero. 0 is
// allowed and only spends what he has already gathered.
void teach(Player &player, ObjectId id, std::int64_t experience)
{
    tutorial::HeroData *hero = findHero(player, id);
    if (!hero)
        return;
    const int before = hero->baseproperty().lv(), cap = levelCap(player);
    int level = before, points = hero->skilllist().skillpoint();
    experience += hero->baseproperty().exp();
    // With 100 gathered, 900 given and bars of 400 at level 5 and 500 at level 6, he reaches level
    // 7 with 100 left. With a cap of 6 he stops there and keeps 600, more than the bar holds.
    for (; level < cap && experience >= HeroLT::GetHeroExp(level); ++level) {
        experience -= HeroLT::GetHeroExp(level);
        points += int(valueOf(HeroLT::GetHeroReward(level), SKILL_POINT));
    }
    hero->mutable_baseproperty()->set_lv(level);
    hero->mutable_baseproperty()->set_exp(experience);
    hero->mutable_skilllist()->set_skillpoint(points);
    // Level and points must be stored by now, because openSkills reads them from the data.
    openSkills(id, *hero);
    tellHero(player, id);
    // One deed for each level passed: from 5 to 7 there is one for 6 and one for 7.
    for (int reached = before + 1; reached <= level; ++reached)
        player.did({.kind = Deed::HeroRaised, .subject = id.ObjectID, .level = reached});
}

std::int64_t giveHeroExp(Player &player, ObjectId id, std::int64_t experience)
{
    // The bonus is a fraction and the result is cut to a whole number: 15 with a bonus of 0.1 is
    // 16.5 and gives 16.
    const auto whole = std::int64_t(double(experience) * (1 + player.bonus(PropertyAdditionID::HeroExpAdd)));
    teach(player, id, whole);
    return whole;
}

// The difference may be negative. There is no lower limit here, so whoever takes from the pool
// checks first, as pour does.
void changePool(Player &player, std::int64_t difference)
{
    auto &heroes = player.state<saved::Heroes>();
    heroes.set_pool(heroes.pool() + difference);
    tellPool(player);
}

void heroTrainingRules(Handlers &on)
{
    // HERO_EXP goes to the heroes with a post and reaches the pool only if none can learn;
    // HERO_EXPPOOL always goes straight to the pool.
    on.goods(HERO_EXP, gainExperience);
    on.goods(HERO_EXPPOOL,
             [](Player &player, std::int64_t, std::int64_t amount, int) { changePool(player, amount); });
    on.deeds(hear);
    on.every(AltarRound, altarsTeach);
    on.order(CMD_HERO_MODULE, CTS_ADD_EXP_OBJECT, useOnHero);
    on.on(CMD_HERO_MODULE, CTS_SEND_HEROEXPBOOL_DATA, tellPool);
    on.order(CMD_HERO_MODULE, CTS_USE_HEROEXPBOOL, pour);
    on.order(CMD_HERO_MODULE, CTS_UPGRADE_SKILL, learn);
    on.order(CMD_HERO_MODULE, CTS_RESET_SKILL_POINT, resetSkills<false>);
    on.order(CMD_HERO_MODULE, CTS_BUYUSE_RESET_SKILL_POINT, resetSkills<true>);
}
