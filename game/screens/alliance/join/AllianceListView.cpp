/*
 * Lists the alliances by power, or a single one found by name. A search goes from searchFor to the
 * server and comes back as event_get_alliance_by_name; showFound then stores the id and has the
 * rows made again. searchAID decides what GetAllResourceCell returns, and 0 stands for no search.
 */
#include "game/screens/alliance/join/AllianceListView.h"
#include "engine/base/whole.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/screens/alliance/join/AllianceListCell.h"
#include "proto/RankingListPB.pb.h"

namespace
{
// Turns a ranking entry into the AllianceInfo that the cell takes. An entry without a language
// gets nullopt, and one that does not say whether it is open counts as open.
AllianceInfo allianceOf(const tutorial::RankingPB &entry)
{
    return {.aid = entry.id(),
            .name = entry.alliancename(),
            .sign = entry.alliancetag(),
            .topUrl = entry.allheraldrytop(),
            .bottomUrl = entry.allheraldrybottom(),
            .language = entry.has_alliancelanguage() ? std::optional(entry.alliancelanguage()) : std::nullopt,
            .presidentName = entry.presidentname(),
            .isAutoJoin = !entry.has_isautojoin() || entry.isautojoin(),
            .power = whole(entry.score()),
            .kills = entry.alliancekill(),
            .headCount = entry.allianceheadcount(),
            .giftlevel = entry.alliancegiftlv()};
}
}

AllianceListView::AllianceListView(Size room)
{
    UseCSBFile("alliance_search_list.csb", room);
    search->setViewCallback([this](const std::string &name) { searchFor(name); });
    search->setCancelCallback([this] { showFound(0); });
    list->setDelegateClass([this] { return GetAllResourceCell(); });

    rankingMgr().addModuleEventListener(this, [this](const auto &) { list->refreshWithLine(); });
    // Only the found alliance takes its leader's name from otherMgr; ranking entries bring theirs
    // along. Without a search there is nothing to refresh here.
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &) {
        if (searchAID)
            list->refreshWithLine();
    });
    gViewEvent().on(this, event_get_alliance_by_name, [this](const AllianceSearch &found) {
        // The exchange stands first so that the flag is cleared even if the view is not running.
        // An answer that comes while it is false belongs to the form and is left alone.
        if (!std::exchange(searching, false) || !isRunning()) // the form beside it asks the same
            return;
        if (found.isOK)
            showFound(found.aid);
        else
            say(i18n("tip_error_not_find_alliance"));
    });
    rankingMgr().ReqRankingList(RL_PowerRank, 0, 20);
}

// A blank in the name is answered with a message, an empty name with nothing. The flag is raised
// only when a request really goes out.
void AllianceListView::searchFor(const std::string &name)
{
    if (AllianceRights::hasBlank(name))
        return say(i18n("tip_error_alliance_name"));
    if (name.empty())
        return;
    searching = true;
    allianceBaseMgr().ReqAllianceInfoByAName(name);
}

void AllianceListView::showFound(std::int64_t aid)
{
    searchAID = aid;
    search->setBtnState(aid ? AllianceSearchView::State::Cancel : AllianceSearchView::State::View);
    list->refreshView();
}

TableViewController::Rows AllianceListView::GetAllResourceCell() const
{
    using Row = AllianceListCell::Row;
    // If the alliance is not at hand, the ranking is shown instead. The lookup itself sends no
    // request.
    if (const AllianceInfo *found = allianceBaseMgr().GetAllianceInfoByAIDNoSend(searchAID)) {
        Row row{*found, AllianceListCell::Kind::Found};
        row.alliance.presidentName = otherMgr().nameOf(found->presidentID);
        return {tableRow<AllianceListCell>(row)};
    }
    TableViewController::Rows rows;
    // The ranking is null until it has arrived, and the list is empty until then.
    if (const tutorial::RankingListPB *ranking = rankingMgr().GetRankList(RL_PowerRank))
        for (const auto &entry : ranking->rankinglist())
            rows.push_back(tableRow<AllianceListCell>(Row{allianceOf(entry)}));
    return rows;
}
