#include "game/screens/heroes/posts/ShowheroState.h"

#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/reports/reportLines.h"
#include "game/screens/heroes/paperTable.h"
#include "game/screens/heroes/posts/heroMarch.h"
#include "game/screens/marches/armies/ArmyListCell.h"

ShowheroState::ShowheroState(ObjectId hero, const MarchRecord &march)
    : WindowBase(
          {.title = DescriptionLT::GetName(hero.ObjectID), .wType = WindowType::Custom, .Cheight = 540}),
      hero(hero),
      state(make<herostateArmyInfocell>())
{
    load("hero_march.csb").find("panel_state")->addChild(state);
    initData(march);
    showTroops(march.armyInfo.armyID);
}

ShowheroState::~ShowheroState() = default;

void ShowheroState::initData(const MarchRecord &march)
{
    state->setData({march, [this] { closeWindow(); }});
}

void ShowheroState::showTroops(std::int64_t armyID)
{
    std::vector<InfoRow> rows;
    if (const ArmyData *army = armyMgr().GetArmyData(armyID))
        for (const Troop &troop : army->GetTroopList())
            if (troop.count || troop.cureCount)
                rows.push_back({troopNameWithLevel(troop.troopID, troop.lv), troop.count, troop.cureCount});
    fillPaper(*find("panel_troops"),
              {.tbHead = {i18n("title_tropp_name"), i18n("title_troop_count"), i18n("lab_disabled_soldier")},
               .tbData = rows},
              {2, 1, 1});
}

void ShowheroState::follow()
{
    if (const auto march = marchOf(hero))
        initData(march->data);
    else
        closeWindow();
}
