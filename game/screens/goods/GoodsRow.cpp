/*
 * Fills a row from an id and switches its one button between using and buying. showUseOrBuy
 * chooses by the number owned; count and needGold remember the outcome for choose and affordable,
 * and the subclass answers the tap.
 */
#include "game/screens/goods/GoodsRow.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/goods/goodsLook.h"
#include <algorithm>

GoodsRow::GoodsRow()
{
    UseCSBFile("shang_dian_huadong.csb");
    btn_buy_new->onTap([this] { btnBuyCheck(); });
}

void GoodsRow::showThing(std::int64_t id)
{
    const std::int64_t thing = shownObject(id);
    shown = id;
    lab_desc->setText(shownName(id));
    lab_detail->setText(DescriptionLT::GetDes(thing));
    img_icon->setPicture(DescriptionLT::GetIcon(thing));
    img_bg->setPicture(getGoodsFrame(thing));
}

void GoodsRow::showOwned(std::int64_t owned)
{
    count = owned;
    lab_own->setText(labelled(i18n("items_own"), owned));
    // Needs showThing first, as shown enters the number: id 12 with 3 owned gives 12003.
    btn_buy_new->setTakes(shown * 1000 + owned); // the next piece of a pile, too, is another one
}

void GoodsRow::showAction(const std::string &text)
{
    // Without a price affordable() returns 0 and reports nothing.
    needGold = 0;
    btn_buy_new->setPrice(false);
    btn_buy_new->setText(text, "button_small");
    panel_price->setVisible(false);
    btn_buy_new->setEnabled(true);
}

void GoodsRow::showPrice(double gold, bool asksFirst)
{
    needGold = gold;
    btn_buy_new->setPrice(true);
    btn_buy_new->setText("");
    panel_price->setVisible(true);
    lab_gold_new->setText(convertkDecimalStyle(std::int64_t(gold)));
    lab_gold_new->setNote(asksFirst ? "" : i18n("items_buy_and_use"));
    // What has no positive price can't be bought.
    btn_buy_new->setEnabled(gold > 0);
}

void GoodsRow::showUseOrBuy(std::int64_t owned, double gold, bool asksFirst)
{
    showOwned(owned);
    if (owned > 0)
        showAction(i18n("items_lab_use"));
    else
        showPrice(gold, asksFirst);
}

std::int64_t GoodsRow::affordable() const
{
    if (needGold <= 0)
        return 0;
    // Rounded down to whole pieces: 1000 gold at 300 each pays for 3, and at 1200 for none, which
    // is reported.
    const auto pieces = std::int64_t(double(playerMgr().GetGoodsCount(GOLD)) / needGold);
    if (pieces <= 0)
        ErrHandle::Handle(Err_Shop_Cond);
    return std::min(pieces, MostAtOnce);
}

void GoodsRow::choose(ResourceUseLayer::Contents contents) const
{
    contents.count = count;
    contents.price = needGold;
    make<ResourceUseLayer>(std::move(contents))->open(Layer::UpperWindows);
}
