/*
 * Two windows show the same table of finished targets with place and points, and both fill it
 * through listPoints. HallPointLayer takes the finishes from TaskMgr, while HallofFamousLayer is
 * handed those of any player. Each passes listPoints the layout that it has just loaded, in which
 * the list and the notice for an empty one are found.
 */
#include "game/screens/rankings/hall/hallPointWindows.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"

namespace
{
class HallPointCell : public LayoutNode
{
public:
    HallPointCell() { UseCSBFile("hall_point_row.csb"); }
    void setData(const HonorPlace &finish)
    {
        lab_name->setText(DescriptionLT::GetName(finish.honorID));
        lanRank->setText(std::to_string(finish.ranking));
        // The points follow from the place by way of HonorLT, as they do for the filter in
        // listPoints.
        labScore->setText(std::to_string(HonorLT::getHonorScore(finish.ranking)));
    }

private:
    Part<Label> lab_name{this, "lab_name"}, lanRank{this, "lanRank"}, labScore{this, "labScore"};
};

// In a layout that includes hall_point_table.
void listPoints(Node &layout, const std::vector<HonorPlace> &finishes)
{
    TableViewController::Rows rows;
    for (const HonorPlace &finish : finishes)
        if (HonorLT::getHonorScore(finish.ranking) > 0)
            rows.push_back(tableRow<HallPointCell>(finish));
    // The notice depends on the rows that are left, not on the finishes: a player whose places all
    // score nothing sees it too.
    layout.part("lab_not_rank").setVisible(rows.empty());
    layout.part<TableViewController>("list").setDelegateClass([rows] { return rows; });
}
}

HallPointLayer::HallPointLayer()
    : WindowBase({.title = i18n("hall_my_Point"), .wType = WindowType::Custom, .Cheight = 700, .paper = true})
{
    // A null pointer means that there are no details to show, and the window then opens with an
    // empty list.
    const std::vector<HonorPlace> *own = taskMgr().getHonorRankDetail();
    listPoints(load("hall_points.csb"), own ? *own : std::vector<HonorPlace>());
}

HallofFamousLayer::HallofFamousLayer(const std::vector<HonorPlace> &finishes)
    : WindowBase({.title = i18n("score_detail"), .wType = WindowType::Custom, .Cheight = 500, .paper = true})
{
    listPoints(load("hall_point_table.csb"), finishes);
}
