/*
 * Turns a battle mail into a report that can be shown without going back to the mail. The
 * constructor reads the place, the two sides and their armies, gives computer-led sides their
 * names, and finally works out what the player gained, which needs the armies. The questions about
 * names, monster and replay are answered from the stored fields, mostly by what kind of thing the
 * defender's ID stands for.
 */
#include "game/model/reports/BattleReport.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "proto/MailPB.pb.h"

namespace
{
void DealWithArmy(ReportArmy &army, const tutorial::BattleArmyPB &sent)
{
    // Adds one list to one column, given as a pointer to member, and does so twice: for the whole
    // army and for the kind of troops. With 30 dead and 70 surviving of one kind, both end with
    // death 30, survive 70 and total 100.
    const auto add = [&army](const auto &list, std::int64_t TroopTotal::*fate) {
        for (const tutorial::SingleDataPB &pair : list)
            for (TroopTotal *total : {&army.totalArmy, &army.totalTroops[pair.key()]}) {
                total->*fate += pair.value();
                total->total += pair.value();
            }
    };
    add(sent.death(), &TroopTotal::death);
    add(sent.wounded(), &TroopTotal::wounded);
    add(sent.troops(), &TroopTotal::survive);
    // The levels run parallel to the list of survivors, and the shorter list sets the limit. A
    // kind found only among the dead or wounded gets no level here.
    for (int i = 0; i < std::min(sent.troops_size(), sent.levellist_size()); ++i)
        army.totalTroops[sent.troops(i).key()].lv = sent.levellist(i);
}

ReportArmy readArmy(const tutorial::BattleArmyPB &sent)
{
    ReportArmy army{.id = sent.id(),
                    .name = sent.name(),
                    .heroID = ObjectId(sent.heroid()),
                    .heroPower = sent.heropower(),
                    .exp = sent.exp(),
                    .withoutBed = sent.withoutbed(),
                    .lv = sent.lv(),
                    .startLv = sent.startlv(),
                    .resourceList = countsOf(sent.resourcelist())};
    // A second value that wasn't sent stays empty, which is not the same as a sent 0.
    for (const auto &bonus : sent.herobuff())
        army.heroBuff.push_back({bonus.addpropertyid(), bonus.value(),
                                 bonus.has_value_2() ? std::optional(bonus.value_2()) : std::nullopt});
    DealWithArmy(army, sent);
    return army;
}

ReportSide readSide(const tutorial::BattleSidePB &sent)
{
    return {sent.id(), sent.name(), sent.cityname(), sent.heroid(), sent.power(), MapPoint(sent.pos())};
}

bool hasTroops(const ReportArmies &armies)
{
    // Dead and wounded make entries too, so an army that was wiped out still had troops.
    return std::ranges::any_of(armies, [](const ReportArmy &army) { return !army.totalTroops.empty(); });
}
}

BattleReport::BattleReport(const tutorial::Mail &mail)
    : mailID(mail.mailid()), messageType(MessageType(mail.messagetype())), sendTime(mail.sendtime())
{
    const tutorial::BattleResultPB &battle = mail.battleresult();
    battleRecordID = battle.battlerecordid();
    win = battle.win();
    isNPC = battle.isnpc();
    armyCate = battle.armycate();
    pos = MapPoint(battle.pos());
    blockID = battle.blockid();
    atkInfo = readSide(battle.atkinfo());
    defInfo = readSide(battle.definfo());
    std::ranges::transform(battle.atkarmylist(), std::back_inserter(atkArmyList), readArmy);
    std::ranges::transform(battle.defarmylist(), std::back_inserter(defArmyList), readArmy);
    resourceList = countsOf(battle.resourcelist());
    // The names of a computer-led defender come from its ID, so they replace whatever the mail
    // said. This needs defInfo to be read already.
    if (isNPC) {
        defInfo.name = defInfo.cityName = DescriptionLT::GetName(defInfo.id);
        if (isThroneGuardian(atkInfo.id))
            atkInfo.name = i18n("starField_npc");
    }
    addOwnGains();
}

ObjectCounts ReportArmy::gains() const
{
    ObjectCounts all = resourceList;
    // Experience is put in front, even when it is 0, unless the list already has an entry for it.
    if (std::ranges::count(all, HERO_EXPPOOL, &ObjectCount::id) == 0)
        all.insert(all.begin(), {HERO_EXPPOOL, exp});
    return all;
}

void BattleReport::addOwnGains()
{
    const ReportArmies &mine = myArmyList();
    // The player's own army is taken if it is there, otherwise the first on his side, and with no
    // army at all an empty one that gains nothing.
    const auto *found = findBy(mine, playerMgr().GetPlayerid(), &ReportArmy::id);
    const ReportArmy nobody;
    const ReportArmy &own = found ? *found : mine.empty() ? nobody : mine.front();
    // Replaces the list of the whole battle, so it must come before the experience is added, which
    // would otherwise be lost.
    if (isThroneBattle())
        resourceList = own.resourceList;
    if (std::ranges::count(resourceList, HERO_EXPPOOL, &ObjectCount::id) == 0)
        resourceList.push_back({HERO_EXPPOOL, own.exp});
}

void BattleReport::putOwnDefendersFirst()
{
    const auto own = std::ranges::find(defArmyList, playerMgr().GetPlayerid(), &ReportArmy::id);
    // Rotating keeps the others in order: with the player third, A B C D becomes C A B D. Nothing
    // moves if he attacked or has no army among the defenders.
    if (!attacked() && own != defArmyList.end())
        std::rotate(defArmyList.begin(), own, own + 1);
}

std::int64_t BattleReport::monster() const
{
    // An NPC that isn't in the monster table gives 0, just as a player does.
    return isNPC && WorldMapLT::monster(defInfo.id) ? defInfo.id : 0;
}

std::string BattleReport::placeName() const
{
    // The block only matters when a player was the defender; otherwise the defender itself names
    // the place.
    if (!isPlayerSide(defInfo.id))
        return DescriptionLT::GetName(defInfo.id);
    if (blockID == -1)
        return i18n("Block_City");
    return blockID == 0 ? i18n("main_Bottom_world") : DescriptionLT::GetName(blockID);
}

std::string BattleReport::defenderName() const
{
    if (!isThroneComplex(defInfo.id))
        return defInfo.name;
    // The first army decides who holds the place, so the name given depends on the order of
    // defArmyList.
    const bool held = !defArmyList.empty() && isPlayerSide(defArmyList.front().id);
    return held ? defArmyList.front().name : i18n("starField_npc");
}

std::string BattleReport::rivalName() const
{
    if (isNPC)
        return isThroneComplex(defInfo.id) ? i18n("starField_npc") : defInfo.name;
    return enemyInfo().name;
}

bool BattleReport::hasReplay() const
{
    // Both sides need at least one army with troops, and throne battles have no replay whatever
    // their armies.
    return !isThroneBattle() && hasTroops(atkArmyList) && hasTroops(defArmyList);
}
