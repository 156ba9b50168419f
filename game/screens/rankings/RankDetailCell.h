#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Panel.h"
#include "game/core/constants/rankings.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include "proto/RankingListPB.pb.h"

struct RankEntry {
    RankingListType kind;
    tutorial::RankingPB row;
    bool hidesScore = false;
};

// A player, an alliance or a hero at its place in a ranking. A tap opens its card.
class RankDetailCell : public LayoutNode
{
public:
    RankDetailCell() { UseCSBFile("pai_hang.csb"); }
    void setData(const RankEntry &);

private:
    void showPicture(const RankEntry &);

    Part<Panel> panel_row{this, "panel_row"};
    Part<Label> lab_name{this, "lab_name"}, lab_kingdom{this, "lab_kingdom"},
        lab_alliance{this, "lab_alliance"}, lab_power{this, "lab_power"};
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<AllianceBadge> badge{this, "badge"};
};
