/*
 * Lists what the given heroes would yield and, once the player confirms, asks HeroMgr to resolve
 * them. The rows are worked out once, while the window is being built, and the confirm button
 * keeps its own copy of the ids. Cancelling only closes the window.
 */
#include "game/screens/heroes/list/heroResolveWindow.h"
#include "engine/widget/Button.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/TableViewController.h"

namespace
{
class heroResolveResoultCell : public LayoutNode
{
public:
    heroResolveResoultCell()
    {
        UseCSBFile("hero_resolve_row.csb");
        // The icon is scaled to the height of its place and centred there: an icon 120 high in a
        // place of 60 gets a scale of 0.5.
        Node &place = part("panel_icon");
        icon->setScale(place.height() / icon->height());
        icon->setPosition(place.size().center());
        place.addChild(icon);
    }

    void setData(const Reward &gain)
    {
        icon->setData(gain);
        lab_name->setText(DescriptionLT::GetName(gain.key));
        lab_value->setText("X" + convertkDecimalStyle(gain.val));
    }

private:
    Ref<ItemCellLayer> icon = make<ItemCellLayer>();
    Part<Label> lab_name{this, "lab_name"}, lab_value{this, "lab_value"};
};

// Each hero that is found gives a row of its own, even if two yield the same debris, while the
// experience of all is summed into one last row. Ids that lead to no hero are passed over.
TableViewController::Rows returnsOf(const std::vector<ObjectId> &heroes)
{
    TableViewController::Rows rows;
    std::vector<int> levels;
    for (const ObjectId id : heroes)
        if (const HeroItem *hero = heroMgr().GetHeroItemByID(id)) {
            rows.push_back(tableRow<heroResolveResoultCell>(Reward{
                HeroLT::GetHeroDebris(id.ObjectID).value_or(0), GlobalLT::GetHeroResolveNum(hero->star)}));
            levels.push_back(hero->lv);
        }
    // Without experience there is no such row, so an empty list of heroes gives no rows.
    if (const std::int64_t experience = HeroLT::GetHeroExpCumulative(levels))
        rows.push_back(tableRow<heroResolveResoultCell>(Reward{HERO_EXPPOOL, experience}));
    return rows;
}
}

heroResolveWindow::heroResolveWindow(const std::vector<ObjectId> &herolist)
    : WindowBase({.title = i18n("hero_resolve"), .wType = WindowType::Custom, .Cheight = 440})
{
    Node &root = load("hero_resolve.csb");
    auto &list = root.part<TableViewController>("list_returns");
    list.setDelegateClass([rows = returnsOf(herolist)] { return rows; });
    root.part<Button>("btn_cancel").onTap([this] { closeWindow(); });
    // The ids are captured by value because herolist is a reference that may not outlive the
    // constructor.
    root.part<Button>("btn_sure").onTap([this, herolist] {
        WaitingView::startWaiting();
        heroMgr().ResolveHero(herolist);
        closeWindow();
    });
}
