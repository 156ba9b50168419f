#include "localserver/tutorial/tutorial.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/tables/GlobalLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/rules/goods/CostRules.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/tutorial/guideOrder.h"
#include "localserver/Handlers.h"
#include "localserver/eraseIf.h"
#include "localserver/heroes/heroes.h"
#include "localserver/mail/mail.h"
#include "localserver/marches/armies.h"
#include "localserver/tutorial/tutorial.pb.h"
#include "proto/StepStatePB.pb.h"
#include <algorithm>

namespace
{
std::vector<newGuideID> allGuides()
{
    std::vector<newGuideID> guides{FirstLoad};
    for (const auto &[first, last] : {std::pair{op_Welcome, op_RecommendTask}, {op_ExpPool, op_Task}})
        for (int guide = int(first); guide <= int(last); ++guide)
            guides.push_back(newGuideID(guide));
    return guides;
}

bool isFinished(const Player &player, newGuideID guide)
{
    return std::ranges::count(player.state<saved::Guides>().unfinished(), int(guide)) == 0;
}

// Whoever has got anywhere needs no welcome.
void finish(Player &player, newGuideID guide)
{
    if (isFinished(player, guide))
        return;
    auto &unfinished = *player.state<saved::Guides>().mutable_unfinished();
    const auto isOver = [&](int each) { return each == int(guide) || each == int(op_Welcome); };
    eraseIf(unfinished, isOver);
    if (guide == op_RecommendTask)
        sendGiftMail(player, TutorialGift, {{GOLD, 100}, {FOOD, 2000}, {WOOD, 2000}});
}

// A guide can't ask again for what is under way, nor for what the hero can't learn before the castle grows.
// In a grown one, the gold that opens a chest at once is no trifle any more.
void finishWhatWasBegun(Player &player)
{
    if (player.level(Build_Cate::Build_Castle) > 1)
        finish(player, op_Chests);
    if (bestHeroLevel(player) >= HeroLT::levelCap(int(player.level(Build_Cate::Build_Castle))))
        finish(player, op_ExpPool);
    if (std::ranges::any_of(player.city().buildinglist(), [](const auto &building) {
            return building.buildingid().objectid() == Build_Cate::Build_Farm;
        }))
        finish(player, op_BuildFarm);
    if (!armiesOf(player).empty())
        for (const newGuideID guide : {op_World, op_FMonster})
            finish(player, guide);
}

void add(tutorial::StepStatePB &list, newGuideID guide, bool finished)
{
    auto &step = *list.add_stepstate();
    step.set_step(int(guide));
    step.set_state(finished);
}

// To the phone a side guide is finished as soon as it is listed.
void list(Player &player)
{
    const bool isTaught = isFinished(player, op_RecommendTask); // the last lesson: no other is given after it
    if (!isTaught)
        finishWhatWasBegun(player);
    tutorial::StepStatePB reply;
    for (const newGuideID guide : allGuides())
        if (const bool finished =
                isFinished(player, guide) || (isTaught && std::ranges::count(GuideStepOrder, guide));
            finished || !std::ranges::count(SideGuides, guide))
            add(reply, guide, finished);
    player.send(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, reply);
}

void reported(Player &player, const tutorial::StepStatePB &report)
{
    for (const auto &step : report.stepstate())
        finish(player, newGuideID(step.step()));
}

// All that the smithy's guides use up: the makings of a commander's first weapon, the gold to hurry it, a
// gem.
void giveSmithsKit(Player &player)
{
    const MergeEquipRow *first = nullptr;
    for (const auto &[id, design] : EquipGemLT::MergeEquip())
        if (design.Type == forgeTypeOf(EquipCate::Weapon) &&
            EquipGemLT::GetHeroCate(id) == int(City_Position::Commander) &&
            (!first || valueOf(design.Cond, HERO_LV) < valueOf(first->Cond, HERO_LV)))
            first = &design;
    PairList kit{{GOLD, double(CostRules::GetMinGlod(double(first->NeedTime)))}, {Ruby, 1}};
    std::ranges::copy_if(first->Cond, std::back_inserter(kit),
                         [](const IdValue &part) { return bool(EquipGemLT::GetReplaceMaterial(part.id)); });
    player.give(kit, int(ResourceGet)); // the letter of this level names the smith; no window does
}

// The guide that asks for a deed is finished by it, though the phone may never say so.
newGuideID guideOf(const Player &player, const Deed &deed)
{
    switch (deed.kind) {
    case Deed::Built:
        return deed.subject == Build_Cate::Build_Farm ? op_BuildFarm : op_NullCate;
    case Deed::Harvested:
        return op_GetRes;
    case Deed::Gathered:
        return FirstLoad;
    case Deed::HeroDrawn:
        return deed.subject == int(BuyHeroType::coinType) ? op_CoinLottery : op_GoldLottery;
    case Deed::HeroGained:
        return isFinished(player, op_GoldLottery) ? op_HeroSYN : op_NullCate;
    case Deed::HeroPosted:
        return op_Battle;
    case Deed::ItemUsed:
        return deed.subject == HERO_EXPPOOL ? op_ExpPool : op_NullCate;
    case Deed::Trained:
        return op_Produce;
    case Deed::MonsterBeaten:
        return op_FMonster;
    case Deed::ChestOpened:
        return op_Chests;
    case Deed::Forged:
        return op_Forge;
    case Deed::Bought:
        return deed.subject == CITY_LV_REWARD_SHOP_ITEM ? op_MainBuild : op_NullCate;
    case Deed::Spent:
        return deed.subject == PLAYER_CHANGE_NAME ? op_Bag : op_NullCate;
    default:
        return op_NullCate;
    }
}

// Nobody is taught a feature that he has found by himself, also before he next logs in.
void finishWith(Player &player, const Deed &deed)
{
    const newGuideID guide = guideOf(player, deed);
    if (isFinished(player, guide))
        return;
    finish(player, guide);
    if (isMainLine(guide))
        return;
    tutorial::StepStatePB news;
    add(news, guide, true);
    player.send(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, news);
}

// Whoever comes back without food has enough for his first farm, once.
void giveFarmsPrice(Player &player)
{
    const auto price = std::int64_t(valueOf(BuildLT::GetBuildCond(Build_Cate::Build_Farm, 1), FOOD));
    const std::int64_t missing = price - player.count(FOOD);
    if (missing <= 0 || isFinished(player, op_BuildFarm) || player.state<saved::Guides>().hasfarmsprice())
        return;
    player.state<saved::Guides>().set_hasfarmsprice(true);
    player.change(FOOD, missing);
}

void hear(Player &player, const Deed &deed)
{
    finishWith(player, deed);
    if (deed.kind == Deed::LoggedIn)
        giveFarmsPrice(player);
    if (deed.kind == Deed::SetOut && isOnFirstSteps(player))
        player.state<saved::Guides>().set_marches(player.state<saved::Guides>().marches() + 1);
    if (deed.kind == Deed::Built && deed.subject == Build_Cate::Build_Castle &&
        deed.level == GlobalLT::GetBuildUnlockCond(Build_Cate::Build_Smithy) && !isFinished(player, op_Forge))
        giveSmithsKit(player);
}

void enrol(Player &player, Start start)
{
    if (start != Start::Newcomer)
        return;
    auto &guides = player.state<saved::Guides>();
    for (const newGuideID guide : allGuides())
        guides.add_unfinished(int(guide));
    guides.set_awaitsfirstspoils(true);
    player.change(PLAYER_CHANGE_NAME, 1);
}

}

