/*
 * Lists the castle's level gifts that can still be taken, with a few locked ones ahead of the
 * present level. The rows are computed afresh from the shop's list and the castle's level whenever
 * the shop module reports a change or that one building does. Claiming a gift is a purchase of one
 * piece in the level reward shop, and the first gift also serves as a step of the new player's
 * guide.
 */
#include "game/screens/shops/gifts/LVGiftLayer.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/shops/GoodsCard.h"
#include "game/ui/WaitingView.h"

namespace
{
constexpr int FirstGift = 125000, LevelsAhead = 4;

class LVGiftCell : public GoodsCard
{
public:
    struct Gift {
        int objID = 0, level = 0;
        bool isLock = false;
        PairList lines;
    };
    LVGiftCell() { UseCSBFile("lv_gift_huadong.csb"); }

    void setData(const Gift &gift)
    {
        lab_name->setText(i18n("lv_gift_name", {{"lv", gift.level}}));
        lab_detail->setText(i18n(gift.isLock ? "lv_gift_locked" : "lv_gift_ready", {{"lv", gift.level}}));
        btn_claim->setEnabled(!gift.isLock);
        // Copies the id, since the gift is a reference that need not outlast this call.
        btn_claim->onTap([this, id = gift.objID] {
            WaitingView::startWaiting(&*btn_claim);
            claim(id);
        });
        showLines(gift.lines);
        if (gift.objID == FirstGift && !gift.isLock)
            guide();
    }

private:
    static void claim(int gift) { shopMgr().BuyInShop(CITY_LV_REWARD_SHOP_ITEM, gift, 1); }

    void guide()
    {
        // The guide gets an action of its own, which claims the gift without starting the waiting
        // sign on the button.
        newGuideMgr().SetGuideWidget(GuidePlace::FirstGift, *btn_claim, [] { claim(FirstGift); });
        newGuideMgr().stepDone(GuidePlace::CastleGifts);
    }

    Part<Label> lab_name{this, "lab_name"}, lab_detail{this, "lab_detail"};
    Part<Button> btn_claim{this, "btn_claim"};
};

PairList linesOf(const ShopGoods &gift)
{
    PairList lines;
    // Keeps the parts whose rate is 1, and none at all when the result has a single part. Three
    // parts with rates 1, 1 and 0 give two lines.
    for (const ObjectResult &part : gift.Result)
        if (gift.Result.size() > 1 && part.rate == 1)
            lines.push_back({part.key, part.value});
    return lines;
}
}

LVGiftLayer::LVGiftLayer(ObjectId building, Size size) : castle(building)
{
    setName("list");
    setSize(size);
    setDelegateClass([this] { return GetAllResourceCell(); });
    shopMgr().addModuleEventListener(this, [this](auto &) { refreshWithLine(); });
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &change) {
        if (change.ObjectID == castle.ObjectID)
            refreshWithLine();
    });
}

TableViewController::Rows LVGiftLayer::GetAllResourceCell() const
{
    const BuildingItem *building = cityMgr().GetBuilding(castle);
    // Without the building the level counts as 0: the first four places may show, and a gift that
    // needs level 1 is locked.
    const int level = building ? building->Lv : 0;
    Rows rows;
    int place = 0;
    for (const ShopGoods &sent : shopMgr().GetShopInfo(CITY_LV_REWARD_SHOP_ITEM)) {
        const ShopGoods *gift = ShopLT::GetGoods(sent.Index);
        // place must be counted first, so that gifts skipped as bought or unknown still use up
        // theirs. At level 3 the places 1 to 7 pass and the 8th is left out.
        if (++place > level + LevelsAhead || !gift || sent.bought >= sent.LimitCount)
            continue;
        const int needed = int(valueOf(gift->Cond, Build_Cate::Build_Castle));
        const LVGiftCell::Gift row{sent.Index, needed, level < needed, linesOf(*gift)};
        // The row must be told the same height that showLines will give the card, hence the shared
        // formula and the same lines.
        rows.push_back(tableRow<LVGiftCell>(row, {.cellHeight = GoodsCard::heightFor(row.lines.size())}));
    }
    return rows;
}
