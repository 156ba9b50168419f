/*
 * Sets the bonuses of two armies side by side: a head for each army, then a table with both values
 * and their difference. loadView() fills the heads and hands the table a function that builds the
 * rows, in two sections of a title and a cell for each bonus.
 */
#include "game/screens/reports/MailCombatContrast.h"
#include "game/core/constants/colors.h"
#include "game/core/text/I18n.h"
#include "game/model/reports/bonusComparison.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/screens/reports/ReportSidePanel.h"
#include "game/ui/placing.h"

namespace
{
class MailCombatTitle : public LayoutNode
{
public:
    MailCombatTitle() { UseCSBFile("mail_combat_title.csb"); }
    void setData(const std::string &title) { lab_center->setText(title); }

private:
    Part<Label> lab_center{this, "lab_center"};
};

class MailCombatcell : public LayoutNode
{
public:
    MailCombatcell() { UseCSBFile("mail_combat_cell.csb"); }

    void setData(const ComparedBonus &bonus)
    {
        const double difference = bonus.difference() + 0.0; // never "-0"
        lab_name->setText(bonus.name);
        lab_own->setText(fillText("%.2f", {bonus.own}));
        lab_enemy->setText(fillText("%.2f", {bonus.enemy}));
        // Up to 14 significant digits hide rounding noise and drop trailing zeros: 0.3 - 0.1 is
        // stored as 0.19999999999999998 but reads 0.2.
        lab_difference->setText(fillText("%.14g", {difference}));
        // A difference of 0 counts as good and is green.
        lab_difference->setColor(difference < 0 ? COLOR_NEW_LABEL_NOT_DO_COLOR : COLOR_NEW_LABEL_GREEN_COLOR);
    }

private:
    Part<Label> lab_name{this, "lab_name"}, lab_own{this, "lab_own"}, lab_enemy{this, "lab_enemy"},
        lab_difference{this, "lab_difference"};
};
}

void MailCombatContrast::loadView()
{
    setTitle(i18n("mail_More_Info"));
    load("mail_combat.csb");
    showArmy(own, "btn_select_1", "lab_tittle_hero");
    showArmy(enemy, "btn_select", "lab_tittle_lv");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
}

void MailCombatContrast::showArmy(const ReportArmy &army, const char *portrait, const char *name)
{
    // An army without a name is shown by its id.
    part<Label>(name).setText(army.name.empty() ? std::to_string(army.id) : army.name);
    Node &holder = part(portrait);
    // Without a hero the layout's own portrait stays in the holder and shows the fighter instead.
    if (!army.heroID.ObjectID)
        return showFighter(holder.part<PlayerPortrait>("portrait"), army.id);
    // The hero's icon takes the place of everything in the holder, that portrait included.
    holder.removeAllChildren();
    auto hero = make<HeroIconCell>();
    hero->setData({army.heroID.ObjectID, army.lv, army.startLv});
    fitInto(holder, hero);
}

TableViewController::Rows MailCombatContrast::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    const auto section = [&rows](const char *title, const std::vector<ComparedBonus> &bonuses) {
        // The title is added before the bonuses are looked at, so a section without any still
        // shows its heading.
        rows.push_back(tableRow<MailCombatTitle>(i18n(title), {.cellHeight = 50}));
        for (const ComparedBonus &bonus : bonuses)
            rows.push_back(tableRow<MailCombatcell>(bonus, {.cellHeight = 70}));
    };
    section("hero_property", getMoreInfo(own, enemy));
    section("text_moreinfo_gain_name", getMoreBuffInfo(own, enemy));
    return rows;
}
