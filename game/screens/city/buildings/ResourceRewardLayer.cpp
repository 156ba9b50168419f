/*
 * Lays out the needs and rewards of a next level as rows in a scrolling list. setUpgradeInfo turns
 * its input into Need rows in a fixed order: levels, queue, costs, then rewards. It compares their
 * icons with the cells already there, and either rewrites those cells in place or builds the list
 * again. The cells remember their icon for just this comparison.
 */
#include "game/screens/city/buildings/ResourceRewardLayer.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/text/I18n.h"
#include "game/screens/city/buildings/Need.h"
#include "game/ui/numberColors.h"
#include "game/ui/widgets/LayoutNode.h"
#include <algorithm>

namespace
{
class ResourceCellLayer : public LayoutNode
{
public:
    explicit ResourceCellLayer(const Need &need)
    {
        UseCSBFile("sheng_ji_jie_miam_huadong.csb");
        show(need);
    }

    // Serves for a new cell as well as for one that is rewritten, so whatever may differ between
    // two needs with the same icon has to be set here.
    void show(const Need &need)
    {
        icon = need.icon;
        // An unset isMet isn't equal to false, so a reward doesn't count as missing and takes the
        // good colour.
        const bool isMissing = need.isMet == false;
        img_icon->setPicture(need.icon);
        lab_name->setText(need.name);
        lab_count->setText(need.count);
        if (need.count.empty()) { // the words have the whole row
            lab_name->setSize(lab_name->parent()->size());
            lab_name->setPosition(lab_name->size().center());
        }
        lab_count->setColor(isMissing ? missingColor() : goodColor());
        // A met need shows the tick, a missing one without a way to go shows the cross, and a
        // missing one with such a way shows the button instead. A reward shows none of them.
        img_yes->setVisible(need.isMet && (!isMissing || !need.jump));
        img_yes->setPicture(isMissing ? "no.png" : "yes.png");
        btn_getresource->setVisible(need.jump && isMissing);
        if (need.jump)
            btn_getresource->setText(i18n(need.jump), "button_small");
        // Replaced together with the words, since the action carries the level or the work of this
        // very need.
        btn_getresource->onTap(need.go);
    }

    std::string icon;

private:
    Part<Sprite> img_icon{this, "img_icon"}, img_yes{this, "img_yes"};
    Part<Label> lab_name{this, "lab_name"}, lab_count{this, "lab_count"};
    Part<Button> btn_getresource{this, "btn_getresource"};
};
}

ResourceRewardLayer::ResourceRewardLayer(Size size) : ListView(size)
{
    setGap(8);
}

// Rows that stay are only written anew: the player may be scrolling through them. Their words may change, as
// the time does at which a builder is free.
void ResourceRewardLayer::setUpgradeInfo(const Needs &needs)
{
    std::vector<Need> rows;
    // The maps run in order of id, so the same needs give the same row order at each refresh, on
    // which the comparison of icons depends.
    for (const auto &[id, amount] : needs.Preposition)
        rows.push_back(Need::level(id, amount));
    if (!needs.busyWith.empty())
        rows.push_back(Need::queue(needs.busyWith, needs.time));
    for (const auto &[id, amount] : needs.ResourceCond)
        rows.push_back(Need::cost(id, amount));
    const std::size_t conditions = rows.size();
    for (const IdValue &reward : needs.Reward)
        rows.push_back(Need::reward(reward));

    std::vector<ResourceCellLayer *> cells;
    // The heading above the rewards is no cell and is skipped: three conditions and two rewards
    // make six items but five cells.
    for (const Ref<Node> &item : items())
        if (auto *cell = dynamic_cast<ResourceCellLayer *>(&*item))
            cells.push_back(cell);
    // Number, order and icons must all match. An empty list that stays empty also ends here.
    if (std::ranges::equal(rows, cells, {}, &Need::icon, &ResourceCellLayer::icon)) {
        for (std::size_t row = 0; row < rows.size(); ++row)
            cells[row]->show(rows[row]);
        return;
    }
    removeAllItems();
    for (std::size_t row = 0; row < rows.size(); ++row) {
        // Comes before the first reward: with three conditions at index 3. Without rewards the
        // loop ends earlier and no heading is added.
        if (row == conditions) {
            auto heading = make<Label>(i18n("research_reward"), "section");
            heading->setSize(width() - 32, 34); // begins as the one over the conditions does
            addItem(heading);
        }
        addItem(make<ResourceCellLayer>(rows[row]));
    }
}
