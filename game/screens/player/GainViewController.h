#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/core/InfoSection.h"
#include "game/core/ObjectId.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// A bonus and its total.
class GainViewCell : public LayoutNode
{
public:
    GainViewCell() { UseCSBFile("ge_ren_zai_yao.csb"); }
    void setData(const InfoRow &);

private:
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_num{this, "lab_num"};
};

// The same with one hero's share.
class GainHeroViewCell : public LayoutNode
{
public:
    GainHeroViewCell() { UseCSBFile("ge_ren_zai_yao_3.csb"); }
    void setData(const InfoRow &);

private:
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_bonus{this, "lab_bonus"}, lab_hero{this, "lab_hero"};
};

// The armies' bonuses with each commander and then each vindicator, one at a time.
class GainCell : public LayoutNode
{
public:
    GainCell(std::vector<ObjectId> heroes, Size);

private:
    void turn(std::size_t by);
    TableViewController::Rows GetAllResourceCell();

    const std::vector<ObjectId> heroes;
    std::size_t curIndex = 0;
    Part<HeroIconCell> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_gaincell_lv{this, "lab_gaincell_lv"},
        lab_position{this, "lab_position"};
    Part<TableViewController> list_army{this, "list_army"};
};

// Where the player's bonuses stand: what the city and its heroes bring to the economy and to the armies.
class GainViewController : public SimpleControllerBase
{
    void loadView() override;
};
