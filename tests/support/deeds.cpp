/*
 * Builds a list of sample deeds by counting through the kinds and pairing each with its subjects
 * and its top level. What differs between kinds stands in two tables: one of subjects, taken from
 * the rules or listed here, and one of levels. The amount is the same in every deed.
 */
#include "support/deeds.h"
#include "engine/base/find.h"
#include "game/core/constants/queues.h"
#include "game/core/constants/tiles.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/heroes/heroRules.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/shops/RechargeLT.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/events/calendar.h"
#include <map>

std::vector<Deed> everyDeed(std::int64_t amount)
{
    const std::vector<std::int64_t> goods{FOOD, WOOD, STONE, ORE, SILVER, GOLD},
        queues{int(BuildingProQue),   int(ArmyProQue), int(TechProQue), int(TrapProQue),
               int(EquipMergeProQue), int(MarchQue),   int(CureProQue)};
    const std::vector<std::int64_t> &troops = TroopLT::TroopIDList(), &buildings = BuildLT::GetBuildIDList();
    // The festival's monster is put in by hand, ahead of those from the map's table.
    std::vector<std::int64_t> monsters{FestivalMonster}, packs;
    for (const WorldTileRow &monster : WorldMapLT::monsters())
        monsters.push_back(monster.BlockID);
    for (const RechargePack &pack : RechargeLT::GetPacks())
        packs.push_back(pack.Id);
    const std::map<Deed::Kind, std::vector<std::int64_t>> subjects{
        {Deed::Harvested, goods},
        {Deed::Gathered, goods},
        {Deed::Plundered, goods},
        {Deed::Spent, goods},
        {Deed::Trained, troops},
        {Deed::Healed, troops},
        {Deed::SentResources, goods},
        {Deed::Killed, troops},
        {Deed::Built, buildings},
        {Deed::MonsterBeaten, monsters},
        {Deed::HeroDrawn, {1, 2, 3}},
        {Deed::SpedUp, queues},
        {Deed::QuestDone, {DAILY_TASK, ALLIANCE_TASK, ONLINE_TASK}},
        {Deed::Recharged, packs}};
    const std::map<Deed::Kind, int> levels{{Deed::Built, 30},
                                           {Deed::Researched, 10},
                                           {Deed::MonsterBeaten, WorldMapLT::highestMonsterLevel()},
                                           {Deed::HeroRaised, 60},
                                           {Deed::HeroStarred, MaxStarNum},
                                           {Deed::Forged, 5},
                                           {Deed::Recharged, 100}};
    std::vector<Deed> deeds;
    // Counts the enum's values from 0, so Recharged has to stay the last kind; one added behind it
    // would be left out.
    for (int kind = 0; kind <= Deed::Recharged; ++kind) {
        const auto *about = findIn(subjects, Deed::Kind(kind));
        // A kind without a row of subjects still gives one deed, about 0, while HeroDrawn with its
        // row of three gives three. The list is a copy that lives as long as the loop.
        for (const std::int64_t subject : about ? *about : std::vector<std::int64_t>{0})
            deeds.push_back({Deed::Kind(kind), subject, amount, valueIn(levels, Deed::Kind(kind))});
    }
    return deeds;
}
