/*
 * Makes up rankings and the answers that go with them. sampleRanking builds its list row by row
 * from the kind and the place, with the score from scoreAt, and the caller may still change the
 * list before hearRanking sends it. hearRankedHero answers for one row of such a list, and
 * hearCareer reuses the honour scores. The functions that send fetch the manager concerned first,
 * so that it is there to take the message.
 */
#include "game/app/gallery/sampleRankings.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/core/constants/heroes.h"
#include "game/core/messageParts.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/rankings/rankingKinds.h"
#include "game/samples/portraits.h"
#include "proto/GameTask.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{
constexpr int OwnPlace = 4;

// Places count from 1, as most scores divide by them. Whatever the kind, a better place doesn't
// score lower than a worse one.
double scoreAt(RankingListType kind, int place)
{
    switch (kind) {
    case RL_RatioRank:
    case RL_RatioRank_PID:
        return 0.4567 + 0.5 / place;
    case RL_HonorRank:
        // Below zero and growing with the cube: place 1 has -3725 and place 2 has -29800, so the
        // first still has the highest number.
        return -3725.0 * place * place * place;
    case RL_HallOfFameRank:
        return 560 + 2400 / place;
    case RL_THRONE_WAR_WIN_PID:
        // Whole division makes it 7, 4, 3, 2, 2, 2 for the first six places and 1 for those after
        // them.
        return 1 + 6 / place;
    default:
        // Place 1 gets 1000 + 48315270 / 5 = 9664054.
        return 1000 + 48'315'270 / (place + 4);
    }
}

tutorial::RankingPB sampleRow(RankingListType kind, int place)
{
    constexpr const char *names[] = {"Layla", "Gareth the Unyielding", "صلاح", "Isolde", "赵云", "Bjorn",
                                     "Noor"};
    constexpr const char *alliances[] = {"Lionheart", "الصقور", "北境之狼", "Sons of the Desert"};
    constexpr int heroes[] = {Aurelian, Sigrid, Amara, Adrian, Nizam, Sophia, Gareth};
    // Names, alliances and heroes are picked by remainder, so a longer list repeats them: place 8
    // has the name and the hero of place 1 again.
    const auto index = std::size_t(place - 1);
    const bool isOwn = place == OwnPlace;

    tutorial::RankingPB row;
    // Place 4 carries the id of the player or of his alliance, which makes the row his own. The
    // others get made-up ids, such as alliance 21 at place 1.
    row.set_id(ranksAlliances(kind) ? (isOwn ? SampleAlliance : 20 + place)
                                    : (isOwn ? playerMgr().GetPlayerid() : FirstSampleAlly + place));
    row.set_ranking(place);
    row.set_kingdom(1);
    row.set_name(names[index % std::size(names)]);
    row.set_presidentname(row.name());
    row.set_score(scoreAt(kind, place));
    row.set_icon(portraitFor(row.name(), place));
    write(*row.mutable_heroobject(), {heroes[index % std::size(heroes)], 900 + place});
    row.set_herolv(std::max(1, 46 - place));
    // In a ranking of players every fifth has no alliance, and these fields stay unset.
    if (ranksAlliances(kind) || place % 5 != 0) {
        row.set_allianceid(20 + place);
        row.set_alliancename(alliances[index % std::size(alliances)]);
        row.set_allianceheadcount(80 - int(index * 7 % 70));
        row.set_allheraldrytop(2000 + int(index * 5 % 50));
        row.set_allheraldrybottom(1000 + int(index % 6));
    }
    return row;
}
}

tutorial::RankingListPB sampleRanking(RankingListType kind, int rows, std::int64_t extraID)
{
    tutorial::RankingListPB list;
    list.set_rankingtype(int(kind));
    list.set_extraid(extraID);
    // The last row counted from 0: 10 rows give 9, and an empty list gives -1.
    list.set_stop(rows - 1);
    // A list of fewer than 4 rows doesn't reach the player, and 0 says so.
    list.set_myranking(rows >= OwnPlace ? OwnPlace : 0);
    for (int place = 1; place <= rows; ++place)
        *list.add_rankinglist() = sampleRow(kind, place);
    return list;
}

void hearRanking(const tutorial::RankingListPB &list)
{
    rankingMgr();
    hear(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, list);
}

void hearRankedHero(const tutorial::RankingPB &row)
{
    tutorial::HeroDetailPB detail;
    detail.set_playerid(row.id());
    *detail.mutable_heroid() = row.heroobject();
    *detail.mutable_herodata() =
        SampleHero{ObjectId(row.heroobject()), row.herolv(), 6 - row.ranking()}.entry().herodata();
    // The first wears a whole set, and each after him one piece less.
    constexpr int Set[] = {1130006, 1230006, 1330006, 1030006, 1430006, 1430007};
    // Place 1 fills slots 0 to 5, place 6 only slot 0, and place 7 none; ssize is signed, so the
    // bound may fall below 0. mutable_equipslot doesn't add a slot, so entry() has to bring them.
    for (int slot = 0; slot <= std::ssize(Set) - row.ranking(); ++slot)
        write(*detail.mutable_herodata()->mutable_equipslot(slot)->mutable_object(),
              ObjectId(Set[slot], 1 + slot));
    heroMgr();
    hear(CMD_HERO_MODULE, STC_OTHER_HEOR_DATA_BACK, detail);
}

void hearCareer(int ranking, int score)
{
    taskMgr();
    tutorial::HonorTargetFinishListPB finishes;
    finishes.set_playerid(playerMgr().GetPlayerid());
    for (const auto &[target, place] : {std::pair{1460001, 2},
                                        {1460002, 4},
                                        {1460003, 7},
                                        {1460010, 0},
                                        {1460020, 1},
                                        {1460021, 3},
                                        {1460090, 5}}) {
        auto &finish = *finishes.add_honortargetfinishlist();
        finish.set_honorid(target);
        finish.set_ranking(place);
        // The target with place 0 gets the score of place 1, as place 0 would score nothing.
        finish.set_score(std::int64_t(scoreAt(RL_HonorRank, std::max(1, place))));
    }
    hear(CMD_GAME_TASK, STC_REQUEST_HONOR_TARGET_FINISH_BACK, finishes);

    tutorial::GameDurationPB career;
    career.set_ranking(ranking);
    career.set_score(score);
    // 12 days and 3661 seconds make 12 days, 1 hour, 1 minute and 1 second. The start lies in the
    // past, so the sign is turned to get a positive length.
    career.set_duration(-fromNow(-12 * 86400 - 3661));
    hear(CMD_GAME_TASK, STC_REQUIST_HONOR_GAME_DURATION_BACK, career);
}
