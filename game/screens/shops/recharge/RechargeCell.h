/*
 * Declares the window for one timed offer, which remembers the offer by its id, the sorted ids for
 * the arrows, and the activity whose figures are on the stage.
 */
#pragma once
#include "engine/tree/Sprite.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/PageSymbol.h"
#include "game/ui/widgets/TableViewController.h"
#include <optional>
#include <vector>

struct RechargeData;

// One timed offer with all that it brings. Arrows lead to the others.
class RechargeCell : public WindowBase
{
public:
    explicit RechargeCell(int offer);

private:
    void readOffers();
    void browse(int step);
    void fill();
    void makeRoom();
    void showPrice(const RechargeData &);
    void showFigures(int activityID);
    TableViewController::Rows GetAllResourceCell() const;
    void buy();
    void onCleanup() override;

    // An id, not a place in offers: the list can be read and sorted anew while the window goes on
    // showing the same offer.
    int shown;
    std::vector<int> offers;
    // Empty until the first figures are drawn, so that no activity number has to stand for none.
    std::optional<int> shownActivity;
    Part<TableViewController> list{this, "list"};
    Part<PageSymbol> dots{this, "dots"};
    Part<Node> stage_area{this, "stage_area"}, img_percent{this, "img_percent"},
        panel_former{this, "panel_former"}, line_former{this, "line_former"}, img_shine{this, "img_shine"},
        panel_stage{this, "panel_stage"}, panel_gold{this, "panel_gold"};
    Part<Label> lab_gold{this, "lab_gold"}, lab_percent{this, "lab_percent"}, lab_time{this, "lab_time"},
        lab_former{this, "lab_former"};
    Part<Button> btn_buy{this, "btn_buy"}, btn_back{this, "btn_back"}, btn_next{this, "btn_next"};
};
