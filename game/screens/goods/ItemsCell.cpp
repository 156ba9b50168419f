/*
 * Fills one row of the shop, the bag or a picker and carries out its button. setData keeps a copy
 * of the record, which the later steps read: showContents lays out the lines of a pack, and
 * btnBuyCheck sends a tap to the picker's callback, to btnUseCheck for a bag item, or to a
 * purchase. Using passes checkBuffCover and isSpecialItem first, then the conditions, and only
 * then settles the amount.
 */
#include "game/screens/goods/ItemsCell.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/boosts/boosts.h"
#include "game/screens/goods/ResourceUseLayer.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/screens/player/ChangeNameWindow.h"
#include "game/screens/shops/selling.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"
#include "game/ui/screenJumps.h"

namespace
{
// Several at a time only make VIP and the peace shield last longer.
bool usedOneByOne(std::int64_t item)
{
    // Within this category one bonus besides the two named is enough: an item with VIP time and
    // something else is used singly. One without bonuses is not, as any_of is false for an empty
    // list.
    if (ItemLibClassify::GetCateIDOID(item) != BUFF_ITEM)
        return false;
    return std::ranges::any_of(ObjectLT::GetBuffResult(item), [](const auto &bonus) {
        return bonus.first != PropertyAdditionID::VipActiveBuff &&
               bonus.first != PropertyAdditionID::WarFreeBuff;
    });
}

void use(std::int64_t item, std::int64_t count)
{
    WaitingView::startWaiting();
    bagMgr().UseGood(item, count);
}
}

std::vector<ObjectResult> ItemsRow::contents() const
{
    if (!goods && ItemLibClassify::GetCateIDOID(item.GoodID.ObjectID) == BUFF_ITEM)
        return {}; // these are bonuses
    std::vector<ObjectResult> list = goods ? goods->Result : ObjectLT::GetResult(item.GoodID.ObjectID);
    // The size is tested before the uncertain parts are dropped, so a pack of three results of
    // which only one has rate 1 still lists that one line.
    if (list.size() < 2)
        return {};
    std::erase_if(list, [](const ObjectResult &part) { return part.rate != 1; });
    return list;
}

// Has to agree with the size that showContents sets. Both count contents(), so a change of the
// layout belongs in both.
double ItemsRow::height() const
{
    return GoodsRow::Height + RewardItemCell::Height * double(contents().size());
}

void ItemsCell::setData(const ItemsRow &record)
{
    row = record;
    const std::int64_t item = row.item.GoodID.ObjectID;
    if (row.goods) {
        showThing(row.goods->Index);
        const auto &gives = row.goods->Result;
        // Only goods with a single result have one count to show; a pack passes 0.
        showOwned(gives.size() == 1 ? std::int64_t(bagMgr().GetCountByOID(gives.front().key)) : 0);
        showPrice(row.goods->price());
    } else {
        showThing(item);
        showOwned(row.item.Count);
        showAction(i18n(row.callback ? "hospital_btn_choose" : "items_lab_use"));
        const std::int64_t category = ItemLibClassify::GetCateIDOID(item);
        // In a picker the button is off for the things named here. In the bag it is on only for
        // items that have a use condition.
        btn_buy_new->setEnabled(row.callback
                                    ? category != ACTIVITY_ITEM && item != CARRIER_PIGEON && item != Red_Count
                                    : !ObjectLT::GetCond(item).empty());
    }
    showContents();
    if (item == PLAYER_CHANGE_NAME)
        leadThroughTheBag();
}

// A new name is the first thing that players learn to use.
void ItemsCell::leadThroughTheBag()
{
    newGuideMgr().SetGuideWidget(GuidePlace::DeedOfNaming, *btn_buy_new, [this] { btnBuyCheck(); });
    newGuideMgr().stepDone(GuidePlace::BagButton);
}

