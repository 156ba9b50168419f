/*
 * Opens the alliance's pages, from founding and joining to members, recruiting, posts and the
 * message board. Most steps push a page and then let it hear a made-up answer: a ranking, battle
 * statistics, a board or a list of neighbors. Pages for a player without an alliance begin with
 * giveNoAlliance; the others count on the sample alliance being there already, since nothing here
 * gives it to them at the start.
 */
#include "game/app/gallery/sampleAlliance.h"
#include "game/core/constants/items.h"
#include "game/core/constants/rankings.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/board/InputAllianceDiscussController.h"
#include "game/screens/alliance/board/ReviewInfoWindow.h"
#include "game/screens/alliance/join/AllianceCreateController.h"
#include "game/screens/alliance/members/AllianceApplicationController.h"
#include "game/screens/alliance/members/memberWindows.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/RankingListPB.pb.h"
#include "proto/globalcmd.h"
#include <vector>

namespace
{
void hearRanking()
{
    tutorial::RankingListPB ranking;
    ranking.set_rankingtype(int(RL_PowerRank));
    // Each sign belongs to the name beside it, and the order is also that of the ranking. The
    // names are in Latin, Chinese and Arabic script, so the rows show all three.
    const std::pair<const char *, const char *> alliances[] = {{"LIO", "Lionheart"},
                                                               {"SKY", "Skywatch"},
                                                               {"WLF", "北境之狼"},
                                                               {"SQR", "الصقور"},
                                                               {"OAK", "OakAndIron"}};
    // The place counts from 0 and is raised only in the loop's last statement, so all lines before
    // it see the same value. A line added after that one would see the next place.
    for (int place = 0; const auto &[sign, name] : alliances) {
        auto &row = *ranking.add_rankinglist();
        // The first row has the id of the sample alliance itself, the others the ids that follow
        // it.
        row.set_id(SampleAlliance + place);
        row.set_alliancetag(sign);
        row.set_alliancename(name);
        // Flags go up in steps of 2 and badges in steps of 3 from the start of their ranges, so no
        // two rows look alike. With more rows, the ends of both ranges have to be minded.
        row.set_allheraldrybottom(AllianceRights::flag_range.begin_id + place * 2);
        row.set_allheraldrytop(AllianceRights::badge_range.begin_id + place * 3);
        row.set_presidentname("Rowena");
        row.set_alliancelanguage(place % 4);
        row.set_isautojoin(place % 2 == 0);
        // Gives 78, 62, 46, 30 and 14 members. A sixth row would fall to -2.
        row.set_allianceheadcount(78 - 16 * place);
        // Falls steeply and then ever more slowly: 24, 12, 4.8, 2.4 and about 1.4 million.
        row.set_score(24e6 / (1 + place * place));
        // Whole-number division: 940000, 235000, 134285, 94000 and 72307.
        row.set_alliancekill(940'000 / (1 + place * 3));
        row.set_alliancegiftlv(6 - place++);
    }
    hear(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, ranking);
}

void hearStatistics()
{
    tutorial::AllianceBattleInfoPB info;
    info.set_allianceid(SampleAlliance);
    // Attacks are the sum of the battles won and lost below, 912 and 372, so keep the three in
    // step.
    info.set_attack(1284);
    info.set_citydestroy(37);
    info.set_battlewin(912);
    info.set_battlelost(372);
    info.set_powerrank(2);
    info.set_troopkilledrank(3);
    info.set_citydestroyrank(1);
    info.set_attackrank(4);
    info.set_battlewinrank(2);
    info.set_ratiorank(6);
    hear(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_BATTLEINFO_BACK, info);
}

void hearBoard()
{
    constexpr const char *lines[] = {
        "Welcome to all who are new here!", "每晚八点集结，请大家准时上线。", "من لديه حجر زائد؟ سوري ينتظر.",
        "Remember to tap Help whenever you look in: it costs you nothing, and it saves all of us many hours.",
        "Tonight:\n1. Scouts at seven\n2. Rally at eight\n3. Siege engines last\n\n\n\nBring your horns!"};
    tutorial::AllianceMessageBoardPB board;
    board.set_allianceid(SampleAlliance);
    // Ids start at 1 and also pick the writer, so the five entries come from five different
    // allies.
    for (int id = 1; const char *line : lines) {
        auto &entry = *board.add_messagelist();
        entry.set_messageid(id);
        entry.set_playerid(FirstSampleAlly + id);
        entry.set_content(line);
        // Dividing by the fourth power of the id spreads the intervals widely: 400000, 25000,
        // 4938, 1562 and 640. The later the entry, the smaller its interval.
        entry.set_interval(400'000 / (id * id * id * id));
        ++id;
    }
    hear(CMD_ALLIANCE_MODULE, STC_LOAD_ALLIANCE_MESSAGE_BOARD_BACK, board);
}

void openBanner()
{
    // The alliance is taken away before the page is made, which is meant for players without one.
    // The ranking is heard after it, as an answer to the open page.
    giveNoAlliance();
    pushPage(AllianceCreatePage);
    hearRanking();
}

void openWithoutAlliance()
{
    openBanner();
    // Closes the window in front so that the tabs beneath can be reached. It has to be a
    // WindowBase, since a cast to a reference throws if it is not.
    dynamic_cast<WindowBase &>(*foremostWindow()).closeWindow();
}

template <AllianceApplicationController::Tab tab>
void openRecruiting()
{
    // The tab is chosen when the page is made, while the neighbors are heard afterwards, whichever
    // tab is open.
    push(make<AllianceApplicationController>(tab));
    tutorial::PersonListPB neighbors;
    // Four strangers, the fifth to the eighth counted from the first one.
    for (int place = 4; place < 8; ++place)
        neighbors.add_playerlistid(FirstSampleStranger + place);
    hear(CMD_GAME_ALLIANCE, STC_GET_NEIGHBOR_BACK, neighbors);
}

void openBoard()
{
    // The page stands before its entries arrive.
    pushPage(AllianceReviewPage);
    hearBoard();
}

// Window and member are template arguments, so one function serves both windows and each instance
// can stand in the table without parameters.
template <class Window, std::int64_t member>
void openAbout()
{
    pushPage(AllianceMemberPage);
    // The member must be in the alliance's list, as his record is read from there; his name comes
    // from the other manager. The window opens above the list of members.
    make<Window>(otherMgr().nameOf(member), *present(allianceBaseMgr().GetPlayerInfo(member)))->open();
}
}

std::vector<Samples::Page> membershipSamples()
{
    // Steps stand in the order they need. For alliance_foreign the player first loses his
    // alliance, then the page is opened with the sample alliance's id, and only then are that
    // alliance and its statistics heard.
    return {
        {"alliance_banner", openBanner},
        {"alliance_pending", openWithoutAlliance, showTab<AllianceCreateController::Invitations>},
        {"alliance_list", openWithoutAlliance, showTab<AllianceCreateController::Join>},
        {"alliance_create", openWithoutAlliance, showTab<AllianceCreateController::Create>},
        {"alliance_home", [] { pushPage(AllianceHomePage); }},
        {"alliance_public", [] { pushPage(AllianceInfoPage); }, hearStatistics},
        {"alliance_foreign", giveNoAlliance, [] { pushPage(AllianceInfoPage, {AllianceNo(SampleAlliance)}); },
         hearSampleAlliance, hearStatistics},
        {"alliance_statistics", [] { pushPage(AllianceStatisticsPage); }, hearStatistics},
        {"alliance_members", [] { pushPage(AllianceMemberPage); }},
        {"alliance_member", openAbout<AllianceManagePopWin, FirstSampleAlly + 3>},
        {"alliance_post", openAbout<AllianceMemChangeRankPop, FirstSampleAlly + 5>},
        {"alliance_neighbors", openRecruiting<AllianceApplicationController::Invite>},
        {"alliance_applicants", openRecruiting<AllianceApplicationController::Applications>},
        {"alliance_invited", openRecruiting<AllianceApplicationController::Invitations>},
        {"alliance_blocked", [] { pushPage(AllianceShieldPage); }},
        {"alliance_manage", [] { pushPage(AllianceManagePage); }},
        {"alliance_settings", [] { pushPage(AllianceSettingsPage); }},
        {"alliance_rename", giveThings<AllianceNameCard>, [] { pushPage(AllianceRenamePage); }},
        {"alliance_handover", [] { pushPage(AllianceDemisePage); }},
        {"alliance_dismiss", [] { pushPage(AllianceDismissPage); }},
        {"alliance_quit", obeySampleAlliance, [] { pushPage(AllianceExitPage); }},
        {"alliance_posts", [] { pushPage(AllianceRightPage); }},
        {"alliance_rights", [] { pushPage(AllianceRightInfoPage, AORG_APOS_VICEPRESIDENT); }},
        {"alliance_board", openBoard},
        {"alliance_entry", openBoard,
         [] {
             // The entry is made on the spot and not taken from the board, which only serves as
             // the page behind the window.
             make<ReviewInfoWindow>(SampleAlliance, BoardEntry{1, FirstSampleAlly, "Layla"})->open();
         }},
        {"alliance_write", [] { push(make<InputAllianceDiscussController>(SampleAlliance)); }},
        {"alliance_notice", [] { push(make<InputAllianceDiscussController>(SampleAlliance, true)); }},
    };
}
