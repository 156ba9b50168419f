#include "localserver/marches/Duel.h"
#include "engine/base/find.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/battle.h"
#include "game/core/messageParts.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>

namespace
{
using Bonus = PropertyAdditionID;

constexpr int FieldLength = 200;
constexpr int Pace = 20;              // what a point of the tables' range and speed is on the field
constexpr double ShotsInAMelee = 0.7; // what is left of their force
constexpr int MostRounds = 30;
// A round stands for more blows as the fight goes on: a replay shouldn't take long. But both sides strike at
// once, so the larger the later rounds, the more an army loses to those whom it beats; and with smaller first
// ones, archers couldn't stop the riders who come at them.
constexpr double BlowsARound = 1, MoreEachRound = 0.14;
constexpr double AtLeisure = 8; // times as many, against a trap that reaches nobody
constexpr double Handful = 0.1; // of the strongest squad: so few hold up nobody

enum Skill { Block = 3010, Dodge, Critical, Piercing, DoubleStrike, Counter, Survival };

std::pair<int, int> attackAndDefenceBonus(TroopType type)
{
    switch (type) {
    case TroopType::Infantry:
        return {Bonus::InfantryAttack, Bonus::InfantryDefense};
    case TroopType::Cavalry:
        return {Bonus::CavalryAttack, Bonus::CavalryDefense};
    case TroopType::Ranged:
        return {Bonus::RangedAttack, Bonus::RangedDefense};
    case TroopType::Siege:
        return {Bonus::SiegeAttack, Bonus::SiegeDefense};
    default:
        return {Bonus::TrapAttack, Bonus::TrapDefense};
    }
}

// A squad on the field.
struct Line {
    Line(Fighter &army, Squad &squad, int side, const Fighter &enemy)
        : army(army),
          squad(squad),
          kind(TroopLT::GetBaseInfo(squad.troop, squad.level)),
          side(side),
          place(std::max(0, 3 * Pace - int(kind.Range) * Pace / 2))
    {
        const auto factor = [&](std::initializer_list<int> own, int enemys) {
            double sum = 1 - bonusOf(enemy, enemys);
            for (const int bonus : own)
                sum += bonusOf(army, bonus);
            return std::max(0.1, sum);
        };
        const auto [ofAttack, ofDefence] = attackAndDefenceBonus(kind.Cate);
        attack = factor({ofAttack, Bonus::TroopAttack, Bonus::TroopAttackBuff}, Bonus::ReEnemyTroopsATK);
        defence = kind.Defence * factor({ofDefence, Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff},
                                        Bonus::ReEnemyTroopsDEF);
        present = std::max(0.1, 1 - bonusOf(enemy, Bonus::ReEnemyTroopsNum));
        health = std::max(1.0, kind.HP * factor({Bonus::TroopAndTrapHealth}, Bonus::ReEnemyTroopsHP));
    }

    bool stands() const { return squad.survivors() > 0; }
    double power() const { return double(squad.survivors() * kind.Power); }
    int reach() const { return int(kind.Range) * Pace; }
    int distanceTo(const Line &enemy) const { return FieldLength - place - enemy.place; }

    // What it does to one of the enemy, before armour and luck.
    double blowAgainst(const Line &enemy) const
    {
        const bool near = distanceTo(enemy) <= Pace && kind.Attack > 0;
        const double siege = enemy.kind.Cate == TroopType::Trap ? kind.SiegeAttack : 0;
        return attack * std::max(siege, near ? std::max(kind.Attack, ShotsInAMelee * kind.RangeAttack)
                                             : kind.RangeAttack);
    }

    double advantageOver(const Line &enemy) const
    {
        const double factor = valueOf(kind.Inhibit, int(enemy.kind.Cate));
        return (factor > 0 ? factor : 1) * (1 - valueOf(enemy.kind.Resistance, int(kind.Cate)));
    }

