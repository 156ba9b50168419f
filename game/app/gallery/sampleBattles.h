#pragma once
#include "game/core/constants/mail.h"
#include "proto/BattleRecord.pb.h"
#include "proto/MailPB.pb.h"

// The first of the sample player's rivals; further armies belong to the ids after it.
inline constexpr std::int64_t SampleRival = 2000001;

// The sample player attacked with the first of so many armies.
tutorial::Mail sampleBattle(MessageType, bool win, int attackers = 1, int defenders = 1);
// So many short fights, which the attacker wins.
tutorial::AllBattleRecordListPB sampleReplay(int fights);
