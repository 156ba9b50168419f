#pragma once
#include "game/core/constants/rankings.h"
#include "proto/RankingListPB.pb.h"

// A ranking as the server would tell of it, for sample pages, tests and the benchmark. The sample player and
// his alliance are fourth.
tutorial::RankingListPB sampleRanking(RankingListType, int rows, std::int64_t extraID = 0);
void hearRanking(const tutorial::RankingListPB &);
// The answer to the question for the hero of a row: it has as many stars as 6 less its place.
void hearRankedHero(const tutorial::RankingPB &);
// The sample player's career, and his places in a few honour targets.
void hearCareer(int ranking, int score);
