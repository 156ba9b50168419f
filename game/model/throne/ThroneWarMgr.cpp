#include "game/model/throne/ThroneWarMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/map/WorldMapLT.h"
#include "game/model/player/OtherMgr.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include "proto/WorldMapPB.pb.h"
#include <cmath>

ThroneWarMgr &throneWarMgr()
{
    return sharedMgr<ThroneWarMgr>();
}

ThroneWarMgr::ThroneWarMgr()
{
    constexpr int War = CMD_THRONE_WAR_PLAYER_MODULE;
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, &ThroneWarMgr::titlesArrived);
    on(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONEWAR_LEFT_BACK, &ThroneWarMgr::timeArrived);
    on(War, STC_CONFER_THRONE_WAR_TITLE_BACK, &ThroneWarMgr::titleConferred);
    on(War, STC_THRONE_WAR_TAX_BACK, &ThroneWarMgr::taxRaised);
    on(War, STC_SET_THRONE_WAR_FLAG_BACK, &ThroneWarMgr::flagSet);
    on(War, STC_THRONE_DECLARATION_BACK, &ThroneWarMgr::noticeChanged);
}

void ThroneWarMgr::Refresh()
{
    titles.clear();
    nextWar.reset();
    taxCount.reset();
    flagID = 0;
}

int ThroneWarMgr::getTitleWithPlayId(std::int64_t playerID) const
{
    for (const auto &[title, player] : titles)
        if (player == playerID)
            return title;
    return 0;
}

std::int64_t ThroneWarMgr::getPlayerIdByTitle(int titleID) const
{
    const auto found = titles.find(titleID);
    return found == titles.end() ? 0 : found->second;
}

int ThroneWarMgr::getThroneTaxCount() const
{
    return taxCount.value_or(WorldMapLT::getThronefiginfo().DailyTaxCount);
}

double ThroneWarMgr::getThroneResurreRate(std::int64_t secondsHeld)
{
    const ThroneWarConfig &rule = WorldMapLT::getThronefiginfo();
    const double steps = std::floor(double(secondsHeld) / std::max(1.0, rule.AddResurrectionRateInterval));
    return 100 *
           std::min(rule.MaxResurrectionRate, rule.InitResurrectionRate + steps * rule.AddResurrectionRate);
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
    titles.clear();
    for (const auto &entry : reply.titledata().titlelist())
        titles.emplace(int(entry.value()), entry.key());
    if (reply.has_taxcount())
        taxCount = reply.taxcount();
}

void ThroneWarMgr::titlesArrived(const tutorial::AllianceThroneWarPB &reply)
{
    // Without a winner of the last war there are no titles; other errors say nothing to the player.
    keepTitles(reply.err() == Err_None ? reply : tutorial::AllianceThroneWarPB());
    for (const auto &[title, player] : titles)
        otherMgr().GetPlayerData(player);
    gViewEvent().dispatch(event_throne_Title_refresh, TitleChange{});
    if (reply.err() == Err_None)
        gViewEvent().dispatch(event_who_is_king_back);
}

void ThroneWarMgr::titleConferred(const tutorial::AllianceThroneWarPB &reply)
{
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err());
    keepTitles(reply);
    screens().showTip(i18n("throne_confer_success"));
    gViewEvent().dispatch(event_throne_Title_refresh, TitleChange{reply.titleid()});
}

void ThroneWarMgr::taxRaised(const tutorial::AllianceThroneWarPB &reply)
{
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err());
    taxCount = reply.taxcount();
    screens().showTip(i18n("throne_getTax_success"));
}

void ThroneWarMgr::flagSet(const tutorial::AllianceThroneWarPB &reply)
{
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err());
    flagID = reply.flagid();
    gViewEvent().dispatch(event_set_throne_flag);
    gViewEvent().dispatch(event_change_throne_flag);
    screens().showTip(i18n("throne_flag_success"));
}

void ThroneWarMgr::noticeChanged(const tutorial::ThroneDataPB &reply)
{
    screens().stopWaiting();
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err());
    gViewEvent().dispatch(event_update_battle_notice, reply.thronedeclaration());
}

void ThroneWarMgr::timeArrived(CommandMessage &reply)
{
    const std::int64_t seconds = reply.ReadInt();
    nextWar = seconds < 0 ? nullptr : std::make_shared<TimeInfo>(seconds);
}
