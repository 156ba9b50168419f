#include "game/screens/marches/setup/BarracksPicker.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/troops/HospitalLogic.h"
#include "game/rules/troops/BarracksRules.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/ui/screenJumps.h"

BarracksPicker::BarracksPicker(const std::function<void()> &leave)
    : WindowBase({.title = i18n("select_camp"),
                  .wType = WindowType::Custom,
                  .Cheight = 460,
                  .style = WinBaseStyle::THRONE})
{
    Node &layout = load("xuan_ze_bing_ying.csb");
    for (int number = 0; const int kind : BarracksRules::Barracks) {
        Panel &card = layout.part<Panel>("btn_barracks_" + std::to_string(++number));
        showBuilding(card.part("panel_building"), kind, 1);
        card.part<Label>("lab_name").setText(DescriptionLT::GetName(kind));
        card.onTap([this, kind, leave] {
            closeWindow();
            if (leave)
                leave();
            openBuildingLayerByObjID(kind);
        });
    }
}

EmptyListLayer::Contents helpWithoutTroops()
{
    if (const std::int64_t wounded = HospitalLogic::GetHospitalInfo().patients())
        return {i18n("heal_troops_tip", {{"count", convertkDecimalStyle(wounded)}}),
                [] { openBuildingLayerByObjID(Build_Cate::Build_Hospital); },
                DescriptionLT::GetName(Build_Cate::Build_Hospital)};
    return {i18n("no_troop_tip"), [] { make<BarracksPicker>()->open(); }, i18n("to_barrack")};
}
