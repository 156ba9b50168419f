/*
 * Asks how many wounded of one kind to dismiss, passes the number to barracksMgr and closes. The
 * amount opens at all the wounded, so the player lowers it to keep some. refresh runs once at the
 * end of the constructor and again at each change.
 */
#include "game/screens/troops/TroopDismissWindow.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/troops/TroopLT.h"

TroopDismissWindow::TroopDismissWindow(std::int64_t troopID, std::int64_t wounded)
    : WindowBase(
          {.title = i18n("troop_btn_dismiss"), .wType = WindowType::Custom, .Cheight = 370, .paper = true})
{
    load("yi_yuan_jie_gu.csb");
    icon->setTroop(troopID);
    lab_name->setText(DescriptionLT::GetName(troopID));
    lab_own->setText(labelled(i18n("troop_lab_own"), wounded));
    lab_type->setText(
        i18n("troop_lab_type", {{"_type", DescriptionLT::GetName(int(TroopLT::GetTroopCate(troopID)))}}));
    amount.set(wounded, wounded);
    amount.onChange([this] { refresh(); });
    // The kind is captured because the window doesn't store it, while the count is read only at
    // the tap.
    btn_dismiss->onTap([this, troopID] {
        barracksMgr().DismissCureTroop(troopID, amount.count());
        closeWindow();
    });
    refresh();
}

void TroopDismissWindow::refresh()
{
    lab_count->setText(convertThousandToK(double(amount.count())));
    // At zero there is nothing to send, so the button is off.
    btn_dismiss->setEnabled(amount.count() > 0);
}