bool isOnFirstSteps(const Player &player)
{
    constexpr int MostMarches = 5;
    return !isFinished(player, op_RecommendTask) && player.level(Build_Cate::Build_Castle) == 1 &&
           player.state<saved::Guides>().marches() <= MostMarches;
}

bool awaitsFirstLoad(const Player &player)
{
    return !isFinished(player, FirstLoad);
}

PairList grantFirstSpoils(Player &player)
{
    if (!std::as_const(player).state<saved::Guides>().awaitsfirstspoils())
        return {};
    player.state<saved::Guides>().clear_awaitsfirstspoils();
    // The guides go on to spend them: half the experience is a level, and some of the gold opens the chest.
    const PairList spoils{{SLAVE_COUNT, 10}, {HERO_EXPPOOL, 3000}, {GOLD, 350}};
    player.give(spoils, int(BattleSys));
    return spoils;
}

void finishAllGuides(Player &player)
{
    player.state<saved::Guides>().Clear();
}

void tutorialRules(Handlers &on)
{
    on.on(CMD_GAME_GUILD, CTS_GUILD_UPDATE_STEP, list);
    on.on(CMD_GAME_GUILD, CTS_GUILD_FINISH_STEP, reported);
    on.deeds(hear);
    on.newRole(enrol);
    on.trouble("taught", finishAllGuides);
}
