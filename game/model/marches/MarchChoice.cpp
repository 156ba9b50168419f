/*
 * Holds the state of one march while the player puts it together. read() gathers the commanders
 * and troops at hand, and the choosing methods set selectHeroID and selectedTroopList from them.
 * Leader, load, time and limit are worked out from that state at each call, so nothing has to be
 * refreshed after a change. Two flags, isLeaderPicked and byHand, decide how much follow() may
 * choose anew. send() turns the result into one of three requests.
 */
#include "game/model/marches/MarchChoice.h"
#include "engine/base/find.h"
#include "engine/base/inOrderOf.h"
#include "game/core/constants/items.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/city/CityMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/map/WorldMapLT.h"

MarchChoice::MarchChoice(MarchParam param) : param(std::move(param))
{
    // Only the lists are filled here. Nobody leads until one of the choosing methods is called.
    read();
}

// --- Who is there

void MarchChoice::read()
{
    troopList = inOrderOf(troopList, BattleLogic::GetCutCityIdleTroop(), &ObjectCount::id);
    std::vector<Leader> atHome;
    for (const ObjectId hero : BattleLogic::GetCurCityIdleHeroList())
        atHome.push_back({.hero = hero});
    // The commanders at home replace the list before the garrisons are appended. hasGarrison()
    // looks only at the last candidate and relies on this order.
    candidates = inOrderOf(candidates, std::move(atHome), &Leader::hero);
    if (param.listType == ListType::throneMarch)
        readGarrisons();
    // If the chosen leader has gone, his troops and byHand go with him.
    if (!selected())
        clear();
}

// An army comes home while the page is open. If he has chosen
//   nothing yet        all is offered anew, as if he had just opened it.
//   who leads          that one stays, and the troops are drawn up anew.
//   the troops, too    they stay, as far as they are there.
void MarchChoice::follow()
{
    // This must be asked before read(), since it judges the lists that the player has seen so far.
    if (lack() != Lack::Nothing) // there was nothing to choose from
        isLeaderPicked = false;
    if (!isLeaderPicked) {
        selectHeroID = {};
        candidates.clear();
        troopList.clear();
    }
    read();
    // A picked leader who has gone, or a deliberate choice of nobody, leaves selected() empty. No
    // other is then put in his place.
    if (!isLeaderPicked || (selected() && !byHand))
        return AllQueueCall();
    selectedTroopList = BattleLogic::stillPossible(std::move(selectedTroopList), limitCount());
}

void MarchChoice::readGarrisons()
{
    for (const MarchRecord &record : worldMapMgr().GetArmyList()) {
        const ArmyData *army = armyMgr().GetArmyData(record.armyInfo.armyID);
        if (!army || !record.throneId)
            continue;
        Leader leader{army->GetHeroID(), record.throneId, record.armyInfo.armyID, {}};
        for (const Troop &troop : army->GetTroopList())
            if (troop.count > 0)
                leader.garrison.push_back({troop.troopID, troop.count});
        candidates.push_back(std::move(leader));
    }
}

MarchChoice::Lack MarchChoice::lack() const
{
    // Room is tested first, because a full rally can't be joined whoever is at home. Without
    // maxCount there is no such limit, while 0 means full.
    if (param.maxCount && *param.maxCount <= 0)
        return Lack::Room;
    if (candidates.empty())
        return Lack::Commander;
    // A garrison brings its own troops, so one of them is enough even when none are at home.
    return troopList.empty() && !hasGarrison() ? Lack::Troops : Lack::Nothing;
}

// --- Choosing

const MarchChoice::Leader *MarchChoice::selected() const
{
    // The pointer leads into candidates and is good only until read() changes that list.
    return findBy(candidates, selectHeroID, &Leader::hero);
}

void MarchChoice::select(ObjectId hero)
{
    selectHeroID = hero;
    isLeaderPicked = true;
    AllQueueCall();
}

void MarchChoice::unSelect()
{
    // clear() leaves isLeaderPicked alone. It is set afterwards, so that follow() takes the empty
    // choice for the player's own.
    clear();
    isLeaderPicked = true;
}

void MarchChoice::clear()
{
    selectHeroID = {};
    selectedTroopList.clear();
    byHand = false;
}

// Keeps the present leader if there is one, then tries param.hero, then a garrison if no troops or
// no commanders are at home, and last the commander of the highest level. For a garrison it
// returns false, as its troops are fixed and the callers must not draw up others.
bool MarchChoice::chooseLeader()
{
    if (!selected())
        selectHeroID = param.hero;
    // The commanders come first, so a garrison at the front means that none is at home.
    // hasGarrison() ensures that the search finds one.
    if (!selected() && hasGarrison() && (troopList.empty() || candidates.front().throneID))
        selectHeroID = std::ranges::find_if(candidates, &Leader::throneID)->hero;
    if (selected() && selected()->throneID)
        return false;
    if (troopList.empty())
        clear();
    else if (!selected())
        selectHeroID = BattleLogic::GetMaxLvHero().value_or(ObjectId());
    return selected() != nullptr;
}

