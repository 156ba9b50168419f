#include "game/screens/player/GainViewController.h"
#include "game/core/constants/bonusRows.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include <span>

namespace
{

std::vector<TableRow> gainRows(std::span<const BonusRow> bonuses)
{
    std::vector<BonusRow> sorted(bonuses.begin(), bonuses.end());
    std::ranges::stable_sort(sorted, {}, &BonusRow::index);
    std::vector<TableRow> rows;
    for (const BonusRow &bonus : sorted) {
        if (bonus.index == HiddenRow)
            continue;
        double total = buffMgr().GetAdditionPercentage(bonus.value);
        for (const int more : bonus.addList)
            total += more ? buffMgr().GetAdditionPercentage(more) : 0;
        rows.push_back(
            tableRow<GainViewCell>(GainRow{DescriptionLT::GetName(bonus.value), convertPercent(total)}));
    }
    return rows;
}

}

GainViewController::GainViewController()
{
    setTitle(i18n("alliance_statistic_property"));
}

void GainViewController::viewDidLoad()
{
    load("gain_page.csb");
    lab_economy->setText(i18n("text_moreinfo_economy_gain_subtitle"));
    lab_army->setText(i18n("text_moreinfo_army_gain_subtitle"));
    list_economy->setDelegateClass([] { return gainRows(EconomyAdditionID); });
    list_economy->loadView(list_economy->size());
    list_army->setDelegateClass([] { return gainRows(ArmyAdditionID); });
    list_army->loadView(list_army->size());
}
