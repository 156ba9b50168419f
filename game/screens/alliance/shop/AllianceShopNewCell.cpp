/*
 * Shows one offer of an alliance shop as a row, with its goods, price, stock and marks. setData()
 * replaces the stored offer and sets the parts that depend on it. The tap handlers read that
 * stored offer, so they act on what the row shows at the time. Marks are not kept here but read
 * from allianceExtMgr() whenever they are needed.
 */
#include "game/screens/alliance/shop/AllianceShopNewCell.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/shop/AllianceShopBuyLayer.h"
#include "game/screens/alliance/shop/AllianceShopMarkView.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/shops/selling.h"
#include <algorithm>

const char *allianceCoin(std::int64_t currency)
{
    if (currency == LOYAL_POINT)
        return "alliance_contribution.png";
    // Any currency other than loyalty and the fund gets the last picture, which serves the medals.
    return currency == ALLIANCE_FUND ? "alliance_integral.png" : "alliance_member_5.png";
}

AllianceShopNewCell::AllianceShopNewCell()
{
    UseCSBFile("lian_meng_shop_cell.csb");
    btn_exchange->onTap([this] {
        const bool isForOthers = offer.currency == ALLIANCE_FUND;
        // For loyalty or medals the window opens only if the player has use for at least one
        // piece. Goods bought from the fund skip that test.
        if (isForOthers || usefulPieces(offer.item()) > 0)
            make<AllianceShopBuyLayer>(offer)->open();
    });
    btn_star->onTap([this] { make<AllianceShopMarkView>(offer)->open(); });
    check_star->onChange([this](bool) { toggleStar(); });
}

void AllianceShopNewCell::setData(const AllianceOffer &shown)
{
    offer = shown;
    const std::int64_t item = offer.item();
    img_bg->setPicture(getGoodsFrame(item));
    img_icon->setPicture(DescriptionLT::GetIcon(item));
    lab_name->setText(DescriptionLT::GetName(item));
    lab_detail->setText(DescriptionLT::GetDes(item));
    lab_own->setText(stockLine());

    // An offer that the player may not buy has no button at all, while one that is not open yet
    // keeps it, disabled.
    btn_exchange->setVisible(offer.mayBuy);
    btn_exchange->setEnabled(!offer.isNotOpenYet());
    lab_price->setIcon(allianceCoin(offer.currency));
    lab_price->setText(convertkDecimalStyle(offer.price));
    showStars();
}

std::string AllianceShopNewCell::stockLine() const
{
    // The order matters: an offer that is not open says so even if it has a count, and the count
    // is only read once it is known to exist.
    if (offer.isNotOpenYet())
        return i18n("not_open_yet");
    if (!offer.count)
        return "";
    if (offer.currency == HONOR_MEDAL)
        return i18n("exchange_count", {{"count", *offer.count}});
    return labelled(i18n("items_lab_alliance_own"), *offer.count);
}

void AllianceShopNewCell::showStars()
{
    const bool inCatalogue = offer.currency == ALLIANCE_FUND;
    const auto stars = std::int64_t(allianceExtMgr().GetfavesMarkInfo(offer.shopID).size());
    lab_star->setText(inCatalogue ? i18n("star_member_num", {{"num", stars}}) : "");
    btn_star->setVisible(inCatalogue && stars > 0);
    // The star takes turns with the buy button: it appears just where the player may not buy.
    check_star->setVisible(!offer.mayBuy);
    check_star->setChecked(isMarked());
    // Lifts the lock that toggleStar() sets.
    check_star->setTouchEnabled(true);
}

// The star takes no further tap until the answer fills the row again.
void AllianceShopNewCell::toggleStar()
{
    check_star->setTouchEnabled(false);
    // The box's new state is ignored and the model asked instead. It holds the mark from before
    // the tap, so a marked offer is the one to unmark.
    if (isMarked())
        allianceExtMgr().CancleMarkFeavesShopItem(offer.shopID);
    else
        allianceExtMgr().MarkFeavesShopItem(offer.shopID);
}

bool AllianceShopNewCell::isMarked() const
{
    // The marks are a list of player ids, and the player's own is looked for among them.
    return std::ranges::count(allianceExtMgr().GetfavesMarkInfo(offer.shopID), playerMgr().GetPlayerid()) > 0;
}
