/*
 * Draws one army as a row, in a list or under its hero. The constructors of both kinds load their
 * layout through loadRow, which also makes the time bar and the common taps. Their setData then
 * calls show, which stores the march in row and fills the common parts, and adds title and buttons
 * from row. Taps read row when they happen, so a row that is used again acts on the army it shows
 * now.
 */
#include "game/screens/marches/armies/ArmyListCell.h"
#include "engine/base/find.h"
#include "engine/layout/Layouts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/marches/armies/armyActions.h"
#include "game/screens/marches/marchTexts.h"
#include "game/ui/placing.h"
#include "game/ui/widgets/Countdown.h"

namespace
{
bool isRally(const MarchRecord &march)
{
    return march.cate == BattleQueue_AllianceBattle;
}

bool isStationed(const MarchRecord &march)
{
    return march.cate == BattleQueue_BeStationed;
}

// These have no journey to shorten, so the list offers them no speed-up, and the place under the
// hero is labelled as their own position.
bool stays(const MarchRecord &march)
{
    return isStationed(march) || march.cate == BattleQueue_GatherResource;
}

// A kind that is not in the table is titled as an occupation.
const char *titleKey(BattleQueue_Cate kind)
{
    static const std::map<BattleQueue_Cate, const char *> titles = {
        {BattleQueue_Help, "btn_title_save"},
        {BattleQueue_AllianceHelp, "lab_alliance_battle_help"},
        {BattleQueue_Business, "lab_resource_help"},
        {BattleQueue_BeStationed, "lab_bestationed"},
        {BattleQueue_AllianceBattle, "lab_alliance_battle"},
        {BattleQueue_GatherResource, "mail_gather"}};
    const auto *title = findIn(titles, kind);
    return title ? *title : "btn_title_occupied";
}
}

void ArmyCell::loadRow(std::string_view layout)
{
    UseCSBFile(layout);
    // Made here and not in show, so a row that is filled many times keeps one bar. Calling show
    // before loadRow would find none.
    bar = make<TimeLoadingBarBase>(nullptr, LoadingBarBase::conTypeNew, panel_bar->size());
    panel_bar->addChild(bar);
    btnGoTo->onTap([this] {
        // The copy keeps march and callback alive through the jump, even if row is overwritten
        // meanwhile.
        const ArmyRow army = row; // its list may be filled anew
        gotoArmy(army.data);
        if (army.callback)
            army.callback();
    });
    btnBackCity->onTap([this] { recallMarch(row.data); });
}

void ArmyCell::show(const ArmyRow &army)
{
    // Comes first: icon, extra and the subclasses read the march from row.
    row = army;
    const MarchRecord &march = row.data;
    btnBackCity->setTakes(march.armyInfo.armyID);
    showTaken(*btnBackCity, takenByRecall(march));
    showFitted(*img_icon, icon());
    // Turned round when just one of two things holds: the army goes home, or the layout runs from
    // right to left. Going home in a right-to-left layout, both hold and the picture stays.
    // Standing armies and rallies are never flipped.
    img_icon->setFlipped(march.isReturning() != layouts().isRightToLeft() && march.isMarching() &&
                         !isRally(march));
    const bool healthyOnly = march.isReturning() || isStationed(march);
    const std::int64_t troops = healthyOnly ? march.peopleNoCount() : march.peopleCount();
    lab_count->setText(i18n("lab_army_count", {{"count", troops}}));
    lab_count->setVisible(!isRally(march) && march.peopleCount() > 0);
    // A stationed army has no end to count down to, so the bar lets go of the time of the march
    // shown before.
    bar->setTimeInfo(isStationed(march) ? nullptr : march.timeInfo);
    bar->setVisible(!isStationed(march));
    // Handed over as a function, so that the gathered amount can be read again as it grows.
    follow(*lab_extra, [this] { return extra(); });
}

