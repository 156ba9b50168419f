#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/activities/AllianceWars.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string_view>

// A war at a glance: who marches against whom, where, with how many troops, and when.
class WarCard : public LayoutNode
{
protected:
    void load(std::string_view layout);
    void show(const DeclarationRecord &);
    // Of those whom a text names, there are so many, and room for so many.
    void showTroops(const char *whose, std::int64_t count, std::int64_t room);
    void showGathered();

    DeclarationRecord war;
    Part<Button> btn_toPlayerPosition{this, "btn_toPlayerPosition"};
    Part<Label> lab_troop_num{this, "lab_troop_num"};

private:
    void showNames();
    void showTime();

    Part<AllianceBadge> panel_badge{this, "panel_badge"};
    Part<Label> lab_atk_player{this, "lab_atk_player"}, lab_def_player{this, "lab_def_player"},
        lab_position{this, "lab_position"}, lab_time{this, "lab_time"};
    Part<Node> img_shalou{this, "img_shalou"};
};

// The head of a rally's page.
class AllianceBattleTopLayer : public WarCard
{
public:
    AllianceBattleTopLayer() { load("lian_meng_zhan_zhen_biaoti.csb"); }
    void setData(const DeclarationRecord &);
};

enum class WarSide { attack = 1, defence = 2 };
struct WarRow {
    DeclarationRecord data;
    WarSide type = WarSide::attack;
};

// A row of the war hall. A rally of the alliance leads to its page; one against a member to reinforcing them.
class PalaceOfWarCell : public WarCard
{
public:
    PalaceOfWarCell();
    void setData(const WarRow &);

private:
    void showEmbassy();
    void reinforce() const;

    WarSide side = WarSide::attack;
    Vec2 besideHelp; // where the way to the player stands
    Part<Button> btn_detail{this, "btn_detail"}, btn_help{this, "btn_help"};
};
