#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/AllianceInfo.h"
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/AllianceBadge.h"
#include <string>

// A page that begins with an alliance's card: badge, name, leader, power, members and language.
class AllianceCardPage : public AlliancePage
{
protected:
    AllianceCardPage();
    // The name and the count of members as this page words them.
    void showCard(const AllianceInfo &, const std::string &name, const std::string &members);

private:
    void showLeader();

    std::int64_t presidentID = 0;
    Part<AllianceBadge> badge{this, "badge"};
    Part<Label> lab_name{this, "lab_name"}, lab_leader{this, "lab_leader"}, lab_power{this, "lab_power"},
        lab_member{this, "lab_member"}, lab_language{this, "lab_language"};
};
