#pragma once
#include "proto/NotityDataPB.pb.h"

// What the server says about players. The caller adds what matters to it, and lets the client hear of them.
tutorial::NotityPlayerPB &addPlayer(tutorial::NotityPlayerListPB &, std::int64_t id, const char *name);
void hearPlayers(const tutorial::NotityPlayerListPB &);
// The sample player rises to VIP 8, and has it and a second builder for some hours, and another one in the
// bag.
void giveVip();
