/*
 * Builds the detail windows for a troop and for a trap. TroopWindow loads the layout, sets up the
 * dismissal of idle troops and puts the attributes into the list; the derived constructors then
 * fill their own labels and add their own sections. addHeroes belongs at the end of these, since
 * it appends the hero section and scrolls the list back to the top. The free functions at the
 * start are shared helpers for texts and tables.
 */
#include "game/screens/troops/TroopInfoLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/troops/TroopInfoHeroLayer.h"
#include "game/ui/widgets/InfoTable.h"
#include <algorithm>

namespace
{
std::string nameOf(TroopType type)
{
    return DescriptionLT::GetName(int(type));
}

// What a kind is good and bad at, as ready texts; both stay empty if there is nothing to say.
struct Traits {
    std::string strong, weak;
};

// Nothing is known yet of the kinds that are still to come.
Traits traitsOf(std::int64_t troop)
{
    // Checked before the type, so a kind that isn't open yet gets empty texts even if its type has
    // traits.
    if (std::ranges::count(TroopLT::GetNotOpenTroopID(), troop))
        return {};
    switch (TroopLT::GetTroopCate(troop)) {
    case TroopType::Infantry:
        return {i18n("high_HP"), i18n("low_ATK")};
    case TroopType::Ranged:
        return {nameOf(TroopType::Cavalry), i18n("short_distance")};
    case TroopType::Cavalry:
        return {i18n("high_ATK"), nameOf(TroopType::Ranged)};
    case TroopType::Siege:
        return {i18n("high_trap"), i18n("short_distance")};
    case TroopType::Trap:
        break;
    }
    return {};
}

void addTable(ListView &list, const std::vector<std::string> &head, const std::vector<InfoRow> &rows)
{
    const double wide = list.width();
    // The columns are fractions of the list's width: at 500 the first gets 90 and 180. Head and
    // rows are separate items of the list and must share these columns to line up.
    const std::vector<TableColumn> columns{
        {0.18 * wide, 0.36 * wide}, {0.47 * wide, 0.24 * wide}, {0.79 * wide, 0.42 * wide}};
    list.addItem(make<MoreInfoTab>(wide, head, columns));
    list.addItem(make<NewForm>(rows, NewForm::Look{.viewWidth = wide}, columns));
}

// The values of a kind at its level, and its special properties.
void addAttributes(ListView &list, std::int64_t troop)
{
    const int level = barracksMgr().getTroopLv(troop);
    const bool isTrap = TroopLT::GetTroopCate(troop) == TroopType::Trap;
    // Traps have a table of their own that takes no level.
    const auto values = isTrap ? TroopLT::getCityTroopInfodes(troop) : TroopLT::GetTroopInfoDes(troop, level);
    const Ref<Node> block = layouts().make("arm_info.csb", list.size());
    for (std::size_t i = 0; i < values.size(); ++i) {
        // Only the first value of an attacking trap is wrapped in the attack power text; all
        // others are shown plainly.
        const bool isShot = i == 0 && isTrap && TroopLT::getCityTroopType(troop) == TroopLT::TrapType::Attack;
        // The labels in the layout count from 1, so values[0] goes to lab_des_1. The layout needs
        // a label for each value returned.
        block->part<Label>("lab_des_" + std::to_string(i + 1))
            .setText(labelled(values[i].des, isShot ? i18n("Attack_power_des", {{"num", values[i].val}})
                                                    : TextValue(values[i].val).text()));
    }
    list.addItem(block);

    std::vector<InfoRow> skills;
    for (const SpecialProperty &skill : TroopLT::GetTroopExProperty(troop, level))
        skills.push_back(
            {DescriptionLT::GetName(skill.id), convertPercent(skill.bonus), DescriptionLT::GetDes(skill.id)});
    // A kind without special properties gets no table, not even its head.
    if (!skills.empty())
        addTable(list, {i18n("hero_skill_title"), i18n("hero_altar"), i18n("troop_btn_stats")}, skills);
}
}

