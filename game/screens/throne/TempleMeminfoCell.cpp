/*
 * Fills one row of the dynasty with a title, its holder and what the king can do about it. setData
 * picks the deed from the row's kind and from whether a player is already chosen, offer puts it on
 * the button, and showWayTo then decides whether that button or the way to the holder's city is
 * seen. The row remembers nothing but its widgets, so the page must fill it again when a holder or
 * his city changes.
 */
#include "game/screens/throne/TempleMeminfoCell.h"
#include "engine/tree/Stage.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/marches/search/GotoPositionLayer.h"
#include "game/screens/throne/SetFlagLayer.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/numberColors.h"
#include "game/ui/screenJumps.h"

namespace
{
// The jump closes this page and the throne's popup.
void askForPlace(const char *title, const char *what)
{
    make<GotoPositionLayer>()->open(Layer::UpperWindows);
    screens().showToast(i18n(title), i18n(what));
}

void lookForSomebody()
{
    // The pop takes this row's page away, so the next step hangs on the scene and captures nothing
    // of the row.
    gNavigationController()->popToRootViewController();
    // Once the throne's popup is back, so that the back key closes this window first.
    stage().scene()->after(0.1, [] { askForPlace("goto_award", "award_how"); });
}

}

TempleMeminfoCell::TempleMeminfoCell()
{
    UseCSBFile("shouxun_cell.csb");
}

void TempleMeminfoCell::setData(const Row &row)
{
    const int title = row.data.TitleID, item = row.data.BuffItemID;
    // 0 means that the title is free.
    const std::int64_t holder = throneWarMgr().getPlayerIdByTitle(title);
    btn_action->setTakes(title);
    img_frame->setPicture(ThroneWarMgr::isHigh(title) ? "icon_material_green.png"
                                                      : "icon_material_purple.png");
    img_icon->setPicture(DescriptionLT::GetIcon(item));
    lab_name->setText(labelled(DescriptionLT::GetName(item), holder ? otherMgr().nameOf(holder) : nobody()));
    lab_name->setColor(holder ? goodColor() : missingColor());

    // The king's two rows are settled by their kind first, so a chosen player counts just for a
    // Title row.
    if (row.stype == Kind::Levy)
        offer("goto_levy", i18n("Tax_number", {{"num", throneWarMgr().getThroneTaxCount()}}),
              [] { askForPlace("goto_levy", "levy_how"); });
    else if (row.stype == Kind::Flag)
        offer("goto_set_flag", i18n("set_own_tag"), [] { openOver<SetFlagLayer>(); });
    else if (const std::int64_t other = row.otherPlayerID)
        offer("btn_award", DescriptionLT::GetDes(item), [this, other, title] {
            // The answer isn't awaited here: the page fills its rows again when the titles are
            // refreshed.
            WaitingView::startWaiting(&*btn_action);
            throneWarMgr().ReqConferThroneWarTitle(other, title);
        });
    else
        offer("goto_award", DescriptionLT::GetDes(item), lookForSomebody);
    // Comes last, as it settles which button is seen. Levy and Flag rows pass 0, so the king keeps
    // his buttons there although his title has a holder.
    showWayTo(row.stype == Kind::Title ? holder : 0);
}

void TempleMeminfoCell::offer(const char *button, const std::string &description,
                              std::function<void()> action)
{
    lab_desc->setText(description);
    btn_action->setText(i18n(button), "button_small");
    // Others can read the button but not press it.
    btn_action->setEnabled(throneWarMgr().isKing());
    btn_action->onTap(std::move(action));
}

// In place of the button; it leads nowhere until the server has told where he lives.
void TempleMeminfoCell::showWayTo(std::int64_t holder)
{
    btn_action->setVisible(!holder);
    btn_goto->setVisible(holder);
    const OtherCity *city = holder ? otherMgr().getCityPoint(holder) : nullptr;
    btn_goto->setEnabled(city);
    // The handler gets its own copy of the place, so it doesn't depend on the city's record later.
    if (city)
        btn_goto->onTap([place = MapPoint(city->x, city->y)] { jumpToTile(place); });
}
