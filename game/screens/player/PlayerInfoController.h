#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/ui/PlacePage.h"
#include "game/ui/widgets/TableViewController.h"
#include <array>
#include <vector>

struct PlayerData;

// Who a player is: portrait, power, alliance, honours and battles. On the own profile also what the power is
// made of.
class PlayerInfoController : public PlacePage
{
public:
    struct Look {
        bool isHidePos = false;        // where the city stands
        bool isAllianceMember = false; // offers the way there
    };
    explicit PlayerInfoController(std::int64_t playerID) : PlayerInfoController(playerID, Look()) {}
    PlayerInfoController(std::int64_t playerID, Look);

private:
    void viewDidLoad() override;
    void bindButtons();
    void fill();
    void fillRecord(const PlayerData &);
    void fillAlliance(const PlayerData &);
    void fillBadges();
    void showNewComments();
    void openAlliance();
    void openHeroes();
    void openMedals();
    void gotoPosition();
    TableViewController::Rows GetAllResourceCell() const;

    const std::int64_t playerID;
    const Look look;
    const bool own;
    bool filled = false;

    static constexpr int Badges = 5; // throne title, hall of fame, medals
    std::array<int, Badges> badges{};
    std::vector<Ref<Button>> slots;
    std::vector<double> places; // of the slots, side by side

    Part<Sprite> img_badge{this, "img_badge"}, img_hero_Icon_bg{this, "img_hero_Icon_bg"};
    Part<Panel> img_vip{this, "img_vip"};
    Part<Label> lab_vip{this, "lab_vip"}, lab_player_name{this, "lab_player_name"},
        lab_power_value{this, "lab_power_value"}, lab_alliance_name{this, "lab_alliance_name"},
        lab_loyalty_value{this, "lab_loyalty_value"}, lab_pos{this, "lab_pos"};
    Part<Button> btn_hero{this, "btn_hero"}, btn_chat{this, "btn_chat"}, btn_mail{this, "btn_mail"},
        btn_review{this, "btn_review"}, btn_achieve{this, "btn_achieve"},
        btn_gotoPosition{this, "btn_gotoPosition"};
    Part<Node> panel_power{this, "panel_power"};
    Part<TableViewController> list{this, "list"};
};
