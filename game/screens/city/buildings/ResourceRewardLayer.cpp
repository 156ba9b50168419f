#include "game/screens/city/buildings/ResourceRewardLayer.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/shops/ShopLogic.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/settings/FBSharedController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/TableCell.h"

namespace
{
struct Need {
    std::string icon, name, count;
    bool isMet = false;
    const char *jump = nullptr; // a key; without it no button shows
    std::function<void()> go;
};

class ResourceCellLayer : public TableCell
{
public:
    explicit ResourceCellLayer(const Need &need)
    {
        UseCSBFile("sheng_ji_jie_miam_huadong.csb");
        show(need);
    }

    void show(const Need &need)
    {
        constexpr Color Met{159, 227, 184}, Missing{255, 141, 122};
        name = need.name;
        img_icon->setPicture(need.icon);
        lab_name->setText(need.name);
        lab_count->setText(need.count);
        lab_count->setColor(need.isMet ? Met : Missing);
        img_yes->setVisible(need.isMet);
        btn_getresource->setVisible(need.jump && !need.isMet);
        if (need.jump)
            btn_getresource->setText(i18n(need.jump), "button_small");
        btn_getresource->onTap(need.go);
    }

    std::string name;

private:
    Part<Sprite> img_icon{this, "img_icon"}, img_yes{this, "img_yes"};
    Part<Label> lab_name{this, "lab_name"}, lab_count{this, "lab_count"};
    Part<Button> btn_getresource{this, "btn_getresource"};
};

Need levelOf(std::int64_t id, const GeneralLogic::Amount &level)
{
    const std::string need = convertkDecimalStyle(std::int64_t(level.need));
    Need row{.icon = DescriptionLT::GetIcon(id),
             .name = i18n("need_building_level", {{"name", DescriptionLT::GetName(id)}, {"level", need}}),
             .count = convertkDecimalStyle(std::int64_t(level.have)) + " / " + need,
             .isMet = level.have >= level.need};
    if (ItemLibClassify::GetCateIDOID(id) == BUILDING) {
        row.jump = "btn_title_goto";
        row.go = [id, level] {
            popToMain();
            buildBuildingToLevel(id, int(level.need));
        };
    }
    if (ItemLibClassify::GetCateIDOID(id) == ITEM) {
        row.name = DescriptionLT::GetName(id);
        row.jump = "btn_title_getresource";
        row.go = [id] { openItemSource(id); };
    }
    return row;
}

Need costOf(std::int64_t id, const GeneralLogic::Amount &amount)
{
    Need row{.icon = DescriptionLT::GetIcon(id),
             .name = DescriptionLT::GetName(id),
             .count = convertkDecimalStyle(std::int64_t(amount.need)) + " / " +
                      convertkDecimalStyle(std::int64_t(amount.have)),
             .isMet = amount.have >= amount.need};
    if (id == SILVER || (id >= FOOD && id <= ORE)) {
        row.jump = "btn_title_getresource";
        row.go = [id] { screens().openGetResource(int(id)); };
    }
    return row;
}
}

void openItemSource(std::int64_t item)
{
    constexpr std::int64_t FriendsGift = 102016; // comes from those whom the player invites
    if (item == FriendsGift)
        gNavigationController()->pushViewController(make<FBSharedController>(FBSharedController::REWARD),
                                                    "FBSharedController");
    else if (const auto shop = ShopLogic::GetManagerIDByPropID(item))
        gNavigationController()->pushViewController(make<PropGetController>(PropGetController::Shop{*shop}),
                                                    "PropGetController");
}

ResourceRewardLayer::ResourceRewardLayer(Size size) : ListView(size)
{
    setGap(8);
}

// Rows that stay are only written anew: the player may be scrolling through them.
void ResourceRewardLayer::setUpgradeInfo(const Needs &needs)
{
    std::vector<Need> rows;
    for (const auto &[id, level] : needs.Preposition)
        rows.push_back(levelOf(id, level));
    if (!needs.busyWith.empty())
        rows.push_back({.icon = "icon_building_queue.png",
                        .name = needs.busyWith,
                        .jump = "btn_title_speedup",
                        .go = [time = needs.time] { screens().openSpeedUp(time); }});
    for (const auto &[id, amount] : needs.ResourceCond)
        rows.push_back(costOf(id, amount));
    const std::size_t conditions = rows.size();
    for (const IdValue &reward : needs.Reward)
        rows.push_back({.icon = DescriptionLT::GetIcon(reward.id),
                        .name = DescriptionLT::GetName(reward.id),
                        .count = "+" + convertkDecimalStyle(std::int64_t(reward.value)),
                        .isMet = true});

    std::vector<ResourceCellLayer *> cells;
    for (const Ref<Node> &item : items())
        if (auto *cell = dynamic_cast<ResourceCellLayer *>(&*item))
            cells.push_back(cell);
    if (std::ranges::equal(rows, cells, {}, &Need::name, &ResourceCellLayer::name)) {
        for (std::size_t row = 0; row < rows.size(); ++row)
            cells[row]->show(rows[row]);
        return;
    }
    removeAllItems();
    for (std::size_t row = 0; row < rows.size(); ++row) {
        if (row == conditions) {
            auto heading = make<Label>(i18n("research_reward"), "section");
            heading->setSize(width() - 32, 34); // begins as the one over the conditions does
            addItem(heading);
        }
        addItem(make<ResourceCellLayer>(rows[row]));
    }
}
