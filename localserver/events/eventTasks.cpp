// Which deeds the targets of assets/tables/events/event_tasks.py mean.
#include "localserver/events/eventTasks.h"
#include "game/core/constants/qualities.h"
#include "game/rules/events/ActivityLT.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Deed.h"
#include "localserver/troops/troops.h"
#include <map>

namespace
{
// Traps share Deed::Trained with the soldiers of number 8, so the deed alone can't tell them
// apart; fitsTroop does that.
constexpr int Chore = 2, Traps = 9;

// By the first number of a target; chores by its second.
const std::map<std::int64_t, Deed::Kind> kinds{
    {0, Deed::MonsterBeaten},  {5, Deed::Gathered},    {6, Deed::Plundered},    {7, Deed::Healed},
    {8, Deed::Trained},        {Traps, Deed::Trained}, {10, Deed::Killed},      {13, Deed::Forged},
    {14, Deed::Built},         {15, Deed::Researched}, {16, Deed::PowerGained}, {17, Deed::Harvested},
    {18, Deed::SentResources}, {19, Deed::Spent},      {20, Deed::Recharged},   {21, Deed::ChestOpened},
    {22, Deed::SpedUp},        {23, Deed::HeroDrawn},  {24, Deed::HeroRaised},  {25, Deed::HeroStarred},
    {27, Deed::Combined},      {28, Deed::WheelSpun},  {100, Deed::CityBeaten}};
const std::map<std::int64_t, Deed::Kind> chores{{101, Deed::Helped},    {102, Deed::Donated},
                                                {103, Deed::QuestDone}, {104, Deed::Scouted},
                                                {106, Deed::Rallied},   {107, Deed::Reinforced}};

bool names(const std::map<std::int64_t, Deed::Kind> &table, std::int64_t number, const Deed &deed)
{
    // A number that the table doesn't know fits no deed, so such a task earns nothing.
    return table.contains(number) && table.at(number) == deed.kind;
}

// Troops are asked for by their arm.
bool fitsTroop(const SoloEventRow &task, std::int64_t troop)
{
    // Both sides must agree: a trap counts only for a task of kind 9, and a soldier only for the
    // others. Subject 0 takes troops of every arm.
    return isTrap(troop) == (task.kind == Traps) &&
           (task.subject == 0 || task.subject == int(TroopLT::GetTroopCate(troop)));
}
}

// Finds the kind of deed that the task's numbers name, then compares the details in the way that
// kind needs.
bool counts(const SoloEventRow &task, const Deed &deed)
{
    // Chores are settled by kind alone, before the amount is looked at, so a deed with an amount
    // of 0 still counts here.
    if (task.kind == Chore)
        return names(chores, task.subject, deed);
    if (!names(kinds, task.kind, deed) || deed.amount <= 0)
        return false;
    switch (deed.kind) {
    case Deed::Trained:
    case Deed::Healed:
    case Deed::Killed:
        return fitsTroop(task, deed.subject);
    case Deed::Forged: // its level is a colour
        // Level 1 stands for WHITE, so a deed of level 3 lies two colours above it. Better pieces
        // than the task asks for count too.
        return int(Colors::WHITE) + deed.level - 1 >= task.level;
    default:
        // The task's level is the least that will do, and subject 0 means that the subject doesn't
        // matter.
        return deed.level >= task.level && (task.subject == 0 || task.subject == deed.subject);
    }
}
