/*
 * Answers what VIP levels need and bring, and what a series of logins pays. Levels start at 1 in
 * their table, while the counts of rights start at 0, so the two are indexed differently. Requests
 * by level go through row, which gives an empty row outside the range; rights clamp the level
 * instead.
 */
#include "game/rules/shops/VIPLT.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/tables/TableReader.h"
#include <algorithm>
#include <cmath>

namespace
{
struct LevelRow {
    int Lv = 0;
    std::int64_t Exp = 0;
    PairList Reward, Benefits;
    std::optional<int> VipRecruit;

    void read(TableReader &cell)
    {
        cell("Lv", Lv)("Exp", Exp).maybe("Reward", Reward)("Benefits", Benefits)("VipRecruit", VipRecruit);
    }
};

struct LoginRow {
    DailyLoginCate ID{};
    int Day = 0;
    PairList Reward;

    void read(TableReader &cell) { cell("ID", ID)("Day", Day).once()("Reward", Reward); }
};

struct RightRow {
    Vip_cate Cate{};
    std::vector<std::int64_t> Counts; // by level, from 0

    void read(TableReader &cell) { cell("Vip_cate", Cate).once()("Counts", Counts); }
};

struct Levels {
    std::vector<LevelRow> rows = readNumbered("L_VIPLevel", "Lv", &LevelRow::Lv);
    std::vector<RightRow> rights;
    std::vector<LoginRow> logins = readTable<LoginRow>("L_DailyLoginReward");

    Levels()
    {
        for (TableReader cell("L_VIPCount"); cell.next();) {
            rights.emplace_back().read(cell);
            // Level 0 has a count as well, so ten levels need eleven. GetVIPCount indexes the list
            // without looking at its size.
            if (rights.back().Counts.size() != rows.size() + 1)
                cell.mistake("Counts: needs one for each level, from 0 on");
        }
    }
};
const Lookup<Levels> levels;

const LevelRow &row(int lv)
{
    static const LevelRow none;
    // Level 1 is at index 0. Level 0 and those above the highest get zeros and empty lists.
    return lv >= 1 && lv <= VIPLT::GetMaxLv() ? levels->rows[lv - 1] : none;
}
}

int VIPLT::GetMaxLv()
{
    return int(levels->rows.size());
}
std::int64_t VIPLT::GetEXP(int lv)
{
    return row(lv).Exp;
}
std::int64_t VIPLT::GetUseful(std::int64_t item, int lv, std::int64_t points)
{
    const auto gives = ObjectLT::GetResult(item);
    if (gives.empty() || gives.front().key != VIP_EXP)
        return INT64_MAX;
    // Points already earned on this level are taken off first. At level 3 of 5 with 50 points,
    // steps of 100 and 200 leave 250 missing; items of 100 points make 2.5, so 3 are useful. On
    // the highest level nothing is added, and the result is 0.
    double missing = -double(points);
    for (; lv < GetMaxLv(); ++lv)
        missing += double(GetEXP(lv));
    return std::max<std::int64_t>(0, std::int64_t(std::ceil(missing / gives.front().value)));
}
const PairList &VIPLT::GetReward(int lv)
{
    return row(lv).Reward;
}
const PairList &VIPLT::GetBenefits(int lv)
{
    return row(lv).Benefits;
}

std::int64_t VIPLT::GetVIPCount(Vip_cate right, int lv)
{
    for (const RightRow &row : levels->rights)
        if (row.Cate == right)
            return row.Counts[std::clamp(lv, 0, GetMaxLv())];
    return 0;
}

bool VIPLT::GetVipRecruit(int lv)
{
    // A level without an entry compares unequal to 1 and so may not recruit.
    return row(lv).VipRecruit == 1;
}

PairList VIPLT::GetVIPReward(int day, DailyLoginCate series)
{
    for (const LoginRow &login : levels->logins)
        if (login.ID == series && login.Day == day)
            return login.Reward;
    return {};
}

int VIPLT::GetVIPLoginMaxDay(DailyLoginCate series)
{
    int days = 0;
    // Counting ends at the first gap: rewards for days 1, 2 and 4 give 2.
    while (!GetVIPReward(days + 1, series).empty())
        ++days;
    return days;
}