    Fighter &army;
    Squad &squad;
    const TroopLevel &kind;
    int side;  // 0 attacks
    int place; // from its own end of the field; those who shoot begin further back
    double attack = 1, defence = 0, health = 1;
    double present = 1;        // the share of them that comes to blows
    std::int64_t strength = 0; // when the round began: all its blows fall at once
    double spare = 0;          // the share of its last blow that found nobody any more
    bool isIdle = false;       // a trap that reaches nobody
};

class Duel
{
public:
    Duel(Fighter &attacker, Fighter &defender, std::mt19937_64 &luck, tutorial::BattleFightPB &record)
        : luck(luck), record(record)
    {
        tutorial::BattleRoundPB &begin = addRound(BattleRule_BattleBegin);
        lineUp(attacker, 0, defender, begin);
        lineUp(defender, 1, attacker, begin);
    }

    bool fightOut()
    {
        for (round = 0; round < MostRounds && stands(0) && stands(1); ++round) {
            tutorial::BattleRoundPB &told = addRound(BattleRule_RoundBattle);
            march(addStep(told, BattleRule_ArmyMove));
            exchangeBlows(addStep(told, BattleRule_RoundBattle));
        }
        const bool attackerWon = stands(0) && !stands(1);
        addRound(BattleRule_BattleEnd).set_winarmy(attackerWon ? 0 : 1);
        return attackerWon;
    }

private:
    using Step = tutorial::BattleStepPB;

    tutorial::BattleRoundPB &addRound(Battle_Rule kind)
    {
        tutorial::BattleRoundPB &added = *record.add_battlerecordlist();
        added.set_battlecate(int(kind));
        return added;
    }

    static Step &addStep(tutorial::BattleRoundPB &round, Battle_Rule kind)
    {
        Step &step = *round.add_rounddata();
        step.set_battlecate(int(kind));
        return step;
    }

    static tutorial::BattleActionPB &addAction(Step &step, ActionCate kind, const Line &actor)
    {
        tutorial::BattleActionPB &action = *step.add_recordlist();
        action.set_actioncate(int(kind));
        action.set_armycate(actor.side);
        action.set_troopid(int(actor.squad.troop));
        action.set_trooplv(actor.squad.level);
        return action;
    }

    void lineUp(Fighter &army, int side, const Fighter &enemy, tutorial::BattleRoundPB &begin)
    {
        for (Squad &squad : army.squads) {
            if (squad.survivors() <= 0)
                continue;
            const Line &line = lines.emplace_back(army, squad, side, enemy);
            tutorial::BattleLinePB &told = *begin.add_armydatalist();
            told.set_troopid(int(squad.troop));
            told.set_trooplv(squad.level);
            told.set_armycate(side);
            told.set_count(squad.survivors());
            told.set_line(line.place);
        }
    }

    bool stands(int side) const
    {
        return std::ranges::any_of(lines,
                                   [=](const Line &line) { return line.side == side && line.stands(); });
    }

    double chance() { return double(luck() >> 11) * 0x1p-53; }

    // Its bonus, when a skill of the line comes to bear this time; the record names it then.
    double tries(const Line &line, Skill skill, google::protobuf::RepeatedField<int> &named)
    {
        const auto has = std::ranges::find(line.kind.ExProperty, skill, &SpecialProperty::id);
        if (has == line.kind.ExProperty.end() || chance() >= has->chance)
            return 0;
        named.Add(skill);
        return has->bonus;
    }

    // So few that whoever comes passes them by, on his way to a stronger squad of their side:
    //   10 spearmen beside 500 archers    a handful for everybody.
    //   10 spearmen beside 500 traps      one for 500 riders, but not for 20: the traps don't come to help.
    bool isHandful(const Line &few, const Line &comer) const
    {
        return std::ranges::any_of(lines, [&](const Line &line) {
            return line.side == few.side && few.power() < Handful * line.power() &&
                   (line.kind.Cate != TroopType::Trap || few.power() < Handful * comer.power());
        });
    }

    // Whoever reaches further lets the others come.
    void march(Step &step)
    {
        std::vector<Line *> order;
        for (Line &line : lines)
            order.push_back(&line);
        std::ranges::stable_sort(order, {}, &Line::reach);
        for (Line *line : order)
            advance(*line, step);
    }

    void advance(Line &line, Step &step)
    {
        int way = line.stands() ? int(line.kind.BattleSpeed) * Pace : 0;
        for (const Line &enemy : lines)
            if (enemy.side != line.side && enemy.stands() && !isHandful(enemy, line))
                way = std::min(way, line.distanceTo(enemy) - line.reach());
        if (way <= 0)
            return;
        line.place += way;
        addAction(step, A_Move, line).set_value(way);
    }

