#pragma once
#include "proto/RankingListPB.fwd.h"

class Player;
class World;

// Who leads in the point events. Each fills the rest of a reply that begins as its request.

// With the rewards by rank.
void fillEventRanking(const Player &asker, tutorial::RankingListPB &);
void fillLastEventRanking(const Player &asker, tutorial::LastRankingListPB &);

// Mails their rewards to the best of the events that are over.
void closeEndedEvents(World &);
