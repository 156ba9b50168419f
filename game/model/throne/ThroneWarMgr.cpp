/*
 * Keeps what the server last told about the throne: titles, levies left, flag, time until the next
 * war and the reward lists. The constructor ties the answers to handlers, and the Req methods send
 * a message but leave the stored state alone until its answer comes. Handlers store first and
 * raise their events afterwards, so a listener that reads the manager gets the new values. Flag
 * and declaration also go into the map's throne records, while army lists are only passed on in an
 * event.
 */
#include "game/model/throne/ThroneWarMgr.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneArmies.h"
#include "game/rules/map/WorldMapLT.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include "proto/WorldMapPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
// Of the throne and its barracks, as far as the map knows them.
std::vector<ThroneRecord *> storedRecords()
{
    // Buildings whose tile or throne record the map doesn't hold are skipped, so the list may be
    // empty. The pointers are borrowed from the tiles: use them at once and don't store them.
    std::vector<ThroneRecord *> records;
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        if (const BlockPtr tile = worldMapMgr().GetPointData(building.Pos); tile && tile->throneData)
            records.push_back(tile->throneData.get());
    return records;
}

std::vector<ThroneReward> rewardsOf(const tutorial::ThroneRankAwardPB &reply)
{
    std::vector<ThroneReward> bands;
    for (const auto &sent : reply.awardlist())
        bands.push_back({sent.rank(), pairsOf(sent.award())});
    return bands;
}
}

ThroneWarMgr::ThroneWarMgr()
{
    // An ended title isn't struck out here. The whole list is asked for again, and titlesArrived
    // replaces the old one.
    titleEnd = gViewEvent().on(event_title_ended, [this] { ReqThroneWarTitleList(); });
    constexpr int War = CMD_THRONE_WAR_PLAYER_MODULE;
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, &ThroneWarMgr::titlesArrived);
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONEWAR_LEFT_BACK, &ThroneWarMgr::timeArrived);
    on(CMD_WORLD_MAP_MODULE, STC_GET_THRONE_ARMY_INFO_BACK, &ThroneWarMgr::armiesArrived);
    // Both reward lists use the same message type and the same module event, which doesn't tell
    // which of them came.
    on<tutorial::ThroneRankAwardPB>(War, STC_THRONE_KILL_RANKREWARD_BACK, [this](const auto &reply) {
        killRewards = rewardsOf(reply);
        dispatchModuleEvent();
    });
    on<tutorial::ThroneRankAwardPB>(War, STC_THRONE_TD_REWARD_BACK, [this](const auto &reply) {
        lossRewards = rewardsOf(reply);
        dispatchModuleEvent();
    });
    onGranted<tutorial::AllianceThroneWarPB>(
        War, STC_CONFER_THRONE_WAR_TITLE_BACK, [this](const auto &reply) {
            // This replaces the whole map, so the reply has to list all titles and not just the
            // one conferred.
            keepTitles(reply);
            screens().showTip(i18n("throne_confer_success"));
            gViewEvent().dispatch(event_throne_Title_refresh, TitleChange{reply.titleid()});
        });
    onGranted<tutorial::AllianceThroneWarPB>(War, STC_THRONE_WAR_TAX_BACK, [this](const auto &reply) {
        taxCount = reply.taxcount();
        screens().showTip(i18n("throne_getTax_success"));
    });
    onGranted(War, STC_SET_THRONE_WAR_FLAG_BACK, &ThroneWarMgr::flagSet);
    onGranted<tutorial::ThroneDataPB>(War, STC_THRONE_DECLARATION_BACK, [](const auto &reply) {
        for (ThroneRecord *record : storedRecords())
            record->throneDeclaration = reply.thronedeclaration();
        gViewEvent().dispatch(event_update_battle_notice, reply.thronedeclaration());
    });
}

void ThroneWarMgr::Refresh()
{
    titles.clear();
    nextWar.reset();
    // Unset rather than 0, so that getThroneTaxCount falls back on the daily number instead of
    // telling that no levies are left.
    taxCount.reset();
    flagID = 0;
    lastPoint.reset();
}

int ThroneWarMgr::getTitleWithPlayId(std::int64_t playerID) const
{
    // The map is keyed by title, so a player's title takes a walk through it. Should he hold
    // several, the lowest number is returned.
    for (const auto &[title, player] : titles)
        if (player == playerID)
            return title;
    return 0;
}

std::int64_t ThroneWarMgr::getPlayerIdByTitle(int titleID) const
{
    return valueIn(titles, titleID);
}

bool ThroneWarMgr::isKing() const
{
    // Without a king the id is 0; the first test keeps a player id of 0 from matching it.
    return getThroneKingID() != 0 && getThroneKingID() == playerMgr().GetPlayerid();
}

