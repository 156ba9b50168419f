/*
 * Fights whole battles between drawn or chosen armies to hold the rules to their promises:
 * strength decides, a handful of soldiers can't tip a siege, and hunts end and pay as foretold.
 * Armies are lists of squads, and a shared helper fights the same pairing under five seeds, so
 * that zero victories stand for sure defeat and five for sure victory. The last test needs the
 * losses too and therefore runs its battles itself.
 */
#include "game/core/constants/items.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/marches/BattleRules.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/events/calendar.h"
#include "localserver/marches/Battle.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <random>
#include <vector>

namespace
{
using Army = std::vector<Squad>;

struct Battles : ServerTest {
    static constexpr int Often = 5;

    // Of a few battles; the attackers may come in several armies.
    static int victories(const std::vector<Army> &attackers, const Army &defenders)
    {
        int won = 0;
        for (std::uint64_t seed = 0; seed < Often; ++seed) {
            // A fresh battle for each seed, since fight writes the outcome and the fallen into the
            // one it is given.
            Battle battle{{1}, {2, {}, {monsterFighter(2, defenders)}}};
            for (const Army &army : attackers)
                battle.attack.armies.push_back(monsterFighter(1, army));
            fight(battle, seed);
            won += battle.attackerWon;
        }
        return won;
    }

    static Army scaled(Army army, double factor)
    {
        // Cut down to whole soldiers: a fifth of 1004 is 200, so five such waves never outnumber
        // the whole army.
        for (Squad &squad : army)
            squad.count = std::int64_t(double(squad.count) * factor);
        return army;
    }

    std::int64_t someKind()
    {
        constexpr std::int64_t families[] = {Militia, Spearmen, Swordsmen, Guards};
        return families[luck() % 4] + std::int64_t(luck() % 4);
    }

    static void add(Army &army, std::int64_t kind, std::int64_t count)
    {
        // A kind that is there already keeps its count, so an army may end up with fewer kinds
        // than were drawn for it.
        if (!std::ranges::count(army, kind, &Squad::troop))
            army.push_back({kind, 1, count});
        std::ranges::sort(army, {}, &Squad::troop);
    }

    Army someArmy()
    {
        Army army;
        for (auto kinds = 1 + luck() % 3; kinds > 0; --kinds) {
            const std::int64_t kind = someKind();
            // Divided by the power of one soldier, so that squads of weak and strong kinds weigh
            // about the same: at a power of 10 there come 1000 to 2999 of them.
            add(army, kind, std::int64_t(10'000 + luck() % 20'000) / TroopLT::GetPower(kind));
        }
        return army;
    }

    // The fixed seed makes each run draw the same armies, so a failure can be repeated.
    std::mt19937 luck{2};
};
}

TEST_F(Battles, AreDecidedByStrengthNotByTricks)
{
    for (int tries = 0; tries < 300; ++tries) {
        const Army army = someArmy(), enemy = someArmy();
        Army tricky = scaled(army, 0.95);
        for (int kinds = 0; kinds < 6; ++kinds)
            add(tricky, someKind(), 1);
        // An army that loses all five battles may not turn them into five victories with fewer men
        // and some single soldiers, nor win even once by coming in five parts.
        if (victories({army}, enemy) == 0) {
            EXPECT_LT(victories({tricky}, enemy), Often) << "single soldiers";
            EXPECT_EQ(victories(std::vector(5, scaled(army, 0.2)), enemy), 0) << "waves";
        }
        if (victories({enemy}, army) == Often)
            EXPECT_GT(victories({enemy}, tricky), 0) << "single soldiers at home";
        if (victories({army}, enemy) == Often)
            EXPECT_GT(victories({scaled(army, 1.2)}, enemy), 0) << "more soldiers";
    }
}

