/*
 * Lets the player pick an amount and hands it to a callback; the window itself neither pays nor
 * uses anything. The constructor fills in the thing and sets up the count controls, and from then
 * on each change of the count goes through refresh, which rewrites price, saved time and the
 * button's state. If a wait was given, followWait runs every second, lowers the maximum as the
 * wait shrinks and closes the window at zero. The button leads to act, which reports the count and
 * closes.
 */
#include "game/screens/goods/ResourceUseLayer.h"
#include "engine/base/find.h"
#include "engine/base/whole.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/shops/ShopLT.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/payGold.h"
#include "game/ui/placing.h"
#include <algorithm>

namespace
{
constexpr double Height = 376, HeightOfOne = 284;

// The larger of the two lookups is taken, so callers needn't know whether the id is a gem or a
// material.
int levelOf(std::int64_t id)
{
    return std::max(EquipGemLT::GetGemLV(id), EquipGemLT::GetMaterialRank(id));
}

// The seconds that a piece takes off a wait.
std::int64_t savedBy(std::int64_t id)
{
    return valueIn(ObjectLT::GetSpeedUps(), shownObject(id));
}

std::string withLevel(int level, const std::string &name)
{
    return ofLevel(i18n("Goods_LV", {{"lv", level}}), name);
}
}

// The base class is built before the contents member, so title and height are still read from
// wanted; the move comes after that, and the body has to use contents.
ResourceUseLayer::ResourceUseLayer(Contents wanted)
    : WindowBase({.title = !wanted.title.empty()       ? wanted.title
                           : wanted.buyType == Combine ? i18n("btn_title_combine")
                           : wanted.price > 0          ? i18n("items_lab_buy")
                                                       : i18n("items_lab_use"),
                  .wType = WindowType::Custom,
                  .Cheight = wanted.maxNum > 1 ? Height : HeightOfOne}),
      contents(std::move(wanted))
{
    load("resource_use_cell.csb");
    showThing();

    const bool isBuying = contents.price > 0;
    // Buy is tested before the price, so a plain purchase reads "buy", while a priced thing of
    // type Use reads "buy and use".
    const std::string action = i18n(contents.buyType == Buy       ? "items_lab_buy"
                                    : contents.buyType == Combine ? "btn_title_combine"
                                    : isBuying                    ? "items_buy_and_use"
                                                                  : "items_lab_use");
    lab_Use->setVisible(!isBuying);
    lab_Use->setText(action);
    lab_gold->setVisible(isBuying);
    lab_gold->setNote(action);
    btn_use->setPrice(isBuying);
    // The price at opening is kept in the lambda; a price change that leaves this thing's price as
    // it was doesn't close the window.
    if (isBuying)
        whenPricesChange(*this, [this, before = ShopLT::todaysPrice(contents.price)] {
            if (ShopLT::todaysPrice(contents.price) != before)
                closeWindow(); // the row behind it has the new one
        });
    btn_use->onTap([this] { act(); });

    amount.set(contents.slideNum, contents.maxNum);
    amount.onChange([this] { refresh(); });
    refresh();
    if (contents.wait)
        every(1, [this] { followWait(); });
    // With a single piece there is nothing to slide: the bar goes, and the button moves down into
    // the lower window. A button 60 high gets y = 40.
    if (contents.maxNum > 1)
        return;
    Panel_SliderBar->setVisible(false);
    btn_use->setPosition(btn_use->position().x, btn_use->height() / 2 + 10);
}

void ResourceUseLayer::showThing()
{
    const std::int64_t id = shownObject(contents.itemId);
    img_item_icon->setPicture(getLargeIcon(id));
    img_item_bg->setPicture(getGoodsFrame(id));
    // These kinds are drawn by an ItemCellLayer inside the frame, so the plain frame and icon have
    // to give way to it.
    if (const auto category = ItemLibClassify::GetCateIDOID(id);
        category == HERO || category == HERO_PIECE || category == ARMY_PIECE) {
        img_item_bg->setPicture("");
        fitInto(*img_item_bg, make<ItemCellLayer>(Reward{id}));
        img_item_icon->setVisible(false);
    }
    lab_own->setText(labelled(i18n("items_own"), convertThousandToK(double(contents.count))));
    // Shows what the merge leads to: the level comes from the merged id, the name from the present
    // one. It returns early because a purpose text would overwrite lab_detail.
    if (contents.buyType == Combine) {
        const std::string name = DescriptionLT::GetName(id);
        lab_desc->setText(withLevel(levelOf(id), name));
        lab_detail->setText(
            labelled(i18n("after_synthesis"), withLevel(levelOf(EquipGemLT::GetGemMergeID(id)), name)));
        return;
    }
    lab_desc->setText(shownName(contents.itemId));
    lab_detail->setText(purposeOf(id, contents.wait.get()));
}

// The less there is to wait, the fewer pieces do anything.
void ResourceUseLayer::followWait()
{
    // At least 1, as it is the divisor below.
    const std::int64_t left = contents.wait->remaining(),
                       each = std::max<std::int64_t>(1, savedBy(contents.itemId));
    if (left == 0)
        return closeWindow();
    // Rounds up: with 250 seconds left and 60 per piece, (250 + 59) / 60 gives 5. The limit is
    // only lowered here, and a larger chosen count is pulled down with it. contents.maxNum must
    // follow, since refresh prints it.
    if (const std::int64_t most = (left + each - 1) / each; most < amount.most()) {
        contents.maxNum = most;
        amount.set(std::min(amount.count(), most), most);
    }
    // The purpose text depends on the time left, so it is written anew as well.
    showThing();
    refresh();
}

// Changes the icon only; contents.price must already be in that currency.
void ResourceUseLayer::setImg(std::int64_t currency)
{
    lab_gold->setIcon(DescriptionLT::GetIcon(currency));
}

void ResourceUseLayer::refresh()
{
    const std::int64_t count = amount.count();
    btn_use->setEnabled(count > 0);
    lab_num->setText(outOf(convertThousandToK(double(count)), convertThousandToK(double(contents.maxNum))));
    // Made whole after multiplying, so that a fractional price isn't rounded for each piece.
    lab_gold->setText(convertkDecimalStyle(whole(contents.price * double(count))));
    std::int64_t saved = savedBy(contents.itemId) * count;
    // No more can be saved than is left: 5 pieces of 60 seconds on a wait of 250 show 250, not
    // 300.
    if (contents.wait)
        saved = std::min(saved, contents.wait->remaining());
    lab_saved->setText(saved ? i18n("items_saves", {{"time", getTimeStringBySeconds(saved)}}) : "");
}

// A count of 0 closes the window without calling back. The callback runs before closing because it
// lives in this window's contents.
void ResourceUseLayer::act()
{
    if (amount.count() > 0 && contents.callback)
        contents.callback(amount.count());
    closeWindow();
}
