/*
 * Turns the outcome of marches into mails: battle reports, scouting, warnings, help, rallies and
 * gathering. The tell functions each copy one piece, such as an army, a hero or a side, into its
 * message, and the send functions put these together and hand the mail to sendMail. A battle is
 * described once and then copied for each recipient with his own side, outcome and loot. Warnings
 * and help reports share marchMail, to which the senders add only the target or the resources.
 */
#include "localserver/reports/reports.h"
#include "engine/base/find.h"
#include "game/core/constants/bonusRows.h"
#include "game/rules/goods/CostRules.h"
#include "game/rules/reports/sides.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/World.h"
#include "localserver/alliance/membership.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"

namespace
{
void tellArmy(tutorial::BattleArmyPB &told, const Fighter &army)
{
    told.set_id(army.id);
    told.set_name(army.name);
    write(*told.mutable_heroid(), army.hero.id);
    told.set_heropower(army.hero.power);
    told.set_lv(army.hero.level);
    told.set_startlv(army.hero.stars);
    told.set_exp(army.exp);
    told.set_withoutbed(army.withoutBed);
    for (const Squad &squad : army.squads) {
        // Each squad passes a pair to all three lists, even when nobody was wounded or died, and
        // adds its level in the same turn, so the levels follow the order of the squads.
        write(*told.mutable_troops(), {{squad.troop, double(squad.survivors())}});
        write(*told.mutable_wounded(), {{squad.troop, double(squad.wounded)}});
        write(*told.mutable_death(), {{squad.troop, double(squad.dead)}});
        told.add_levellist(squad.level);
    }
    write(*told.mutable_resourcelist(), army.loot);
    // Armies that are not a player's end here and carry no bonus entries.
    if (!isPlayerSide(army.id))
        return;
    for (const int bonus : CityPropID) { // in percent
        // There is an entry for every id in CityPropID, in that order, whether or not the army has
        // the bonus. Shares are fractions, so 0.15 is told as 15, with the hero's part and the
        // city's kept apart.
        tutorial::BattleHeroBuffPB &entry = *told.add_herobuff();
        entry.set_addpropertyid(bonus);
        entry.set_value(100 * valueIn(army.heroBonuses, bonus));
        entry.set_value_2(100 * valueIn(army.cityBonuses, bonus));
    }
}

// Its power is what its armies were worth when they came.
void tellSide(tutorial::BattleSidePB &told, const BattleSide &side)
{
    told.set_id(side.id);
    write(*told.mutable_pos(), side.pos);
    std::int64_t power = 0; // the troops' alone: the hero adds little, and has a line of his own
    // Uses the squad's full count and not its survivors: 100 troops worth 4 each make 400, even if
    // 30 of them died.
    for (const Fighter &army : side.armies)
        for (const Squad &squad : army.squads)
            power += TroopLT::GetPower(squad.troop, squad.level) * squad.count;
    told.set_power(power);
    // A side may have no armies, such as an undefended city. It then has an id, a place and a
    // power of 0, but no name or hero, since those come from the first army.
    if (side.armies.empty())
        return;
    const Fighter &leader = side.armies.front();
    told.set_name(leader.name);
    told.set_cityname(leader.name);
    told.set_heroid(int(leader.hero.id.ObjectID));
    told.set_herolv(leader.hero.level);
}

tutorial::BattleResultPB resultOf(const Battle &battle)
{
    tutorial::BattleResultPB result;
    const auto &defenders = battle.defence.armies;
    // Defenders are judged by their first army if there is one, and by the side's own id only when
    // nobody stands there. Armies on a tile thus count for more than the tile's id.
    result.set_isnpc(isThroneGuardian(battle.attack.id) ||
                     !isPlayerSide(defenders.empty() ? battle.defence.id : defenders.front().id));
    write(*result.mutable_pos(), battle.defence.pos);
    result.set_blockid(battle.blockID);
    tellSide(*result.mutable_atkinfo(), battle.attack);
    tellSide(*result.mutable_definfo(), battle.defence);
    for (const Fighter &army : battle.attack.armies)
        tellArmy(*result.add_atkarmylist(), army);
    for (const Fighter &army : defenders)
        tellArmy(*result.add_defarmylist(), army);
    return result;
}

// A player with several armies gets one report.
std::map<std::int64_t, PairList> lootByPlayer(const BattleSide &side)
{
    // An army without loot still makes an entry, so the keys are also the list of players that
    // sendBattleReports writes to.
    std::map<std::int64_t, PairList> loot;
    for (const Fighter &army : side.armies)
        loot[army.id] = CostRules::MergeCond(loot[army.id], army.loot);
    return loot;
}

// Tells the survivors, so troops already lost do not show.
void tellTroops(tutorial::ScoutedTroopsPB &told, const Fighter &army)
{
    told.set_playerid(army.id);
    for (const Squad &squad : army.squads) {
        write(*told.mutable_troop(), {{squad.troop, double(squad.survivors())}});
        told.add_levellist(squad.level);
    }
}

void tellHero(tutorial::ScoutedHeroPB &told, const Fighter::Hero &hero)
{
    write(*told.mutable_heroid(), hero.id);
    told.mutable_heroname()->set_flag(!hero.name.empty());
    told.mutable_heroname()->set_namestr(hero.name);
    told.mutable_heroproperty()->set_lv(hero.level);
    told.mutable_heroproperty()->set_state(int(hero.state));
}

void tellBonuses(google::protobuf::RepeatedPtrField<tutorial::BuffAdditionPB> &told, const Fighter &army)
{
    // Adds the hero's share to the city's for the same bonus: 0.10 and 0.05 become one entry of
    // 0.15. The sum stays a fraction, unlike the percentages in tellArmy, and bonuses that come to
    // 0 are left out.
    std::map<int, double> all = army.cityBonuses;
    for (const auto &[bonus, share] : army.heroBonuses)
        all[bonus] += share;
    for (const auto &[bonus, share] : all) {
        if (share == 0)
            continue;
        tutorial::BuffAdditionPB &entry = *told.Add();
        entry.set_addpropertyid(bonus);
        entry.set_value(share);
    }
}

void tellSighting(tutorial::InvestigatePB &told, const Sighting &seen)
{
    write(*told.mutable_resource(), seen.resources);
    for (const Fighter &army : seen.armies) {
        tellTroops(*told.add_armydata(), army);
        // Of allies standing there only the troops are told. Hero and bonuses are given for the
        // owner's armies alone.
        if (army.id != seen.owner)
            continue;
        if (army.hero.id.ObjectID)
            tellHero(*told.add_herodata(), army.hero);
        // The owner can have more than one army here, and his bonuses should be listed once. The
        // first of them that yields any entry fills the list, and later ones leave it alone.
        if (told.buffdata().empty())
            tellBonuses(*told.mutable_buffdata(), army);
    }
}

// Troops are told for all the armies, but the player's id, the hero and the bonuses are those of
// the first, which leads. The caller has to put the leader in front.
tutorial::Mail marchMail(MessageType kind, const Player &to, const std::vector<Fighter> &armies,
                         MapPoint from)
{
    tutorial::Mail mail = newMail(kind);
    tutorial::EarlyWarningPB &news = *mail.mutable_earlywarn();
    tutorial::WarnedMarchPB &march = *news.mutable_armydata();
    *news.mutable_cityid() = to.city().cityid();
    write(*march.mutable_outpoint(), from);
    for (const Fighter &army : armies)
        tellTroops(*march.add_armydata(), army);
    // With no armies there is no leader to read, and the mail keeps only the city and the starting
    // point.
    if (!armies.empty()) {
        march.set_playerid(armies.front().id);
        tellHero(*news.mutable_herodata(), armies.front().hero);
        tellBonuses(*march.mutable_buffdata(), armies.front());
    }
    return mail;
}
}

