/*
 * Declares the row for a member's city together with the entry that the list sorts and hands to
 * it.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/MapPoint.h"
#include "game/model/alliance/activities/AllianceSupply.h"
#include "game/screens/alliance/PlayerRow.h"
#include "game/ui/widgets/PlayerPortrait.h"

struct SupportEntry {
    MemberCity member;
    MapPoint point;
    std::int64_t distance = 0; // from the player's city
};

// A member's city, and the way to reinforce it.
class AllianceSupportCell : public PlayerRow
{
public:
    AllianceSupportCell();
    void setData(const SupportEntry &);

private:
    void fill(const PlayerData *) override;
    // The point (-1, -1) stands for a city without a place on the map; it changes the position's
    // colour and stops reinforce.
    bool isExiled() const { return entry.point == MapPoint(-1, -1); }
    void reinforce() const;

    // A copy, since taps come long after setData has returned.
    SupportEntry entry;
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_name{this, "lab_name"}, lab_power{this, "lab_power"}, lab_position{this, "lab_position"};
    Part<Button> btn_manage{this, "btn_manage"};
};
