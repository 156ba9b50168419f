#include "game/screens/chests/ChestsViewController.h"
#include "engine/layout/Layouts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/chests/DropChest.h"
#include "game/screens/chests/DropOutChestsCell.h"
#include "game/screens/chests/SystemChestCell.h"
#include "game/screens/chests/chestLooks.h"
#include "game/ui/widgets/MoreInformation.h"

void ChestsViewController::loadView()
{
    setTitle(i18n("chests_title"));
    load("chests_page.csb");
    part("place_free").addChild(make<FreeChestsCell>());
    part("place_integral").addChild(make<IntegralChestsCell>());

    const auto grid = layouts().make("chests_slots.csb");
    for (int slot = 1; slot <= DropChest::Slots; ++slot)
        grid->part("place_" + std::to_string(slot)).addChild(make<DropOutChestsCell>(slot));
    grid->part<Button>("btn_more_info").onTap(showChestsHelp);
    slots->content().addChild(grid);
    slots->setContentSize(grid->size());
    slots->jumpToTop();
    slots->onScroll([this] { showArrows(); });
    btn_up->setVisible(false);
    btn_up->onTap([this] { slots->jumpToTop(0.2); });
    btn_down->onTap([this] { slots->jumpToBottom(0.2); });

    img_risk->run(
        forever(sequence(repeat(2, sequence(moveBy(0.2, {0, 20}), moveBy(0.2, {0, -20}))), wait(4))));
    chestsMgr().addModuleEventListener(this, [this](auto &) { addChestEffect(); });
    every(1, [this] { showLoss(); });
    addChestEffect();
    chestsMgr().ReqChestsData();
    newGuideMgr().stepDone(GuidePlace::Treasurer);
}

void ChestsViewController::showArrows()
{
    const bool atBottom = slots->offset().y >= slots->mostOffset().y - 1;
    btn_up->setVisible(slots->offset().y > slots->leastOffset().y + 1);
    btn_down->setVisible(!atBottom);
    if (atBottom)
        setWarning(false);
}

void ChestsViewController::addChestEffect()
{
    setWarning(chestsMgr().chestAtRisk() && ++warnings <= 2);
    showLoss();
}

void ChestsViewController::showLoss()
{
    const auto chest = chestsMgr().chestAtRisk();
    if (!chest)
        return setWarning(false);
    img_risk->setPicture(DescriptionLT::GetIcon(chest->chestID));
    lab_risk->setText(lossText(*chest));
}

// The slots end above it.
void ChestsViewController::setWarning(bool shown)
{
    if (shown == panel_risk->isVisible())
        return;
    panel_risk->setVisible(shown);
    const double room = panel_risk->height() + 12;
    slots->setSize(slots->width(), slots->height() + (shown ? -room : room));
}

void showChestsHelp()
{
    make<MoreInformation>(MoreInformation::Contents{.frame = {.title = i18n("chests_title")},
                                                    .info = MoreInfoLogic::GetChestsMoreInfo()})
        ->open();
}
