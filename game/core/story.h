#pragma once
#include <string>

// The log tells what the player does and what comes of it, a line each and in its order:
//   tap btn_upgrade in CastleUpgradeController
//   send CTS_UPGRADE_BUILDING
//   answer STC_UPGRADE_BUILDING_BACK
//   refusal: Err_money
//   window SimpleTipWindow
// Only names stand there, never what somebody has written.
void tell(const std::string &line);
// Begins a new part of the story.
void tellTap(const std::string &line);
// For what may come by itself, again and again: it is told once after a tap, and then only if something comes
// of it. What is alike and comes at one moment shares a line:
//   send CTS_TASK_GET_TASK_LIST, CTS_GET_QUESTLIST
//   guide 209, step 3, 4          of op_Forge
void tellOnce(const std::string &what, const std::string &name);
// What follows has nothing to do with what came before.
void endMoment();
