#pragma once
#include "engine/text/Label.h"
#include "game/ui/widgets/LayoutNode.h"
#include <map>

// The line over every page that tells who marches on the player, and counts down until he is there or has
// turned round. A horn draws his eye to it: as soon as the phone knows of an army, halfway, and a minute
// before.
class AttackAlarm : public LayoutNode
{
public:
    static constexpr double Height = 36;

    AttackAlarm();

    // Where the room begins in which news can be read: under the alarm, or else at the screen's upper edge.
    static double freeBelow();

private:
    void look();
    void hang();
    static double top();

    Part<Label> lab_alarm{this, "lab_alarm"};
    std::map<std::int64_t, std::int64_t> told; // by march: how many seconds were left at the latest horn
};
