/*
 * Keeps the picture ranges of all monsters as one table and finds a monster's row by its art id.
 */
#include "game/rules/map/MonsterAnimationLT.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <vector>

namespace
{
struct Animations {
    std::vector<MonsterFrames> rows = readTable<MonsterFrames>("L_MonsterAnimation");
};
const Lookup<Animations> animations;
}

void MonsterFrames::read(TableReader &cell)
{
    cell("MonsterID", MonsterID).once()("IdleBegin", IdleBegin)("IdleNumber", IdleNumber);
    cell("AttackBegin", AttackBegin)("AttackNumber", AttackNumber);
}

// The pointer leads into the table's own rows, so callers keep no copy and free nothing.
const MonsterFrames *MonsterAnimationLT::frames(std::int64_t artID)
{
    return findBy(animations->rows, artID, &MonsterFrames::MonsterID);
}
