/*
 * Answers questions about the hall of fame from three tables, which one shared set of maps and
 * lists holds for all callers. The static methods only search that set. Whatever depends on a
 * ranking goes through bandOf, so the level, the buffs and the privileges limited by score agree
 * on the same band.
 */
#include "game/rules/rankings/HonorLT.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"

namespace
{
struct PlaceRow {
    int rank = 0, score = 0;

    void read(TableReader &cell) { cell("rank", rank).once()("score", score); }
};

struct Honors {
    std::map<int, std::vector<HonorTarget>> groups;
    std::map<int, int> scores;
    std::vector<HallBand> bands = readTable<HallBand>("L_HonorFameRewards");

    Honors()
    {
        for (const HonorTarget &target : readTable<HonorTarget>("L_Honor"))
            groups[target.Type1].push_back(target);
        for (const PlaceRow &place : readTable<PlaceRow>("L_HonorRank"))
            scores[place.rank] = place.score;
        // Level 1 is the best, so rising order puts it in front however the table is ordered.
        // Should two bands share a place, bandOf would pick the better.
        std::ranges::sort(bands, {}, &HallBand::level);
    }
};
const Lookup<Honors> honors;
}

void HonorTarget::read(TableReader &cell)
{
    cell("HonorID", HonorID).once()("Type1", Type1)("Target", Target)("Days", Days);
}

void HallBand::read(TableReader &cell)
{
    std::vector<int> rank;
    cell("level", level).once()("rank", rank)("buff", buff)("Reward", Reward);
    cell("city", city)("avatars", avatars)("chat", chat);
    if (rank.size() != 2)
        cell.mistake("rank: needs the first and the last place");
    // Both ends belong to the band: 4 and 10 cover seven places, and a band for a single place
    // names it twice.
    first = rank[0];
    last = rank[1];
}

const std::map<int, std::vector<HonorTarget>> &HonorLT::getHonorList()
{
    return honors->groups;
}

const HonorTarget *HonorLT::target(int honorID)
{
    for (const auto &[group, targets] : honors->groups)
        if (const auto *found = findBy(targets, honorID, &HonorTarget::HonorID))
            return found;
    return nullptr;
}

const std::map<int, int> &HonorLT::HonorRankDetail()
{
    return honors->scores;
}

int HonorLT::getHonorScore(int place)
{
    return valueIn(honors->scores, place);
}

const std::vector<HallBand> &HonorLT::getHonorFameRewardsList()
{
    return honors->bands;
}

const HallBand *HonorLT::bandOf(int ranking)
{
    for (const HallBand &band : honors->bands)
        if (band.first <= ranking && ranking <= band.last)
            return &band;
    return nullptr;
}

const HallBand *HonorLT::bandEnjoyed(int ranking, std::int64_t score)
{
    // The score counts before the place: with 799 points even the first gets nullptr, with 800 his
    // band.
    return score >= LeastScore ? bandOf(ranking) : nullptr;
}

int HonorLT::getHonorLevel(int ranking)
{
    const HallBand *band = bandOf(ranking);
    // A ranking outside the bands, such as 0 for none, ends here without a band.
    return band ? band->level : 0;
}

PairList HonorLT::getHonorFamebuffList(int ranking)
{
    const HallBand *band = bandOf(ranking);
    return band ? band->buff : PairList();
}
