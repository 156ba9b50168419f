/*
 * A row for one kind of wounded. setData copies the row's data and takes the starting amount from
 * the page's CureList; after that, a change of the amount renews the row's texts and goes back to
 * the page through choose.
 */
#include "game/screens/troops/SelectHealCountLayer.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/troops/HospitalLogic.h"
#include "game/screens/troops/TroopDismissWindow.h"

SelectHealCountLayer::SelectHealCountLayer()
{
    UseCSBFile("bingzhongshengchan.csb");
    amount.onChange([this] {
        refresh();
        shown.choose(amount.count());
    });
    btn_dismiss->onTap([this] { make<TroopDismissWindow>(shown.troopID, shown.troopCount)->open(); });
}

void SelectHealCountLayer::setData(const Data &data)
{
    shown = data;
    const auto chosen = data.CureList->find(data.troopID);
    // A kind missing from CureList starts at 0, and the amount can't be set above the wounded of
    // this kind.
    amount.set(chosen == data.CureList->end() ? 0 : chosen->second, data.troopCount);
    icon->setTroop(data.troopID);
    lab_name->setText(DescriptionLT::GetName(data.troopID));
    refresh();
}

void SelectHealCountLayer::refresh()
{
    lab_count->setText(outOf(amount.count(), amount.most()));
    // The quote covers this kind alone, so the row's time isn't that of the whole choice.
    const auto quote = HospitalLogic::GetTroopCureInfo({{shown.troopID, amount.count()}});
    lab_time->setText(getTimeStringBySeconds(quote.RecruitTime));
}
