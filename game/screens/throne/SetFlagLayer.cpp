/*
 * Shows the flags in a grid, a preview of the chosen one and a button to use it. A tap on a cell
 * changes only selected and redraws; the flag in force is read from throneWarMgr, to which the
 * button sends the choice, and event_set_throne_flag then draws the preview again.
 */
#include "game/screens/throne/SetFlagLayer.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/throne/ThroneLT.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/SingleTableCon.h"
#include "game/ui/widgets/SubTitle.h"

namespace
{
class FlagCell : public LayoutNode
{
public:
    struct Flag {
        int id;
        bool isSelected;
        // Runs on a tap on the cell; SetFlagLayer passes a call of its select here.
        std::function<void()> btnlisten;
    };

    FlagCell() { UseCSBFile("throne_flag_cell.csb"); }
    void setData(const Flag &flag)
    {
        img_flag->setPicture(DescriptionLT::GetIcon(flag.id));
        img_selected->setVisible(flag.isSelected);
        panel_flag->onTap(flag.btnlisten);
    }

private:
    Part<Panel> panel_flag{this, "panel_flag"};
    Part<Sprite> img_flag{this, "img_flag"};
    Part<Node> img_selected{this, "img_selected"};
};
}

void SetFlagLayer::loadView()
{
    setTitle(i18n("Exterior_title"));
    load("set_flag.csb");
    part<SubTitleBase>("head_flags").setData(i18n("country_flag"));
    // The choice starts at the first flag of the table, so flags() must not be empty.
    selected = ThroneLT::flags().front();
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    btn_use->onTap([this] {
        WaitingView::startWaiting(&*btn_use);
        throneWarMgr().ReqSetThroneFlag(selected);
    });
    gViewEvent().on(this, event_set_throne_flag, [this] { showPreview(); });
    showPreview();
}

TableViewController::Rows SetFlagLayer::GetAllResourceCell()
{
    std::vector<TableRow> cells;
    for (const int flag : ThroneLT::flags())
        cells.push_back(
            tableRow<FlagCell>(FlagCell::Flag{flag, flag == selected, [this, flag] { select(flag); }}));
    // Three cells of 160 take 480 of the 590 width.
    return gridRows(std::move(cells),
                    {.numofLines = 3, .cellHeight = 140, .cellWidth = 160, .sinTableWidth = 590});
}

void SetFlagLayer::select(int flag)
{
    // This is set before the redraw, because GetAllResourceCell compares each flag with it.
    selected = flag;
    list->refreshWithLine();
    showPreview();
}

void SetFlagLayer::showPreview()
{
    // The flag already in force can be looked at but not used again, so its button is off.
    const bool flies = selected == throneWarMgr().getThroneFlagID();
    img_preview->setPicture(DescriptionLT::GetIcon(selected));
    lab_name->setText(DescriptionLT::GetName(selected));
    btn_use->setText(i18n(flies ? "exterior_using" : "items_lab_buy_and_use"));
    btn_use->setEnabled(!flies);
}
