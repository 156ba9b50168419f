/*
 * Turns the sent record of a battle into fights that can be replayed step by step. A begin round
 * lines up the troops, an end round names the winner, and the steps of all other rounds become
 * rounds of actions. Steps also add to the totals of the troops lined up, so the begin round has
 * to come before them.
 */
#include "game/model/reports/ReplayBout.h"
#include "engine/base/find.h"
#include "game/model/reports/reportLines.h"
#include "proto/BattleRecord.pb.h"

namespace
{
// Null if no such troops were lined up. The pointer leads into armyDataList and holds only until
// that list changes.
ReplayTroop *troopOf(ReplayBout &fight, const TroopKey &key)
{
    return findBy(fight.armyDataList, key, &ReplayTroop::key);
}

void lineUp(ReplayBout &fight, const tutorial::BattleRoundPB &begin)
{
    fight.armyDataList.clear();
    for (const tutorial::BattleLinePB &line : begin.armydatalist()) {
        const ReplayTroop troop{{line.armycate() == 0, line.troopid(), line.trooplv()},
                                troopNameWithLevel(line.troopid(), line.trooplv()),
                                line.count(),
                                line.line()};
        // Troops sent twice keep their first place but take the later entry, so each key stays
        // unique for troopOf.
        if (ReplayTroop *same = troopOf(fight, troop.key))
            *same = troop;
        else
            fight.armyDataList.push_back(troop);
    }
}

ReplayAction readAction(const tutorial::BattleActionPB &sent)
{
    // Only the actor's side is sent, and the target is put on the other: with an armycate of 1 the
    // actor defends and the target attacks.
    const bool attacks = sent.armycate() == 0;
    return {ActionCate(sent.actioncate()),
            {attacks, sent.troopid(), sent.trooplv()},
            {!attacks, sent.targettroopid(), sent.targettrooplv()},
            sent.value(),
            {sent.buff().begin(), sent.buff().end()},
            {sent.targetbuff().begin(), sent.targetbuff().end()}};
}

void addStep(ReplayBout &fight, const tutorial::BattleStepPB &step)
{
    const auto kind = Battle_Rule(step.battlecate());
    if ((kind != BattleRule_ArmyMove && kind != BattleRule_RoundBattle) || step.recordlist().empty())
        return;
    ReplayRound round{kind};
    for (const tutorial::BattleActionPB &sent : step.recordlist()) {
        const ReplayAction &action = round.recordList.emplace_back(readAction(sent));
        // The totals run over the whole fight: hits of 30 and 20 on the same troops add 50 to
        // their BloodValue. An action whose troops weren't lined up is still recorded.
        if (ReplayTroop *mover = action.actionCate == A_Move ? troopOf(fight, action.actor) : nullptr)
            mover->MoveValue += action.value;
        if (ReplayTroop *victim = action.isHit() ? troopOf(fight, action.target) : nullptr)
            victim->BloodValue += action.value;
    }
    fight.roundData.push_back(std::move(round));
}

ReplayBout assemble(const tutorial::BattleFightPB &sent)
{
    ReplayBout fight{sent.atkplayerid(), sent.defplayerid(), ObjectId(sent.atkheroid()),
                     ObjectId(sent.defheroid())};
    for (const tutorial::BattleRoundPB &round : sent.battlerecordlist())
        if (Battle_Rule(round.battlecate()) == BattleRule_BattleBegin)
            lineUp(fight, round);
        else if (Battle_Rule(round.battlecate()) == BattleRule_BattleEnd)
            fight.winArmy = round.winarmy();
        else
            for (const tutorial::BattleStepPB &step : round.rounddata())
                addStep(fight, step);
    return fight;
}
}

std::vector<ReplayBout> ThisFightAllData(const tutorial::AllBattleRecordListPB &battle)
{
    std::vector<ReplayBout> fights;
    for (const tutorial::BattleFightPB &sent : battle.battlerecordlistpb()) {
        ReplayBout fight = assemble(sent);
        // This has to be asked before the markers are added, as with them no fight would be empty.
        if (fight.roundData.empty())
            continue;
        fight.roundData.insert(fight.roundData.begin(), {BattleRule_RoundBegin});
        fight.roundData.push_back({BattleRule_RoundEnd});
        fights.push_back(std::move(fight));
    }
    return fights;
}
