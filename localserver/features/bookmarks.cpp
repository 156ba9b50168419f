/*
 * Keeps a player's marked map places in player.bookmarks, keyed by x and y. The three handlers
 * change or read that map and then go through sendSites, which returns the whole list, so the
 * phone learns the present state even after a refusal.
 */
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "proto/CollectSitePB.pb.h"

namespace
{
constexpr std::size_t MostBookmarks = 50, LongestRemark = 60; // bytes

void sendSites(const Player &player, int action, int err = Err_None)
{
    tutorial::CollectSitePB reply;
    for (const auto &[place, site] : player.bookmarks)
        *reply.add_sitelist() = site;
    player.answer(CMD_GAME_INIT, action, reply, err);
}

std::pair<int, int> placeOf(const tutorial::SitePB &site)
{
    return {site.pos().x(), site.pos().y()};
}

void add(Player &player, const tutorial::SitePB &site)
{
    int err = Err_None;
    // A place already marked keeps its old remark and is reported as such even when the list is
    // full. The 50th bookmark is accepted, the 51st refused.
    if (player.bookmarks.contains(placeOf(site)))
        err = Err_Site_Exsit;
    else if (player.bookmarks.size() >= MostBookmarks || site.remark().size() > LongestRemark)
        err = Err_SiteNum;
    else
        player.bookmarks[placeOf(site)] = site;
    sendSites(player, STC_SET_COLLECT_SITE_BACK, err);
}

void remove(Player &player, const tutorial::SitePB &site)
{
    player.bookmarks.erase(placeOf(site));
    sendSites(player, STC_REMOVE_COLLECT_SITE_BACK);
}

void list(Player &player)
{
    sendSites(player, STC_SET_COLLECT_SITE_LIST_BACK);
}
}

void bookmarkRequests(Handlers &on)
{
    on.on(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, add);
    on.on(CMD_GAME_INIT, CTS_REMOVE_COLLECT_SITE, remove);
    on.on(CMD_GAME_INIT, CTS_SET_COLLECT_SITE_LIST, list);
}
