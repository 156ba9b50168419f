/*
 * Wires a guardian camp's popup to its tile: the constructor sets up the layout, the buttons and
 * the listener once, and show repaints the period, the clock and the buttons at each news of the
 * tile. Scouting opens a cost window, and a later event brings the armies for the troop table.
 * Rallying and attacking are left to the base class.
 */
#include "game/screens/throne/StarFieldTempleNPCLayer.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/throne/ThroneArmies.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/throne/DetectThroneCostWindow.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/messages.h"

namespace
{
void explainPeriods()
{
    const ThroneNpc &camp = *WorldMapLT::getThroneNPCData(EastGuardian);
    make<WindowWithALabel>(
        i18n("starField_infoNPCDes", {{"A", camp.AtttackInterval}, {"B", camp.RefreshInterval}}),
        WindowFrame{.title = i18n("starField_infoNPCTitle"), .wType = WindowType::Custom, .Cheight = 400})
        ->open(Layer::UpperWindows);
}
}

StarFieldTempleNPCLayer::StarFieldTempleNPCLayer(BlockPtr place) : ThronePopup(std::move(place), 500)
{
    loadTile("throne_camp.csb");
    showPicture(DescriptionLT::GetIcon(tile->blockID));
    bar_time->setClock(true);
    btn_info->onTap(explainPeriods);
    btn_detect->onTap(
        [this] { make<DetectThroneCostWindow>(tile->cate, tile->blockID)->open(Layer::UpperWindows); });
    btn_assembly->onTap([this] {
        // rally doesn't ask for an alliance itself, as attack does, so the question is put here.
        if (hasAlliance())
            rally();
    });
    btn_attack->onTap([this] { attack(); });
    // The event isn't tied to this popup, so the throne's id and the NPC type must both match
    // before a garrison is shown.
    gViewEvent().on(this, event_throne_invest_success, [this](const ThroneArmies &armies) {
        if (armies.throneID == tile->blockID && armies.mType == throneOccupyState::NPC)
            showTroopDetails(armies.troopListData.front());
    });
    show();
}

void StarFieldTempleNPCLayer::show()
{
    // Status 0 means that the guardians are in their camp.
    const bool manned = record().status == 0;
    lab_period->setText(i18n(manned ? "starField_countDown" : "starField_countDown1"));
    bar_time->setTimeInfo(record().warTimeInfo);
    // Comes after setTimeInfo, so that the 0 has the last word when no time is set.
    if (!record().warTimeInfo)
        bar_time->setLBText("0");
    for (Button *button : {&*btn_detect, &*btn_assembly, &*btn_attack})
        button->setEnabled(manned);
}