int ThroneWarMgr::getThroneTaxCount() const
{
    return taxCount.value_or(WorldMapLT::getThronefiginfo().DailyTaxCount);
}

// --- Questions

void ThroneWarMgr::ReqThroneWarTitleList()
{
    fetch(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONE_WAR_TITLE_LIST);
}

void ThroneWarMgr::ReqSendAfterThroneTime()
{
    fetch(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONEWAR_LEFT);
}

void ThroneWarMgr::ReqThroneRankingAward()
{
    fetch(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_KILL_RANKREWARD, tutorial::ThroneRankAwardPB());
}

void ThroneWarMgr::ReqThroneDeathTroopReward()
{
    fetch(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_TD_REWARD, tutorial::ThroneRankAwardPB());
}

void ThroneWarMgr::ReqGetThroneArmyInfo(int throneID)
{
    tutorial::ThroneDataPB question;
    question.set_throneid(throneID);
    fetch(CMD_WORLD_MAP_MODULE, CTS_GET_THRONE_ARMY_INFO, question);
}

// --- Orders

void ThroneWarMgr::ReqConferThroneWarTitle(std::int64_t playerID, int titleID)
{
    tutorial::AllianceThroneWarPB order;
    order.set_playerid(playerID);
    order.set_titleid(titleID);
    send(CMD_THRONE_WAR_PLAYER_MODULE, CTS_CONFER_THRONE_WAR_TITLE, order);
}

void ThroneWarMgr::ReqThroneWarTax(std::int64_t playerID)
{
    tutorial::AllianceThroneWarPB order;
    order.set_playerid(playerID);
    send(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_WAR_TAX, order);
}

void ThroneWarMgr::ReqSetThroneFlag(int flag)
{
    tutorial::AllianceThroneWarPB order;
    order.set_flagid(flag);
    send(CMD_THRONE_WAR_PLAYER_MODULE, CTS_SET_THRONE_WAR_FLAG, order);
}

void ThroneWarMgr::ReqBattleNoticeUpdate(const std::string &text)
{
    tutorial::ThroneDataPB order;
    order.set_thronedeclaration(text);
    send(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_DECLARATION, order);
}

// --- Answers

void ThroneWarMgr::keepTitles(const tutorial::AllianceThroneWarPB &reply)
{
    // In the message the player is the key and the title the value, the reverse of the map. If a
    // title came twice, emplace would keep its first player.
    titles.clear();
    for (const auto &entry : reply.titledata().titlelist())
        titles.emplace(int(entry.value()), entry.key());
    // A reply without the field leaves the earlier count standing; reading it regardless would
    // turn a missing count into 0.
    if (reply.has_taxcount())
        taxCount = reply.taxcount();
}

void ThroneWarMgr::titlesArrived(const tutorial::AllianceThroneWarPB &reply)
{
    // Without a winner of the last war there are no titles; other errors say nothing to the player.
    const auto before = std::pair(titles, taxCount);
    // After an error an empty message is kept instead: the titles go, but the tax count stays
    // because that message has none.
    keepTitles(reply.err() == Err_None ? reply : tutorial::AllianceThroneWarPB());
    for (const auto &[title, player] : titles)
        otherMgr().GetPlayerData(player);
    // An unchanged answer ends here without events, so repeated requests don't make the views
    // redraw. The holders' data has been asked for by then.
    if (std::pair(titles, taxCount) == before)
        return;
    gViewEvent().dispatch(event_throne_Title_refresh, TitleChange{});
    if (reply.err() == Err_None)
        gViewEvent().dispatch(event_who_is_king_back);
}

void ThroneWarMgr::flagSet(const tutorial::AllianceThroneWarPB &reply)
{
    flagID = reply.flagid();
    // The map's records get the flag before the events go out, so that listeners who read it from
    // there don't find the old one.
    for (ThroneRecord *record : storedRecords())
        record->flagID = flagID;
    gViewEvent().dispatch(event_set_throne_flag);
    gViewEvent().dispatch(event_change_throne_flag);
    screens().showTip(i18n("set_success"));
}

void ThroneWarMgr::armiesArrived(const tutorial::ThroneDataPB &reply)
{
    if (!ErrHandle::isGranted(reply.err()))
        return gViewEvent().dispatch(event_throne_invest_lost);
    gViewEvent().dispatch(event_throne_invest_success, ThroneArmies(reply));
    gViewEvent().dispatch(event_throne_getinfo_success, ThroneHolder{reply.occupantkingid(), reply.status()});
}

void ThroneWarMgr::timeArrived(CommandMessage &reply)
{
    // The sign carries a meaning: -1 leaves no countdown at all, while 0 still makes one, with no
    // seconds left.
    const std::int64_t seconds = reply.ReadInt();
    nextWar = seconds < 0 ? nullptr : std::make_shared<TimeInfo>(seconds);
}
