#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Slider.h"
#include "game/core/MapPoint.h"
#include "game/rules/city/Shipment.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <vector>

// Where the player loads resources for an ally, a slider for each, and sees what the market keeps of them.
class MarketHelpController : public SimpleControllerBase
{
public:
    // Unless his city is too far away, which the player is told.
    static void Show(std::int64_t playerID, MapPoint city);

    MarketHelpController(std::int64_t playerID, MapPoint city) : playerID(playerID), city(city) {}

private:
    void loadView() override;
    void addRow(std::size_t resource);
    void refreshResource();
    void slid(std::size_t resource, int percent);
    void setHelpCount();
    void btnHelpCheck() const;

    struct Row {
        Ref<Slider> slider;
        Ref<Label> own, chosen;
    };
    const std::int64_t playerID;
    const MapPoint city;
    Shipment shipment;
    std::vector<Row> rows;
    Part<Label> lab_tax{this, "lab_tax"}, lab_load{this, "lab_load"}, lab_time{this, "lab_time"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
