#pragma once
#include "game/rules/troops/TroopItem.h"
#include "proto/SingleDataPB.pb.h"

class Player;

using TroopListPB = google::protobuf::RepeatedPtrField<tutorial::SingleDataPB>;

// The troops that an order names. Nothing when one of them is locked, named twice or not counted from 1.
TroopCounts troopsNamed(const Player &, const TroopListPB &);
void writeTroops(TroopListPB &, const TroopCounts &);
