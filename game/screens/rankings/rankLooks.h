#pragma once
#include "game/core/constants/rankings.h"
#include "proto/RankingListPB.fwd.h"
#include <functional>
#include <string>

class Node;
// What the pages of rankings have in common.

std::string rankingTitle(RankingListType);
void openRanking(RankingListType);
// The one before, once the server has told of it. The player hears it when there was none.
void gotoLastRanklayer(RankingListType);

// Empty for a kingdom that isn't in the list of servers.
std::string kingdomOf(const tutorial::RankingPB &);
void openPlayerCard(const tutorial::RankingPB &);
void openAllianceCard(const tutorial::RankingPB &);

// "num1.png" to "num3.png"
std::string placeMedal(int place);
// In a layout that includes "arrows": a step is -1 or 1.
void bindArrows(Node &layout, const std::function<void(int step)> &turn);

// Fills a row that includes "rank_place": a medal for the first three places and a number for the others.
void showPlace(Node &row, int place);
// The player's own stands out.
void markRow(Node &row, bool isOwn);