TroopWindow::TroopWindow(std::int64_t troopID, const std::string &title, std::string_view layout)
    : WindowBase(
          {.title = title, .wType = WindowType::Custom, .Cheight = display().height - 300, .paper = true}),
      troop(troopID)
{
    load(layout);
    const std::int64_t idle = barracksMgr().GetIdleTroopCount(troop);
    icon->setTroop(troop);
    lab_own->setText(labelled(i18n("troop_lab_own"), idle));
    // Starts at 0 with the idle troops as the limit, so the dismiss button is off until the player
    // raises the amount.
    dismissal.set(0, idle);
    dismissal.onChange([this] { showDismissal(); });
    btn_dismiss->onTap([this] {
        barracksMgr().DismissTroop(troop, dismissal.count());
        closeWindow();
    });
    // Called once by hand so that the label and the button match the starting amount.
    showDismissal();
    addAttributes(*list, troop);
}

void TroopWindow::showDismissal()
{
    lab_dismiss_count->setText(convertkDecimalStyle(dismissal.count()));
    btn_dismiss->setEnabled(dismissal.count() > 0);
}

void TroopWindow::addHeroes()
{
    const TroopType type = TroopLT::GetTroopCate(troop);
    // TroopInfoHeroLayer reads its first hero without a check, so it is made only if there is one.
    // Its callback arranges the list again when turning to another hero changes its height.
    if (!TroopInfoHeroLayer::heroesFor(type).empty())
        list->addItem(make<TroopInfoHeroLayer>(type, list->width(), [this] { list->arrange(); }));
    list->jumpToTop();
}

TroopInfoLayer::TroopInfoLayer(std::int64_t troopID)
    : TroopWindow(troopID, i18n("troop_title_info"), "tan_tan_kuang_ren_wu.csb")
{
    // The base constructor loaded the layout before the parts of this class existed, so they are
    // bound here, before the labels are filled.
    bind(*this);
    const int level = barracksMgr().getTroopLv(troop);
    const Traits traits = traitsOf(troop);
    lab_name->setText(DescriptionLT::GetName(troop) + " LV." + std::to_string(level));
    // For a kind that isn't open yet, the trait put into this text is empty.
    lab_strong->setText(i18n("troop_lab_strongvs", {{"_type", traits.strong}}));
    lab_weak->setText(i18n("troop_lab_weakvs", {{"_type", traits.weak}}));
    lab_type->setText(i18n("troop_lab_type", {{"_type", nameOf(TroopLT::GetTroopCate(troop))}}));
    lab_upkeep->setText(i18n("troop_lab_upkeep", {{"value", TroopLT::GetUpKeep(troop)}}));
    lab_power->setText(i18n("troop_lab_power", {{"value", TroopLT::GetPower(troop, level)}}));
    lab_load->setText(i18n("troop_lab_load", {{"value", TroopLT::GetLoad(troop)}}));
    addHeroes();
}

TroopCityInfoLayer::TroopCityInfoLayer(std::int64_t trapID)
    : TroopWindow(trapID, i18n("cityTroop_title"), "chengfang_shuxing.csb")
{
    bind(*this);
    const bool attacks = TroopLT::getCityTroopType(troop) == TroopLT::TrapType::Attack;
    // The quality is part of the text key: 2 looks up "level_2".
    lab_name->setText(labelled(i18n("level_" + std::to_string(TroopLT::getCityTroopQuality(troop))),
                               DescriptionLT::GetName(troop)));
    lab_des->setText(i18n(attacks ? "Attack_type_des" : "Defense_type_des"));
    lab_type->setText(i18n("troop_lab_type", {{"_type", i18n(attacks ? "Attack_type" : "Defense_type")}}));
    // Goes before addHeroes so that the table stands above the heroes in the list.
    addAttackAndDefence();
    addHeroes();
}

void TroopCityInfoLayer::addAttackAndDefence()
{
    const Ref<Node> headline = layouts().make("trap_advantages.csb", list->size());
    headline->part<Button>("btn_advantages").onTap([] {
        say(i18n("Attack_Defence"), i18n("cityTroop_des"));
    });
    list->addItem(headline);
    std::vector<InfoRow> rows;
    for (const auto &[type, plus, minus] : TroopLT::getCityTroopAttackAndDefense(troop))
        if (type != TroopType::Trap)
            rows.push_back({nameOf(type), convertPercent(minus), convertPercent(plus)});
    addTable(*list, {i18n("object"), i18n("Defense_minus"), i18n("Attack_plus")}, rows);
}