    // Of those in reach, the one against which it does best. Idle traps can wait: an army that shot at them
    // first would fall to a few archers.
    Line *targetOf(const Line &line)
    {
        const auto worth = [&](const Line &enemy) {
            return std::pair(!enemy.isIdle, line.advantageOver(enemy));
        };
        Line *best = nullptr;
        for (Line &enemy : lines)
            if (enemy.side != line.side && enemy.stands() && line.distanceTo(enemy) <= line.reach() &&
                (!best || worth(enemy) > worth(*best)))
                best = &enemy;
        return best;
    }

    void exchangeBlows(Step &step)
    {
        for (Line &line : lines)
            line.strength = line.squad.survivors();
        for (Line &line : lines)
            line.isIdle = line.kind.Cate == TroopType::Trap && !targetOf(line);
        for (Line &line : lines) {
            double free = line.strength > 0 ? 1 : 0; // who has beaten one squad turns to the next
            while (Line *target = free > 0 ? targetOf(line) : nullptr) {
                attack(step, line, *target, free);
                free *= line.spare;
            }
        }
        for (const Line &line : lines)
            if (line.strength > 0 && !line.stands())
                addAction(step, A_PersonDie, line);
    }

    // With a share of the line.
    void attack(Step &step, Line &line, Line &target, double share)
    {
        tutorial::BattleActionPB &told =
            hit(step, line.distanceTo(target) > Pace ? A_Ranged : A_Atk, line, target);
        auto &own = *told.mutable_buff(), &theirs = *told.mutable_targetbuff();
        double force = share * (1 + tries(line, Critical, own)) * (1 + tries(line, DoubleStrike, own));
        for (const Skill skill : {Block, Dodge, Survival})
            force *= 1 - tries(target, skill, theirs);
        const double pierced = tries(line, Piercing, own);
        const double answer = target.distanceTo(line) <= Pace ? tries(target, Counter, theirs) : 0;
        told.set_value(fell(line, target, force, pierced));
        if (answer > 0 && line.stands())
            hit(step, A_HitBack, target, line).set_value(fell(target, line, answer, 0));
    }

    static tutorial::BattleActionPB &hit(Step &step, ActionCate kind, const Line &line, const Line &target)
    {
        tutorial::BattleActionPB &action = addAction(step, kind, line);
        action.set_targettroopid(int(target.squad.troop));
        action.set_targettrooplv(target.squad.level);
        return action;
    }

    // Gives how many of the target fall.
    std::int64_t fell(Line &line, Line &target, double force, double pierced)
    {
        const double blow = line.blowAgainst(target), armour = target.defence * (1 - pierced);
        const double blows = (target.isIdle ? AtLeisure : 1) * (BlowsARound + MoreEachRound * round) /
                             std::max(1.0, line.kind.AttackInterval);
        const double damage = double(line.strength) * line.present * blows * blow * blow /
                              std::max(1.0, blow + armour) * line.advantageOver(target) * force *
                              (0.9 + 0.2 * chance());
        const std::int64_t standing = target.squad.survivors();
        line.spare = std::max(0.0, 1 - double(standing) * target.health / damage);
        const auto fallen = std::min(standing, std::int64_t(damage / target.health + chance()));
        target.squad.dead += fallen;
        if (fallen > 0)
            line.army.killed[target.squad.troop] += fallen;
        if (line.army.hero.id.ObjectID) // he learns a point for each point of power
            line.army.exp += fallen * target.kind.Power;
        return fallen;
    }

    std::mt19937_64 &luck;
    tutorial::BattleFightPB &record;
    std::vector<Line> lines;
    int round = 0;
};
}

double bonusOf(const Fighter &army, int bonus)
{
    return valueIn(army.heroBonuses, bonus) + valueIn(army.cityBonuses, bonus);
}

bool duel(Fighter &attacker, Fighter &defender, std::mt19937_64 &luck, tutorial::BattleFightPB &record)
{
    record.set_atkplayerid(attacker.id);
    record.set_defplayerid(defender.id);
    write(*record.mutable_atkheroid(), attacker.hero.id);
    write(*record.mutable_defheroid(), defender.hero.id);
    return Duel(attacker, defender, luck, record).fightOut();
}
