// What a war brings those who fought in it, and the rankings that it leaves behind.
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/mail/mail.h"
#include "localserver/rankings/Measure.h"
#include "localserver/throne/WarTables.h"
#include "localserver/throne/war.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
using Bands = std::vector<WarTables::Band>;
using Counts = google::protobuf::Map<std::int64_t, std::int64_t>;

// The first band that holds the number decides, so where two overlap the earlier one in the table
// wins. A number outside every band gives an empty list, which callers take as no reward.
PairList awardOf(const Bands &bands, std::int64_t number)
{
    const auto band = std::ranges::find_if(bands, [number](const auto &each) { return each.holds(number); });
    return band == bands.end() ? PairList() : band->Award;
}

// Goes through the kill counts, so a player's losses are rewarded only if he has an entry there,
// be it one of 0 kills.
void rewardKills(World &world)
{
    const saved::ThroneWar &war = throneWar(world);
    for (int place = 0; const auto &[id, kills] : ranked(war.kills())) {
        // Counted before anybody is passed over: a player without a reward still holds his place,
        // and those behind him don't move up.
        ++place;
        // Kills are rewarded by place, losses by the number of the dead. Someone with 0 kills has
        // a place but no reward for it; he may still get one for his losses, and both come in the
        // same mail.
        PairList rewards = kills > 0 ? awardOf(warTables().killRewards, place) : PairList();
        std::ranges::copy(awardOf(warTables().lossRewards, valueIn(war.dead(), id)),
                          std::back_inserter(rewards));
        if (rewards.empty())
            continue;
        tutorial::Mail mail = newMail(MAIL_THRONE_WAR, rewards);
        mail.mutable_rankinfo()->set_ranking(place);
        sendMail(*world.find(id), std::move(mail));
    }
}

// Everybody with an entry gets the mail, since it also tells him his place; medals are added only
// when there is at least one.
void rewardHonour(World &world)
{
    for (int place = 0; const auto &[id, honour] : ranked(throneWar(world).honour())) {
        // The remainder is dropped: at 100 honour for a medal, 250 honour bring 2.
        const std::int64_t medals = honour / warTables().schedule.HonorExchange;
        tutorial::Mail mail = newMail(MAIL_THRONE_MEDAL_OF_HONOR,
                                      medals > 0 ? PairList{{HONOR_MEDAL, double(medals)}} : PairList());
        mail.mutable_thronemedalofhonor()->set_type("HONOR");
        mail.mutable_thronemedalofhonor()->set_ranking(++place);
        mail.mutable_thronemedalofhonor()->set_value(honour);
        sendMail(*world.find(id), std::move(mail));
    }
}

// --- As the phones list them

// "3", "4-5" or "51+"
std::string nameOf(const WarTables::Band &band)
{
    const std::string first = std::to_string(band.Rank[0]);
    // A negative upper end marks an open band, so it is ruled out before the two ends are compared
    // or printed.
    if (band.Rank[1] < 0)
        return first + "+";
    return band.Rank[1] == band.Rank[0] ? first : first + "-" + std::to_string(band.Rank[1]);
}

// The table is a template argument, so that one function can serve as the handler of both
// requests. The player plays no part: everyone gets the same list.
template <Bands WarTables::*bands>
tutorial::ThroneRankAwardPB listed(const Player &)
{
    tutorial::ThroneRankAwardPB reply;
    for (const WarTables::Band &band : warTables().*bands) {
        tutorial::ThroneRankRewardPB &row = *reply.add_awardlist();
        row.set_rank(nameOf(band));
        write(*row.mutable_award(), band.Award);
    }
    return reply;
}

// --- Rankings

Scores ofPlayers(const Counts &counts)
{
    return {counts.begin(), counts.end()};
}

// Without those that were dissolved.
Scores ofAlliances(const World &world, const Counts &counts)
{
    Scores scores(counts.begin(), counts.end());
    std::erase_if(scores, [&](const auto &entry) { return !findAlliance(world, entry.first); });
    return scores;
}

// A measure holds a function and not the numbers, so each call reads the counts that the world has
// at that moment.
void addMeasures(Handlers &on)
{
    on.add(
        Measure{RL_THRONE_WAR_KILLS_PID, [](const World &in) { return ofPlayers(throneWar(in).kills()); }});
    on.add(Measure{PL_THRONE_WAR_HONOR,
                   [](const World &in) { return ofAlliances(in, throneWar(in).alliancehonour()); }});
    on.add(Measure{RL_THRONE_WAR_WIN_PID,
                   [](const World &in) { return ofPlayers(in.state<saved::Dynasty>().kings()); }});
    on.add(Measure{RL_THRONE_WAR_WIN_AID,
                   [](const World &in) { return ofAlliances(in, in.state<saved::Dynasty>().alliances()); }});
}
}

std::vector<std::pair<std::int64_t, std::int64_t>> ranked(const Counts &counts)
{
    std::vector<std::pair<std::int64_t, std::int64_t>> list(counts.begin(), counts.end());
    // The negated count puts the highest first, and the id settles ties, the lower one first: {7:
    // 5, 3: 5, 9: 8} becomes 9, 3, 7. Without the id, equal players would stand in whatever order
    // the map and the sort happen to give.
    std::ranges::sort(list, {}, [](const auto &entry) { return std::pair(-entry.second, entry.first); });
    return list;
}

// Reads kills, losses and honour from the saved war, so it has to run before those counts are
// cleared.
void sendWarRewards(World &world)
{
    rewardKills(world);
    rewardHonour(world);
}

void warRewardRules(Handlers &on)
{
    on.on(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_KILL_RANKREWARD, listed<&WarTables::killRewards>);
    on.on(CMD_THRONE_WAR_PLAYER_MODULE, CTS_THRONE_TD_REWARD, listed<&WarTables::lossRewards>);
    addMeasures(on);
}
