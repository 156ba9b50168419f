/*
 * Lays a milestone out as flat table rows: a heading with its number, then a line for each reward.
 * The points text is made once and repeated on each line of the milestone. Rows are added at the
 * end of the caller's vector, so one list can collect many milestones.
 */
#include "game/screens/events/points/milestoneRows.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/core/ObjectCount.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/screens/events/prizeCells.h"
#include "game/ui/widgets/LayoutNode.h"

namespace
{
class MilestoneHeading : public LayoutNode
{
public:
    MilestoneHeading() { UseCSBFile("activity_reward_cell.csb"); }
    void setData(int number) { lab_index->setText(i18n("activity_reward_index", {{"index", number}})); }

private:
    Part<Label> lab_index{this, "lab_index"};
};

struct RewardLine {
    ObjectCount reward;
    std::string points;
    // It only picks the tick or the cross. The newcomers' rows set it as soon as the threshold is
    // reached.
    bool IsClaimed = false;
};

class ActivityRewardCell : public LayoutNode
{
public:
    ActivityRewardCell() { UseCSBFile("activity_reward_cell_cell.csb"); }
    void setData(const RewardLine &line)
    {
        // The cell may be filled again for another line, and the old icon would stay under the new
        // one.
        place_icon->removeAllChildren();
        // A grid of one column centres the single prize and fits it to the smaller side of its
        // place.
        place_icon->addChild(prizeGrid({line.reward}, place_icon->width(), 1, place_icon->height()));
        lab_name->setText(severalOf(DescriptionLT::GetName(line.reward.id), line.reward.count));
        lab_point->setText(line.points);
        img_state->setPicture(line.IsClaimed ? "yes.png" : "no.png");
    }

private:
    Part<Node> place_icon{this, "place_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_point{this, "lab_point"};
    Part<Sprite> img_state{this, "img_state"};
};
}

void addMilestoneRows(std::vector<TableRow> &rows, int number, const PointEvent::Milestone &milestone,
                      const std::string &unit)
{
    const std::string points = unit + convertThousandToK(double(milestone.activation));
    // A milestone with two rewards gives three rows, 50 + 2 * 67 = 184 high together; one without
    // rewards still gets its heading.
    rows.push_back(tableRow<MilestoneHeading>(number, {.cellHeight = 50}));
    for (const ObjectCount &reward : milestone.reward)
        rows.push_back(tableRow<ActivityRewardCell>(RewardLine{reward, points, milestone.IsClaimed},
                                                    {.cellHeight = 67}));
}
