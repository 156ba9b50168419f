/*
 * Declares a window in which the two kinds of boost share the same methods, told apart by the
 * AllianceBuffKind passed along from setUpKind to the tap and on to activate.
 */
#pragma once
#include "engine/tree/Sprite.h"
#include "game/model/alliance/activities/AllianceTechnologies.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// Where a member switches a technology's boost on, for a day or for a week.
class AllianceTechActivate : public WindowBase
{
public:
    explicit AllianceTechActivate(const AllianceTechnology &);

private:
    void setUpKind(AllianceBuffKind);
    void refreshView();
    void chosen(AllianceBuffKind);
    void activate(AllianceBuffKind);

    // A const copy: the level shown, priced and sent remains that of the moment the window opened.
    const AllianceTechnology technology;
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_level{this, "lab_level"}, lab_name{this, "lab_name"}, lab_effect{this, "lab_effect"},
        lab_loyalty{this, "lab_loyalty"};
    Part<Node> panel_info{this, "panel_info"};
    Part<TimeLoadingBarBase> bar_buff{this, "bar_buff"};
};
