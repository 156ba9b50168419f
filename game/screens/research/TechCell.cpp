/*
 * Shows one technology or skill of a tree: name, level, lock and progress. resetData() takes over
 * a node's state, and a timer of one second moves the bar on between two such calls.
 */
#include "game/screens/research/TechCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/phrases.h"

TechCell::TechCell(std::function<void()> tapped)
{
    UseCSBFile("tech_cell.csb");
    btn_tech->onTap(std::move(tapped));
    every(1, [this] { refreshProgress(); });
}

void TechCell::resetData(const TechNode &node)
{
    research = node.research;
    lab_name->setText(DescriptionLT::GetName(node.id));
    lab_tech_progress->setText(outOf(node.lv, node.MaxLv));
    img_tech_lock->setVisible(!node.UnLock);
    img_tech_bk->setPicture(DescriptionLT::GetIcon(node.id));
    img_tech_bk->setGrey(!node.UnLock);
    ani_research->setVisible(bool(research));
    refreshProgress();
}

void TechCell::refreshProgress()
{
    // The time is shared with the node, so its progress can be read again without new data. A
    // fraction of 0.25 becomes 25 percent, and without research the bar is empty.
    progress->setPercent(research ? research->progress() * 100 : 0);
}
