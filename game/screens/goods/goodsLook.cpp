/*
 * Finds the name, description, frame and picture for an id, and puts them into windows and
 * buttons. An id may be that of shop goods or of an object: shownObject turns the first into the
 * second, and shownName and purposeOf go through it themselves. The functions for frames, icons
 * and levels take the object id as it is, so callers with goods have to convert it first.
 */
#include "game/screens/goods/goodsLook.h"
#include "engine/base/find.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/rules/goods/frames.h"
#include <algorithm>

namespace
{
// Frames by category, used for objects that have no quality frame.
constexpr std::pair<int, const char *> grounds[] = {
    {FOOD, "goods_green.png"},
    {WOOD, "goods_green.png"},
    {STONE, "goods_green.png"},
    {ORE, "goods_green.png"},
    {SILVER, "goods_green.png"},
    {FOOD_PACKAGE, "goods_green.png"},
    {WOOD_PACKAGE, "goods_green.png"},
    {STONE_PACKAGE, "goods_green.png"},
    {ORE_PACKAGE, "goods_green.png"},
    {SLIVER_PACKAGE, "goods_green.png"},
    {SEEP_UP_ITEM, "goods_purple.png"},
    {EXPEDITION_ITEM, "goods_purple.png"},
    {BUFF_ITEM, "goods_blue.png"},
    {GOLD, "goods_orange.png"},
    {GOLD_PACKAGE, "goods_orange.png"},
    {ANOTHER_PACKAGE, "goods_blue.png"},
    {ALLIANCE_GIFT_PACKAGE, "goods_orange.png"},
};
// Compared with the object's id, not with its category as in grounds.
constexpr int large[] = {SILVER, GOLD, FOOD, WOOD, STONE, ORE, SLAVE_COUNT, CHIP_COIN};
}

// An id that belongs to no goods comes back unchanged, so object ids can be passed, too. Of goods
// with several results the first one stands for all.
std::int64_t shownObject(std::int64_t id)
{
    const ShopGoods *goods = ShopLogic::GetGoods(int(id));
    return goods ? goods->Result.front().key : id;
}

std::string shownName(std::int64_t id)
{
    const std::string name = DescriptionLT::GetName(shownObject(id));
    const ShopGoods *goods = ShopLogic::GetGoods(int(id));
    // The number is added only for a single result of more than one piece. Ten of a thing are
    // named with the 10; one piece, or a mix of things, keeps the plain name.
    if (!goods || goods->Result.size() != 1 || goods->Result.front().value <= 1)
        return name;
    return severalOf(name, convertkDecimalStyle(std::int64_t(goods->Result.front().value)));
}

std::string purposeOf(std::int64_t id, const TimeInfo *wait)
{
    const std::int64_t thing = shownObject(id);
    // An item of 600 seconds on a wait with 250 left gets the warning with 250; if both are equal,
    // nothing is wasted and the description stays.
    if (!wait || wait->remaining() >= valueIn(ObjectLT::GetSpeedUps(), thing))
        return DescriptionLT::GetDes(thing);
    return i18n("speedup_too_long", {{"time", getTimeStringBySeconds(wait->remaining())}});
}

std::string getGoodsFrame(std::int64_t ObjectID)
{
    // Quality comes before category; a category that isn't in the table gets the material frame.
    if (const std::string frame = getQualityFrame(ObjectID); !frame.empty())
        return frame;
    const std::int64_t category = ItemLibClassify::GetCateIDOID(ObjectID);
    for (const auto &[kind, frame] : grounds)
        if (kind == category)
            return frame;
    return "icon_material.png";
}

std::string getLargeIcon(std::int64_t ObjectID)
{
    const bool isBig = std::ranges::find(large, ObjectID) != std::end(large);
    return DescriptionLT::GetIcon(ObjectID, {.isBig = isBig});
}

void showGoods(Node &window, std::int64_t ObjectID)
{
    window.part<Panel>("img_item_bg").setPicture(getGoodsFrame(ObjectID));
    window.part<Sprite>("img_item_icon").setPicture(DescriptionLT::GetIcon(ObjectID));
    window.part<Label>("lab_desc").setText(DescriptionLT::GetName(ObjectID));
    window.part<Label>("lab_detail").setText(DescriptionLT::GetDes(ObjectID));
}

// Keeps the owned count on a button up to date with the bag. It can be called again for another
// object; id 0 clears icon and note.
void showTaken(Button &button, std::int64_t ObjectID)
{
    constexpr const char *Watch = "taken";
    // The former watcher must go, or its listener would go on writing the count of the earlier
    // object.
    if (Node *former = button.find(Watch))
        former->removeFromParent();
    const auto show = [&button, ObjectID] {
        const auto owned = ObjectID ? std::int64_t(bagMgr().GetCountByOID(ObjectID)) : 0;
        if (Label *words = button.label()) {
            words->setIcon(owned ? DescriptionLT::GetIcon(ObjectID) : "");
            words->setNote(owned ? labelled(i18n("items_own"), owned) : "");
        }
    };
    // The listener is registered for a child of the button, not the button itself, so that it can
    // be found by name and replaced.
    const auto watch = make<Node>();
    watch->setName(Watch);
    bagMgr().addModuleEventListener(watch.get(), [show](auto &) { show(); });
    button.addChild(watch);
    show();
}

// Level 0 stands for none and gives an empty text, by which nameWithLevel decides; a gem of level
// 3 gives "LV.3".
std::string getGoodsLevel(std::int64_t ObjectID)
{
    const std::int64_t category = ItemLibClassify::GetCateIDOID(ObjectID);
    const int level = category == GEM        ? EquipGemLT::GetGemLV(ObjectID)
                      : category == MATERIAL ? EquipGemLT::GetMaterialRank(ObjectID)
                                             : 0;
    return level ? "LV." + std::to_string(level) : "";
}

std::string nameWithLevel(std::int64_t ObjectID)
{
    const std::string level = getGoodsLevel(ObjectID), name = DescriptionLT::GetName(ObjectID);
    return level.empty() ? name : ofLevel(level, name);
}
