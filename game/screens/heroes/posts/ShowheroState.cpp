/*
 * Shows a hero's march in a window and keeps it current. The constructor fills the march cell and
 * the troop table; follow looks the march up again by the hero and refills the cell alone, so the
 * troops stay as they were on opening.
 */
#include "game/screens/heroes/posts/ShowheroState.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/screens/heroes/paperTable.h"
#include "game/screens/heroes/posts/heroMarch.h"
#include "game/screens/marches/armies/ArmyListCell.h"
#include "game/screens/marches/armies/armyActions.h"

ShowheroState::ShowheroState(ObjectId hero, const MarchRecord &march)
    : WindowBase(
          {.title = DescriptionLT::GetName(hero.ObjectID), .wType = WindowType::Custom, .Cheight = 540}),
      hero(hero),
      state(make<herostateArmyInfocell>())
{
    load("hero_march.csb").part("panel_state").addChild(state);
    initData(march);
    if (const ArmyData *army = armyMgr().GetArmyData(march.armyInfo.armyID))
        fillPaper(part("panel_troops"), troopTable(*army), {2, 1, 1});
}

// Defined here, where herostateArmyInfocell is a complete type; the header only forward-declares
// it.
ShowheroState::~ShowheroState() = default;

void ShowheroState::initData(const MarchRecord &march)
{
    state->setData({march, [this] { closeWindow(); }});
}

void ShowheroState::follow()
{
    if (const auto march = marchOf(hero))
        initData(march->data);
    else
        closeWindow();
}
