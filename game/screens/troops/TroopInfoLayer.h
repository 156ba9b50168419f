#pragma once
#include "engine/widget/ListView.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/CountControls.h"
#include <string>
#include <string_view>

// All about one kind: what it is, how many there are and the way to be rid of them, and a list of its values.
class TroopWindow : public WindowBase
{
protected:
    TroopWindow(std::int64_t troopID, const std::string &title, std::string_view layout);
    // What the heroes in their posts add to it, if any hold one.
    void addHeroes();

    const std::int64_t troop;
    Part<Label> lab_name{this, "lab_name"}, lab_type{this, "lab_type"};
    Part<ListView> list{this, "list"};

private:
    void showDismissal();

    CountControls dismissal{this};
    Part<TroopIcon> icon{this, "icon"};
    Part<Label> lab_own{this, "lab_own"}, lab_dismiss_count{this, "lab_dismiss_count"};
    Part<Button> btn_dismiss{this, "btn_dismiss"};
};

class TroopInfoLayer : public TroopWindow
{
public:
    explicit TroopInfoLayer(std::int64_t troopID);

private:
    Part<Label> lab_strong{this, "lab_strong"}, lab_weak{this, "lab_weak"}, lab_upkeep{this, "lab_upkeep"},
        lab_power{this, "lab_power"}, lab_load{this, "lab_load"};
};

// The same for a wall trap, with what it is worth against each type of troops.
class TroopCityInfoLayer : public TroopWindow
{
public:
    explicit TroopCityInfoLayer(std::int64_t trapID);

private:
    void addAttackAndDefence();

    Part<Label> lab_des{this, "lab_des"};
};
