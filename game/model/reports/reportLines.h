#pragma once
#include "game/model/mail/MailSections.h"
#include "proto/EarlyWarningPB.fwd.h"
#include "proto/InvestigatePB.fwd.h"
#include "proto/MailPB.fwd.h"
#include <string>

// What reports list under their text. The server tells all; how much of it the player reads depends on the
// level of scouting or of the watchtower at the time of reading.

MailLines scoutLines(const tutorial::InvestigatePB &, int scouting);
MailLines alertLines(const tutorial::EarlyWarningPB &, int watchtower);

// What the watchtower tells of an army that marches on the city, in the order of L_MoreInfoDesc, which says
// from which level on.
enum class Warning { Coming, Attacker, Size, Kinds, Numbers, Bonuses };
bool isTold(Warning, int watchtower);

MailLines gatherLines(const tutorial::MailGatherPB &);
MailLines helpLines(const tutorial::EarlyWarningPB &);
MailLines troopDeathLines(const tutorial::MailDeathTroopPB &);

// "Lv.3 Spearmen"
std::string troopNameWithLevel(std::int64_t troopID, int lv);