void sendBattleReports(World &world, const Battle &battle)
{
    // Built once, before the loop, because it is the same for everybody. Only the copies are made
    // personal.
    tutorial::BattleResultPB result = resultOf(battle);
    // One id for the whole battle. Every copy of the report carries it and each recipient's replay
    // is saved under it, so it must be set before the copies are made.
    result.set_battlerecordid(std::to_string(world.newID()));
    for (const bool attacked : {true, false})
        for (const auto &[id, loot] : lootByPlayer(attacked ? battle.attack : battle.defence)) {
            Player *player = world.find(id);
            if (!player || isResident(*player))
                continue;
            tutorial::Mail mail = newMail(battle.kind);
            tutorial::BattleResultPB &own = *mail.mutable_battleresult() = result;
            own.set_armycate(attacked ? 0 : 1);
            // Both true or both false means a win: the attacker when the attack won, the defender
            // when it did not.
            own.set_win(attacked == battle.attackerWon);
            // This is what all of the player's armies on that side took together; the lists inside
            // the armies still show each one's own part.
            write(*own.mutable_resourcelist(), loot);
            (*player->state<saved::Replays>().mutable_battles())[result.battlerecordid()] = battle.replay;
            sendMail(*player, std::move(mail));
        }
}

void sendScoutReport(Player &scout, const Sighting &seen)
{
    tutorial::Mail mail = newMail(MAIL_INVESTIGATE);
    tutorial::InvestigatePB &told = *mail.mutable_investigate();
    write(*told.mutable_point(), seen.point);
    told.set_playerid(scout.id);
    *told.mutable_city() = scout.city().cityid();
    told.set_invplayerid(seen.owner);
    told.mutable_blockdata()->set_blockcate(int(seen.tile));
    // The warning is copied while the message holds only the place, the tile and the two players.
    // Moved below tellSighting, it would also send the owner everything the scout saw.
    if (Player *owner = scout.world.find(seen.owner)) {
        tutorial::Mail warning = newMail(MAIL_INVESTIGATE_EARLYWAPEN);
        *warning.mutable_investigate() = told;
        sendMail(*owner, std::move(warning));
    }
    // A hidden target still brings the scout a mail, but with this flag off and no resources or
    // armies in it.
    told.set_invdata(!seen.hidden);
    if (!seen.hidden)
        tellSighting(told, seen);
    sendMail(scout, std::move(mail));
}