void MarchChoice::AllQueueCall()
{
    byHand = false;
    if (chooseLeader())
        selectedTroopList = BattleLogic::GetAutoArmy(limitCount());
}

void MarchChoice::quickFill()
{
    if (chooseLeader())
        selectedTroopList =
            selectedTroopList.empty() ? BattleLogic::GetMaxArmy(limitCount()) : ObjectCounts();
    // This comes after chooseLeader(), which may call clear() and so reset byHand.
    byHand = isLeaderPicked = true;
}

// The kind is taken out before the room is measured, so its old count doesn't use up its own room.
// With a limit of 1000, 600 others and 300 of this kind, asking for 500 finds room for 400 and
// gives 400. Lowering isn't capped, and 0 just leaves the kind out.
void MarchChoice::setTroop(std::int64_t kind, std::int64_t count)
{
    byHand = isLeaderPicked = true;
    const std::int64_t before = countOf(selectedTroopList, kind);
    std::erase_if(selectedTroopList, [kind](const ObjectCount &troop) { return troop.id == kind; });
    const std::int64_t room = limitCount() - BattleLogic::GetArmyPeopleyCount(selectedTroopList);
    const std::int64_t taken = count > before ? std::min(count, std::max<std::int64_t>(room, 0)) : count;
    if (taken > 0)
        selectedTroopList.push_back({kind, taken});
}

// --- What follows from it

const ObjectCounts &MarchChoice::getSendTroopList() const
{
    const Leader *leader = selected();
    return leader && leader->throneID ? leader->garrison : selectedTroopList;
}

std::int64_t MarchChoice::troopCount() const
{
    return BattleLogic::GetArmyPeopleyCount(getSendTroopList());
}

std::int64_t MarchChoice::limitCount() const
{
    // Nobody chosen means a limit of 0. A leader of 5000 in a rally with room for 3000 may take
    // 3000, and without maxCount his own limit stands.
    const std::int64_t limit = selected() ? BattleLogic::GetCurCityBattlePeopleLimit(selectHeroID) : 0;
    return std::min(limit, param.maxCount.value_or(limit));
}

std::int64_t MarchChoice::load() const
{
    // A unit of gold takes up GatherGoldRul of load, so fewer units fit. The cast drops the
    // fraction.
    const double load = BattleLogic::GetArmyLoadLimit(selectHeroID, getSendTroopList()).total;
    const bool gold = isRes() && param.blockData->lastResource.id == GOLD;
    return std::int64_t(gold ? load / GatherGoldRul : load);
}

double MarchChoice::moveTime() const
{
    const Leader *leader = selected();
    if (!leader)
        return 0;
    std::optional<std::int64_t> category;
    if (param.blockData)
        category = ItemLibClassify::GetCateIDOID(param.blockData->blockID);
    // A garrison sets out from its building in the throne zone, not from the player's city.
    return BattleLogic::GetMoveTime(leader->hero, param.point, param.mType, category,
                                    WorldMapLT::getThronePos(leader->throneID));
}

bool MarchChoice::isRes() const
{
    return param.blockData && std::ranges::count(ResTypeID, param.blockData->lastResource.id) > 0;
}

bool MarchChoice::isRookieMarch() const
{
    constexpr int SeasonedCastle = 4;
    const BlockPtr &tile = param.blockData;
    const bool fight = tile && (tile->cate == Block_City || tile->cate == Block_Monster ||
                                tile->cate == Block_BeStationed || tile->isThroneFamily());
    // A castle of level 3 still counts as young, one of level 4 doesn't. An army that fills the
    // limit is never a rookie march.
    return fight && cityMgr().castleLevel() < SeasonedCastle && troopCount() < limitCount() &&
           !newGuideMgr().isGuideing();
}

void MarchChoice::send() const
{
    const Leader *leader = selected();
    // A reference to the garrison or to the chosen troops, whichever the leader calls for. It is
    // used again after the request, to remember the army.
    const ObjectCounts &troops = getSendTroopList();
    if (!leader || troops.empty())
        return;
    if (param.mType == BattleQueue_AllianceBattle)
        armyMgr().ReqAllianceDecBattle(leader->hero, troops, param.point, param.time);
    else if (leader->throneID)
        worldMapMgr().ReqMoveToOtherThrone(leader->throneID, leader->armyID, param.throneID);
    else
        armyMgr().ReqToBattle({.heroID = leader->hero,
                               .troop = troops,
                               .targetPos = param.point,
                               .cate = param.mType,
                               .declareID = param.declareID});
    if (param.blockData)
        dataAnalysisMgr().BattleToBlockData(param.mType, param.blockData->cate);
    BattleLogic::UpdateHistoryArmyList(troops, param.maxCount);
}