TEST_F(Battles, AFewSoldiersNeitherTakeNorHoldAWall)
{
    // No caltrops reach rams or slingers.
    EXPECT_EQ(victories({{{Rams, 1, 1}}}, {{Caltrops, 1, 3000}}), 0);
    EXPECT_EQ(victories({{{Rams, 1, 300}}}, {{Caltrops, 1, 3000}}), Often);
    EXPECT_EQ(victories({{{Slingers, 1, 120}}}, {{Rams, 1, 1}, {Caltrops, 1, 3000}}), Often);
    for (const std::int64_t strong : {Slingers, Rams})
        for (const std::int64_t few : {Militia, Slingers, Scouts})
            EXPECT_EQ(victories({{{strong, 1, 500}}}, {{few, 1, 100}, {Caltrops, 1, 2200}}), Often)
                << strong << " against " << few;
    // Logs roll far.
    EXPECT_EQ(
        victories({{{Militia, 1, 500}, {Longbowmen, 1, 300}}}, {{Slingers, 1, 1}, {RollingLogs, 1, 600}}),
        Often)
        << "one archer at home holds up the marksmen alone";
}

// A beginner with any mixture of the first troops; he has hardly a bonus yet.
TEST_F(Battles, WithMonstersEndAsABeginnerIsToldBefore)
{
    constexpr int HighestForBeginners = 7;
    int lucky = 0, hunts = 0;
    for (const WorldTileRow &monster : WorldMapLT::monsters())
        for (int tries = 0; tries < 20 && monster.Lv <= HighestForBeginners; ++tries) {
            Army pack, army;
            for (const auto &[kind, count] : monster.Troop)
                pack.push_back({kind, 1, std::int64_t(count)});
            // Summed up only when the army is complete, because add may have dropped a kind that
            // was drawn twice.
            double power = 0;
            for (auto kinds = 1 + luck() % 3; kinds > 0; --kinds)
                add(army, Militia + std::int64_t(luck() % 4), 1000 + std::int64_t(luck() % 10'000));
            for (const Squad &squad : army)
                power += double(squad.count) * BattleRules::huntingPower(squad.troop, 1);
            const auto withShare = [&](double share) {
                // Brings the army to the wanted share of the pack's power: for half of a pack of
                // 6000, an army of 12000 is scaled by 0.25 and keeps 3000.
                return victories({scaled(army, share * double(BattleRules::packPower(monster)) / power)},
                                 pack);
            };
            EXPECT_EQ(withShare(BattleRules::CertainVictory + 0.1), Often) << "level " << monster.Lv;
            // Single victories are allowed here; only their sum over all the hunts has to stay
            // below a tenth.
            lucky += withShare(BattleRules::LikelyDefeat);
            hunts += Often;
        }
    EXPECT_LT(lucky, hunts / 10);
}

TEST_F(Battles, WithMonstersPayForWhoeverIsTwiceAsStrong)
{
    for (const WorldTileRow &monster : WorldMapLT::monsters()) {
        if (monster.BlockID == FestivalMonster) // a tap catches it
            continue;
        Army pack;
        for (const auto &[kind, count] : monster.Troop)
            pack.push_back({kind, 1, std::int64_t(count)});
        double spoils = 0, healing = 0;
        // The average instead of a roll: 100 of a resource at a chance of 0.5 make 5 * 100 * 0.6 =
        // 300 in five battles, one sure hundred and four halves.
        for (const auto &[id, amount, chance] : monster.Reward) // one of five for certain
            spoils += isResource(id) ? Often * amount * (0.2 + 0.8 * chance) : 0;
        for (std::uint64_t seed = 0; seed < Often; ++seed) {
            Battle battle{{1, {}, {monsterFighter(1, scaled(pack, 2))}}, {2, {}, {monsterFighter(2, pack)}}};
            fight(battle, seed);
            // Read after the fight, when the squads know their fallen; the cost adds up over the
            // same five battles as the spoils.
            for (const Squad &squad : battle.attack.armies[0].squads)
                for (const auto &[id, amount] : TroopLT::GetBaseInfo(squad.troop).CureCond)
                    healing += double(squad.fallen()) * amount;
        }
        const int share = monster.zones.empty() ? 2 : 1; // one that wanders by brings twice as much
        EXPECT_GE(spoils, 1.75 * share * healing) << "level " << monster.Lv;
    }
}