void sendAlert(Player &to, const std::vector<Fighter> &armies, MapPoint from, MapPoint target)
{
    tutorial::Mail mail = marchMail(MAIL_EARLYWARN, to, armies, from);
    write(*mail.mutable_earlywarn()->mutable_armydata()->mutable_targetpoint(), target);
    sendMail(to, std::move(mail));
}

void sendHelpReport(Player &to, const Fighter &helper, MapPoint from, const PairList &resources,
                    bool forRally)
{
    // The helper is passed as the only army, which makes him the leader, so his id, hero and
    // bonuses are told as well as his troops.
    tutorial::Mail mail = marchMail(forRally ? MAIL_SYN_BATTLE : MAIL_ALLIANCE_HELP, to, {helper}, from);
    write(*mail.mutable_earlywarn()->mutable_armydata()->mutable_resource(), resources);
    sendMail(to, std::move(mail));
}

void sendHelpWithdrawn(Player &to, std::int64_t helper)
{
    tutorial::Mail mail = newMail(MAIL_CANCEL_ALLIANCE_HELP);
    // Only the helper's id is told, in the field where marchMail puts the leader's.
    mail.mutable_earlywarn()->set_playerid(helper);
    sendMail(to, std::move(mail));
}

void sendRallyNotice(Player &to, MessageType kind, const BattleSide &attack, const BattleSide &defence)
{
    tutorial::Mail mail = newMail(kind);
    tutorial::MailDeclarePB &war = *mail.mutable_alliancedec();
    war.set_atkplayerid(attack.id);
    war.set_defplayerid(defence.id);
    write(*war.mutable_atkpos(), attack.pos);
    write(*war.mutable_defpos(), defence.pos);
    sendMail(to, std::move(mail));
}

void sendGatherReport(Player &to, int blockID, MapPoint point, const PairList &gathered)
{
    tutorial::Mail mail = newMail(MAIL_GATHER);
    tutorial::MailGatherPB &told = *mail.mutable_gatherdata();
    told.set_blockid(blockID);
    write(*told.mutable_pos(), point);
    write(*told.mutable_resource(), gathered);
    sendMail(to, std::move(mail));
}
