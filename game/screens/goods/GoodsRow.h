#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/screens/goods/ResourceUseLayer.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// A row of the shops, the bag and the speed-up page: a thing with its picture and description, how many of
// it the player owns, and one button that uses it or says what it costs.
class GoodsRow : public LayoutNode
{
public:
    static constexpr double Height = 164;

protected:
    GoodsRow();
    virtual void btnBuyCheck() = 0;

    // An object, or the goods of a shop.
    void showThing(std::int64_t id);
    void showOwned(std::int64_t owned);
    // What the button does; or what a piece costs, in gold.
    void showAction(const std::string &text);
    void showPrice(double gold, bool asksFirst = true);
    // The button uses what the player owns; if that is none, it says what a piece costs, and whether a tap
    // buys and uses it without a question.
    void showUseOrBuy(std::int64_t owned, double gold, bool asksFirst = true);

    // How many of these the player's gold pays for, 100 at most. For none the player is told, and led to
    // where there is more gold.
    std::int64_t affordable() const;
    static constexpr std::int64_t MostAtOnce = 100;
    // Asks for how many of so many. What the player owns costs nothing.
    void choose(ResourceUseLayer::Contents) const;

    std::int64_t shown = 0;
    std::int64_t count = 0; // owned
    double needGold = 0;    // for one that isn't

    Part<Node> Panel_2{this, "Panel_2"};
    Part<Panel> img_bg{this, "img_bg"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_desc{this, "lab_desc"}, lab_detail{this, "lab_detail"}, lab_own{this, "lab_own"};
    Part<Button> btn_buy_new{this, "btn_buy_new"};

private:
    Part<Node> panel_price{this, "panel_price"};
    Part<Label> lab_gold_new{this, "lab_gold_new"};
};
