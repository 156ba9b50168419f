#pragma once
#include "game/model/marches/MarchChoice.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/screens/marches/setup/MarchTroopCell.h"
#include <functional>
#include <string>
#include <vector>

struct MarchHeroRowData {
    MarchChoice::Leader leader;
    bool isDefaultSelect = false;
    std::function<void()> callback; // the row was tapped
    std::string risk;               // that he runs there

    // In the war for the throne a row tells where the leader is and how many he can lead.
    bool isThroneMarch = false;
    std::int64_t ArmyCount = 0;

    // Of the chosen commander: the troops at home, and those that go with him.
    ObjectCounts TroopsData, SelectTroopsData;
    TroopCountCallback Troopcallback;

    double cellHeight() const;
};

// Somebody who could lead the march. Under the chosen commander stand the troops that he can take along.
class MarchHeroCell : public LayoutNode
{
public:
    MarchHeroCell();
    void setData(const MarchHeroRowData &);

private:
    void showLeader(const MarchHeroRowData &);
    void showTroops(const MarchHeroRowData &);

    std::vector<Ref<MarchTroopCell>> pickers;

    Part<Panel> panel_march_hero_cell{this, "panel_march_hero_cell"};
    Part<HeroIconCell> portrait{this, "portrait"};
    Part<Node> btn_select{this, "btn_select"}, img_check{this, "img_check"};
    Part<Label> lab_name{this, "lab_name"}, lab_standing{this, "lab_standing"},
        lab_troops{this, "lab_troops"}, lab_not_enough{this, "lab_not_enough"};
    Ref<Node> head; // all of the above
};
