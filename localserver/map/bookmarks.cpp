/*
 * Keeps the list of map places that a player has marked, in his own saved state. Adding and
 * removing both work on that list, and bookmarksOf makes the whole list into a message, for the
 * two orders as well as for the plain request.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/text/TextRules.h"
#include "localserver/Handlers.h"
#include "localserver/eraseIf.h"
#include "localserver/map/map.h"
#include "localserver/map/map.pb.h"
#include "proto/CollectSitePB.pb.h"
#include <algorithm>

namespace
{
constexpr std::size_t MostBookmarks = 50, LongestRemark = 20; // letters

tutorial::CollectSitePB bookmarksOf(const Player &player)
{
    tutorial::CollectSitePB bookmarks;
    *bookmarks.mutable_sitelist() = player.state<saved::Bookmarks>().sites();
    return bookmarks;
}

std::pair<int, int> placeOf(const tutorial::SitePB &site)
{
    return {site.pos().x(), site.pos().y()};
}

int add(Player &player, const tutorial::SitePB &site)
{
    auto &sites = *player.state<saved::Bookmarks>().mutable_sites();
    // Only x and y are compared, so the same tile with another remark is refused too, and with
    // this error even when the list is full.
    if (std::ranges::count(sites, placeOf(site), placeOf))
        return Err_Site_Exsit;
    if (std::size_t(sites.size()) >= MostBookmarks)
        return Err_SiteNum;
    (*sites.Add() = site).set_remark(utf8sub(site.remark(), 1, LongestRemark));
    return Err_None;
}

int remove(Player &player, const tutorial::SitePB &site)
{
    // A place that is not in the list is no error.
    eraseBy(*player.state<saved::Bookmarks>().mutable_sites(), placeOf(site), placeOf);
    return Err_None;
}
}

void bookmarkRules(Handlers &on)
{
    on.order(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, add, bookmarksOf);
    on.order(CMD_GAME_INIT, CTS_REMOVE_COLLECT_SITE, remove, bookmarksOf);
    on.on(CMD_GAME_INIT, CTS_SET_COLLECT_SITE_LIST, bookmarksOf);
}
