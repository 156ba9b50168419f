#include "game/core/constants/ErrDefine.h"
#include "game/core/text/TextRules.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/eraseIf.h"
#include "localserver/map/map.h"
#include "localserver/map/map.pb.h"
#include "proto/CollectSitePB.pb.h"

namespace
{
constexpr std::size_t MostBookmarks = 50, LongestRemark = 20; // letters

void sendSites(const Player &player, int action, int err = Err_None)
{
    tutorial::CollectSitePB reply;
    *reply.mutable_sitelist() = player.state<saved::Bookmarks>().sites();
    player.answer(CMD_GAME_INIT, action, reply, err);
}

std::pair<int, int> placeOf(const tutorial::SitePB &site)
{
    return {site.pos().x(), site.pos().y()};
}

void add(Player &player, const tutorial::SitePB &site)
{
    auto &sites = *player.state<saved::Bookmarks>().mutable_sites();
    int err = Err_None;
    if (std::ranges::count(sites, placeOf(site), placeOf))
        err = Err_Site_Exsit;
    else if (std::size_t(sites.size()) >= MostBookmarks)
        err = Err_SiteNum;
    else
        (*sites.Add() = site).set_remark(utf8sub(site.remark(), 1, LongestRemark));
    sendSites(player, STC_SET_COLLECT_SITE_BACK, err);
}

void remove(Player &player, const tutorial::SitePB &site)
{
    eraseIf(*player.state<saved::Bookmarks>().mutable_sites(),
            [&](const auto &other) { return placeOf(other) == placeOf(site); });
    sendSites(player, STC_REMOVE_COLLECT_SITE_BACK);
}

void list(Player &player)
{
    sendSites(player, STC_SET_COLLECT_SITE_LIST_BACK);
}
}

void bookmarkRules(Handlers &on)
{
    on.on(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, add);
    on.on(CMD_GAME_INIT, CTS_REMOVE_COLLECT_SITE, remove);
    on.on(CMD_GAME_INIT, CTS_SET_COLLECT_SITE_LIST, list);
}
