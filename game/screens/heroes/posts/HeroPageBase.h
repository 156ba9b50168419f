#pragma once
#include "engine/widget/PageView.h"
#include "game/core/ObjectId.h"
#include "game/screens/heroes/HeroExpBar.h"
#include "game/screens/heroes/posts/HeroSelectLayer.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <vector>

class HeroEquipSlots;
class HeroTalentLayer;

// The heroes who hold the posts of a city: their portraits in a strip, and under it a ring of their figures.
// The player chooses in either, and the other follows.
class HeroPageBase : public SimpleControllerBase
{
protected:
    using Slots = std::vector<ObjectId>; // in the order of postList; no ObjectID where one is empty

    HeroPageBase();
    ~HeroPageBase() override;
    void build(bool isOwn);
    // Selects that slot's hero, or the first.
    void setSlots(Slots, int slot = 0);
    // The heroes are the same, but may look different.
    void refreshHeroes();
    int slotOf(ObjectId) const;

    virtual const HeroRecord *recordOf(ObjectId) const = 0;
    // Fills the page for the hero that is shown, if there is one.
    virtual void loadHeroInfo() = 0;
    // What all can see of a hero.
    void showHero(const HeroRecord &, City_Position);

    Slots heroList;
    ObjectId curHeroItem;
    Ref<HeroEquipSlots> equipment;
    Part<HeroExpBar> loading_exp{this, "loading_exp"};
    Part<Button> btn_boost{this, "btn_boost"};
    Part<Label> lab_name{this, "lab_name"};
    Part<CommonBottomLayer> bottom{this, "bottom"};

private:
    void refreshStrip(int slot);
    void updateHeroInfo(int slot, bool isClick);
    void onTouchPage();
    void LoadheroFromIndex(int page);

    struct Page {
        ObjectId hero;
        Ref<Panel> panel; // empty until the page or a neighbour is shown
    };
    std::vector<Page> ring;
    Ref<HeroSelectLayer> strip;
    Ref<HeroTalentLayer> talents;
    Part<PageView> page_role{this, "page_role"};
    Part<Node> panel_name{this, "panel_name"}, panel_info{this, "panel_info"},
        panel_nobody{this, "panel_nobody"}, panel_star{this, "panel_star"};
    Part<Label> lab_level{this, "lab_level"};
};
