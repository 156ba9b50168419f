/*
 * Shows the player's forces as a set of totals and a list with two tabs. loadView() sets both
 * going: showFigures() reads the totals again every second, while the list is rebuilt through
 * GetAllResourceCell() on a change of tab or on an event. Both ask the model afresh each time, so
 * the page keeps no numbers of its own that could grow stale.
 */
#include "game/screens/troops/DrillGroundViewController.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/troops/BarracksLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/troops/HospitalLogic.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/marches/armies/ArmyListController.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/screens/troops/TroopStars.h"
#include "game/screens/troops/troopJumps.h"
#include "game/ui/widgets/rowsOf.h"
#include <algorithm>

namespace
{
std::string anHour(double food)
{
    // The fraction is cut off, so 12.7 is shown as 12.
    return i18n("troop_upkeep_an_hour", {{"num", std::int64_t(food)}});
}

// One kind of the troops at home.
class DrillGroundCell : public LayoutNode
{
public:
    DrillGroundCell() { UseCSBFile("jiaochang_cell.csb"); }

    void setData(const ObjectCount &troops)
    {
        icon->setTroop(troops.id);
        stars->setTroop(troops.id);
        lab_name->setText(DescriptionLT::GetName(troops.id));
        lab_count->setText(labelled(i18n("title_troop_count"), troops.count));
        // The upkeep is for the whole count, not for a single soldier.
        lab_upkeep->setText(
            labelled(i18n("food_cost"), anHour(barracksMgr().GetUpKeepOf(troops.id, troops.count))));
        btn_detail->onTap([troop = troops.id] { openTroopInfo(troop); });
    }

private:
    Part<TroopIcon> icon{this, "icon"};
    Part<TroopStars> stars{this, "stars"};
    Part<Label> lab_name{this, "lab_name"}, lab_count{this, "lab_count"}, lab_upkeep{this, "lab_upkeep"};
    Part<Button> btn_detail{this, "btn_detail"};
};

TableViewController::Rows troopRows()
{
    auto troops = barracksMgr().GetTroopCountInfo();
    // The highest level comes first, and kinds of one level keep the order the model gave them:
    // levels 2, 5, 2 become 5, 2, 2.
    std::ranges::stable_sort(troops, std::greater(), [](auto &kind) { return TroopLT::GetLevel(kind.id); });
    return rowsOf<DrillGroundCell>(troops);
}

}

void DrillGroundViewController::loadView()
{
    setTitle(i18n("drill_ground"));
    playSoundDeffect(Sound::DrillGround);
    load("jiaochang.csb");
    // The callback can ignore the tab's number, because GetAllResourceCell() asks tabs itself.
    tabs->setTitle({i18n("my_army"), i18n("title_army_list")}, [this](int) { list->refreshView(); });
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    gViewEvent().on(this,
                    {event_ArmyCount_Change, event_call_buff_back, event_worldmap_data, event_march_army},
                    [this] { list->refreshWithLine(); });
    every(1, [this] { showFigures(); }); // of troops, heroes, beds and room for traps
    // Fills the totals at once instead of leaving them to the timer's first tick.
    showFigures();
}

void DrillGroundViewController::showFigures()
{
    const HospitalLogic::Info hospital = HospitalLogic::GetHospitalInfo();
    lab_army_total->setText(convertNumberWithUnit(double(barracksMgr().GetIdleTroopTotalCount())));
    lab_march_total->setText(
        std::to_string(cityMgr().city().GetHeroListByPosition(City_Position::Commander).size()));
    lab_food_cost->setText(anHour(barracksMgr().GetTroopUpKeep()));
    lab_injure_num->setText(outOfInK(hospital.patients(), hospital.MarchSize));
    lab_defence_num->setText(
        outOfInK(barracksMgr().GetIdleTroopTotalCount(TRAP_ARMY), BarracksLogic::GetTrapCapacity()));
}

TableViewController::Rows DrillGroundViewController::GetAllResourceCell()
{
    const bool atHome = tabs->selected() == AtHome;
    // The other tab borrows its rows from ArmyListController, so a change to those rows shows here
    // too.
    auto rows = atHome ? troopRows() : ArmyListController::GetAllResourceCell();
    // Set on each rebuild, so the note goes away once there are rows. Its text is chosen below by
    // tab, as both tabs share the one node.
    empty->setVisible(rows.empty());
    if (rows.empty())
        empty->setContents({.text = i18n(atHome ? "no_army_tip" : "army_tip")});
    return rows;
}