void ItemsCell::showContents()
{
    const std::vector<ObjectResult> contents = row.contents();
    const double room = RewardItemCell::Height * double(contents.size());
    setSize(width(), Height + room);
    // The lines take the lower part of the cell, so the usual row moves up by their room and stays
    // centred in the upper Height.
    Panel_2->setPosition(Panel_2->position().x, (Height - Panel_2->height()) / 2 + room);

    if (!contents.empty() && !linesGround) {
        linesGround = make<Panel>("spr9_items_bar.png");
        addChild(linesGround, -1);
    }
    if (linesGround) {
        linesGround->setVisible(!contents.empty());
        linesGround->setSize(604, room + 16);
        linesGround->setPosition((width() - 604) / 2, 4);
    }
    // Lines are made once and kept when the cell gets another record. Going from a pack of five to
    // one of three hides the last two, and without the loop below they would show the old
    // contents.
    while (lines.size() < contents.size()) {
        lines.push_back(make<RewardItemCell>());
        addChild(lines.back());
    }
    for (std::size_t i = 0; i < lines.size(); ++i) {
        lines[i]->setVisible(i < contents.size());
        if (i >= contents.size())
            continue;
        lines[i]->setData({.itemId = contents[i].key,
                           .itemNum = convertkDecimalStyle(std::int64_t(contents[i].value)),
                           .width = 600,
                           .lineIsfalse = i + 1 == contents.size()});
        lines[i]->setPosition((width() - 600) / 2, room - RewardItemCell::Height * double(i + 1) + 6);
    }
}

void ItemsCell::btnBuyCheck()
{
    // The callback comes first, so in a picker a tap chooses and neither uses nor buys.
    if (row.callback)
        return row.callback(row.item.GoodID.ObjectID);
    if (!row.goods)
        return btnUseCheck();
    std::int64_t most = usefulPieces(row.goods->Result.front().key);
    // What the player can pay for is asked only when more pieces would be of use.
    if (most > 0)
        most = std::min(most, affordable());
    if (most <= 0)
        return;
    // Shop and goods are captured by value, so the purchase keeps to what was tapped even if this
    // cell shows another record by then.
    choose({.itemId = row.goods->Index,
            .buyType = ResourceUseLayer::Buy,
            .maxNum = most,
            .callback = [shop = row.goods->shop, goods = row.goods->Index](std::int64_t pieces) {
                WaitingView::startWaiting();
                shopMgr().BuyInShop(shop, goods, pieces);
            }});
}

void ItemsCell::btnUseCheck()
{
    const std::int64_t item = row.item.GoodID.ObjectID;
    // Both calls return true when they have dealt with the tap themselves; going on would use the
    // item a second way.
    if (checkBuffCover() || isSpecialItem())
        return;
    const ShopLogic::Use allowed = ShopLogic::CheckUseCond(ObjectLT::GetCond(item));
    if (!allowed.canUse)
        return;
    if (allowed.page)
        return openModuleById(*allowed.page);
    // The smallest limit wins: with 30 owned and 12 of use, 12 can be chosen if MostAtOnce is no
    // lower. A boost that goes one by one never gets past 1, and so needs no window for the
    // amount.
    const std::int64_t most =
        std::min(usefulPieces(item), usedOneByOne(item) ? 1 : std::min(count, MostAtOnce));
    if (most <= 0)
        return;
    if (most == 1)
        return use(item, 1);
    choose({.itemId = item, .maxNum = most, .callback = [item](std::int64_t pieces) { use(item, pieces); }});
}

bool ItemsCell::checkBuffCover()
{
    const std::int64_t item = row.item.GoodID.ObjectID;
    const bool covers = coversBoost(item);
    // Returns true as soon as the question is asked, whatever the answer; the use itself is left
    // to the function handed over here.
    if (covers)
        askToCoverBoost(item, false, [item] { bagMgr().UseGood(item); });
    return covers;
}

bool ItemsCell::isSpecialItem()
{
    const std::int64_t item = row.item.GoodID.ObjectID;
    switch (item) {
    case RANDOM_PORTIAL:
        WaitingView::startWaiting(&*btn_buy_new);
        worldMapMgr().ReqRandomMoveCity();
        return true;
    case PLAYER_CHANGE_NAME:
        make<ChangeNameWindow>()->open();
        return true;
    case CITY_CHANGE_NAME:
        // Without a current city no window opens, but the tap still counts as dealt with, so the
        // item does not go on to the ordinary use.
        if (const CityItem *city = cityMgr().GetCurrentCityItem())
            make<ChangeNameWindow>(city->id)->open();
        return true;
    case SENIOR_PORTIAL:
        explain(DescriptionLT::GetName(item), DescriptionLT::GetDes(item));
        return true;
    case CARRIER_PIGEON:
        explain(DescriptionLT::GetName(item), i18n("lab_redAndhomer_homer_tip"));
        return true;
    case Red_Count:
        explain(DescriptionLT::GetName(item), i18n("lab_redAndhomer_red_tip"));
        return true;
    default:
        return false;
    }
}