// Going home outranks the march's kind. A battle or a garrison at a throne building takes the
// building's name; other marches there keep the title of their kind.
std::string marchTitle(const MarchRecord &march)
{
    if (march.isReturning())
        return i18n("lab_back_city");
    const int building = WorldMapLT::throneIdAt(march.target);
    const bool named = building && (march.cate == BattleQueue_Battle || isStationed(march));
    return named ? DescriptionLT::GetName(building) : i18n(titleKey(march.cate));
}

std::string ArmyCell::icon() const
{
    const MarchRecord &march = row.data;
    if (march.cate == BattleQueue_GatherResource)
        return ResourceIcon(march.lastResource.id);
    if (!isStationed(march))
        return isRally(march) ? "icon_alliance_help.png" : "icon_back_HD.png";
    // Falls back to the common picture when the place has no throne building with its own record.
    const int building = WorldMapLT::throneIdAt(march.target);
    return WorldMapLT::getThroneInfoBlockID(building) ? DescriptionLT::GetIcon(building)
                                                      : "icon_stationed.png";
}

std::string ArmyCell::extra() const
{
    const MarchRecord &march = row.data;
    // Gathering data comes first; a rally tells whether its battle has begun, and other marches
    // leave the line empty.
    if (march.gatherData)
        return i18n("resource_carry_value", {{"value", std::int64_t(march.gatherData->gathered())},
                                             {"total", std::int64_t(march.gatherData->maxGather)}});
    if (isRally(march))
        return i18n(march.beginBattle ? "army_attack" : "army_gather");
    return "";
}

// --- In a list

ArmyListCell::ArmyListCell()
{
    loadRow("army_cell.csb");
    btnArmyData->onTap([this] { showArmyData(row.data); });
    btnSpeedUp->onTap([this] { openSpeedUp(row.data); });
}

void ArmyListCell::setData(const ArmyRow &army)
{
    show(army);
    const MarchRecord &march = row.data;
    // The title then already says where: home, or a throne building by its name. Otherwise the
    // place follows in brackets.
    const bool placeIsKnown =
        march.isReturning() || (isStationed(march) && WorldMapLT::throneIdAt(march.target));
    lab_title->setText(marchTitle(row.data) + (placeIsKnown ? "" : " (" + placeText(march.target) + ")"));
    lab_hero->setText(heroLine());
    img_ring->setVisible(march.cate == BattleQueue_GatherResource); // the other pictures have one
    btnBackCity->setVisible(!march.isReturning() && !isRally(march));
    btnSpeedUp->setVisible(!stays(march) && !isRally(march));
    // Has to follow the two lines above, as the gaps depend on which buttons are visible.
    closeGaps(*btnSpeedUp->parent());
}

std::string ArmyListCell::heroLine() const
{
    const ArmyData *army = armyMgr().GetArmyData(row.data.armyInfo.armyID);
    // An army that armyMgr doesn't know counts as one without a hero, so army is only used below
    // when it is there. Without a hero the line tells resources from troops.
    const std::int64_t kind = army ? army->GetHeroID().ObjectID : 0;
    if (kind > 0)
        return ofLevel(levelText(army->GetHeroLv()), DescriptionLT::GetName(kind) + " " + characterOf(kind));
    const bool carries = row.data.cate == BattleQueue_Business || row.data.cate == BattleQueue_GatherResource;
    return carries ? i18n("mail_help_resource") : i18n("mail_helparmy");
}

// --- Under its hero

herostateArmyInfocell::herostateArmyInfocell()
{
    loadRow("army_cell_1.csb");
}

void herostateArmyInfocell::setData(const ArmyRow &army)
{
    show(army);
    const MarchRecord &march = row.data;
    // The order matters: a rally is asked about first and names its target, whether or not it is
    // also standing somewhere.
    const std::string relation = isRally(march)                        ? i18n("lab_march_Target")
                                 : march.isReturning() || stays(march) ? i18n("own_position")
                                                                       : i18n("lab_march_Goto");
    lab_title->setText(marchTitle(row.data));
    lab_pos->setText(labelled(relation, placeText(march.target)));
    btnBackCity->setVisible(!isRally(march));
    // Stays in sight but dead on the way home, where the list's row hides it.
    btnBackCity->setEnabled(!march.isReturning());
}
