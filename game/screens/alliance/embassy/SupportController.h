#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/MapPoint.h"
#include "game/core/ObjectCount.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableViewController.h"

// Where the player chooses the troops that march to an ally's embassy. They take no hero and no load.
class SupportController : public AlliancePage
{
public:
    // Smaller cities can't be reinforced.
    static constexpr int LeastCityLevel = 5;

    // The way in: opens the page, or says that the city is too far.
    static void Show(const OtherCity &targetCity);
    explicit SupportController(OtherCity targetCity) : targetCity(std::move(targetCity)) {}

private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell();
    void refreshView();

    MapPoint targetPoint() const { return {targetCity.x, targetCity.y}; }
    std::int64_t limit() const;
    double moveTime() const;
    void choose(std::int64_t kind, std::int64_t count);

    void sliderCallback(std::int64_t kind, std::int64_t count);
    void btnAllQueueCallback();
    void btnMarchCallback();
    void ArmyCountChange();
    void sendSuccessBack();

    OtherCity targetCity;
    ObjectCounts idleTroops, selectedTroopList;
    bool isChosen = false; // by the player; else the page goes on offering what is at home
    Part<Node> panel_choice{this, "panel_choice"}, panel_bottom{this, "panel_bottom"};
    Part<Label> lab_troops{this, "lab_troops"}, lab_time{this, "lab_time"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
    Part<Button> btn_all_queue{this, "btn_all_queue"}, btn_march{this, "btn_march"};
};
