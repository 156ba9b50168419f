/*
 * Declares a window whose work is split by tier. row and button find the parts of a tier by its
 * number, so the layout must name them with 1 to 3, and the same number selects the rules and the
 * offer.
 */
#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/tables/TableCell.h"
#include "game/model/alliance/activities/AllianceTechnologies.h"
#include "game/ui/WindowBase.h"

// Where a member donates to a technology, in one of three sizes.
class AllianceTechUpGrade : public WindowBase
{
public:
    explicit AllianceTechUpGrade(const AllianceTechnology &);

private:
    // Tiers count from 1.
    Node &row(int tier);
    Button &button(int tier);
    // May change while the window is open, as it depends on the current offer, so it is asked for
    // anew rather than stored.
    IdValue priceOf(int tier) const;
    bool atTop() const;

    void setUpTier(int tier);
    void refreshView();
    void showProgress();
    void showCost(int tier);
    void showCooldown();
    void donate(int tier);
    void offerToClearCooldown();

    AllianceTechnology technology;
    Part<Sprite> img_icon{this, "img_icon"}, img_arrow{this, "img_arrow"};
    Part<Label> lab_level{this, "lab_level"}, lab_name{this, "lab_name"},
        lab_next_title{this, "lab_next_title"}, lab_effect{this, "lab_effect"}, lab_next{this, "lab_next"},
        lab_exp{this, "lab_exp"}, lab_cooldown{this, "lab_cooldown"};
    Part<ProgressBar> bar_exp{this, "bar_exp"};
};
