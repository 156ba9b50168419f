/*
 * Makes up battle mails and the replays that go with them. sampleBattle fills the armies of both
 * sides, then draws the summaries of the sides and the resources from the first army of each list.
 * sampleReplay builds short fights whose numbers agree with a battle that the attacker won. Winner
 * and loser get fixed, contrasting figures, so a report looks the same each time.
 */
#include "game/app/gallery/sampleBattles.h"
#include "game/core/constants/battle.h"
#include "game/core/constants/bonusRows.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/player/PlayerMgr.h"
#include "game/samples/newMail.h"

namespace
{
// The mail and the replay carry the same key, which ties one to the other.
constexpr const char *RecordKey = "sample";
constexpr const char *Names[] = {"Soraya", "Torvald", "Meilin", "Idris", "Brunhild"};
constexpr int Troops[] = {Militia, Slingers, Scouts}, Level = 3;

// The number picks the name and the resources, and it runs on from the defenders to the attackers.
// Names repeat after five: in a battle of five against two, attacker number 5 is Soraya again,
// like defender 0.
void fillArmy(tutorial::BattleArmyPB &army, std::int64_t player, int number, bool won)
{
    army.set_id(player);
    army.set_name(player == playerMgr().GetPlayerid() ? "Aldric" : Names[number % std::size(Names)]);
    write(*army.mutable_heroid(), {won ? Yasmin : Harald, 1});
    army.set_heropower(won ? 18400 : 9200);
    army.set_lv(won ? 18 : 11);
    army.set_startlv(won ? 3 : 2);
    army.set_exp(won ? 12600 : 900);
    army.set_withoutbed(won ? 0 : 750);
    for (const int troop : Troops) {
        // For each troop the winner's 1700, 210 and 90 add up to 2000, and the loser's 0, 700 and
        // 300 to 1000. These are the strengths with which fillFight begins.
        write(*army.mutable_troops(), {{troop, won ? 1700.0 : 0}});
        write(*army.mutable_wounded(), {{troop, won ? 210.0 : 700}});
        write(*army.mutable_death(), {{troop, won ? 90.0 : 300}});
        army.add_levellist(Level);
    }
    write(*army.mutable_resourcelist(), {{FOOD, 12000}, {WOOD, 8000}, {SILVER, 1500}, {SLAVE_COUNT, 12}});
    // Removes two entries from index 1, wood and silver, so armies with even numbers keep food and
    // slaves.
    if (number % 2 == 0) // not all win the same
        army.mutable_resourcelist()->DeleteSubrange(1, 2);
    for (const int id : CityPropID) {
        tutorial::BattleHeroBuffPB &bonus = *army.add_herobuff();
        bonus.set_addpropertyid(id);
        // The winner's first value varies from 0 to 15 and the loser's is 5; with the second value
        // it is the other way round, 12 against 0 to 17. So neither side leads in every row.
        bonus.set_value(won ? id % 7 * 2.5 : 5);
        bonus.set_value_2(won ? 12 : id % 5 * 4.25);
    }
}

void fillSide(tutorial::BattleSidePB &side, const tutorial::BattleArmyPB &leader, MapPoint place)
{
    side.set_id(leader.id());
    side.set_name(leader.name());
    // The leader must be filled before this: 18400 gives a power of 128800, and 9200 gives 64400.
    side.set_power(leader.heropower() * 7);
    write(*side.mutable_pos(), place);
}

void addAction(tutorial::BattleStepPB &step, ActionCate kind, int side, int troop, int value)
{
    tutorial::BattleActionPB &action = *step.add_recordlist();
    action.set_actioncate(int(kind));
    action.set_armycate(side);
    action.set_troopid(troop);
    action.set_trooplv(Level);
    action.set_targettroopid(troop);
    action.set_targettrooplv(Level);
    action.set_value(value);
}

void fillFight(tutorial::BattleFightPB &fight)
{
    // The references stay valid while more entries are added, because protobuf keeps the messages
    // of a repeated field behind pointers. The order of the adds is the order of the records.
    auto &begin = *fight.add_battlerecordlist(), &round = *fight.add_battlerecordlist(),
         &end = *fight.add_battlerecordlist();
    begin.set_battlecate(int(BattleRule_BattleBegin));
    round.set_battlecate(int(BattleRule_RoundBattle));
    end.set_battlecate(int(BattleRule_BattleEnd));
    auto &marches = *round.add_rounddata(), &blows = *round.add_rounddata();
    marches.set_battlecate(int(BattleRule_ArmyMove));
    blows.set_battlecate(int(BattleRule_RoundBattle));
    for (const int troop : Troops)
        for (const int side : {0, 1}) {
            const bool shoots = troop == Troops[1];
            tutorial::BattleLinePB &line = *begin.add_armydatalist();
            line.set_troopid(troop);
            line.set_trooplv(Level);
            line.set_armycate(side);
            line.set_count(side ? 1000 : 2000);
            // The slingers, second in Troops, stand at 20 and the others at 50; all of them march
            // 40.
            line.set_line(shoots ? 20 : 50);
            addAction(marches, A_Move, side, troop, 40);
            // The attacker's blow of 1000 is the defender's whole strength, and the 300 in return
            // are the winner's 210 wounded and 90 dead.
            addAction(blows, A_Atk, side, troop, side ? 300 : 1000);
        }
    // A loop of its own puts the deaths behind all the blows. They fall on side 1, the defender.
    for (const int troop : Troops)
        addAction(blows, A_PersonDie, 1, troop, 0);
}
}

// Each side needs at least one army, since the first of each is read below.
tutorial::Mail sampleBattle(MessageType kind, bool win, int attackers, int defenders)
{
    tutorial::Mail mail = newMail(kind);
    mail.set_sendtime("2026-05-01 12:30:00");
    tutorial::BattleResultPB &battle = *mail.mutable_battleresult();
    battle.set_win(win);
    battle.set_blockid(-1);
    battle.set_battlerecordid(RecordKey);
    write(*battle.mutable_pos(), {131, 142});
    for (int i = 0; i < defenders; ++i)
        fillArmy(*battle.add_defarmylist(), SampleRival + i, i, !win);
    // The sample player is the first attacker. The other ids continue past the defenders': with
    // two of those, 2000001 and 2000002, the next attacker is 2000004.
    for (int i = 0; i < attackers; ++i)
        fillArmy(*battle.add_atkarmylist(), i ? SampleRival + defenders + i : playerMgr().GetPlayerid(),
                 defenders + i, win);
    fillSide(*battle.mutable_atkinfo(), battle.atkarmylist(0), {120, 135});
    fillSide(*battle.mutable_definfo(), battle.defarmylist(0), {131, 142});
    // The throne replaces the id set by fillSide, so this has to come after it; the name stays
    // that of the first defender.
    if (kind == MAIL_THRONE_BATTLE_RESULT)
        battle.mutable_definfo()->set_id(Throne);
    *battle.mutable_resourcelist() = battle.atkarmylist(0).resourcelist();
    return mail;
}

tutorial::AllBattleRecordListPB sampleReplay(int fights)
{
    tutorial::AllBattleRecordListPB replay;
    replay.set_recordkey(RecordKey);
    for (int i = 0; i < fights; ++i)
        fillFight(*replay.add_battlerecordlistpb());
    return replay;
}
