/*
 * Merges gems or materials from the bag into the next higher one. GetAllResourceCell rebuilds the
 * grid, settles which thing is chosen and passes it to showItem, which fills the labels and slots
 * and keeps the id in shown. The combine button works from shown, asks for a number when more than
 * one merge is possible, and ends in combine. There an animation plays under a touch shield before
 * the order goes to equipCardMgr, and the list is refreshed when the bag changes.
 */
#include "game/screens/forge/gems/ObjCombineController.h"
#include "engine/anim/Armature.h"
#include "engine/tree/Action.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/screens/goods/ObjectCell.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/goods/ResourceUseLayer.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/messages.h"

namespace
{
std::int64_t owned(std::int64_t id)
{
    return std::int64_t(bagMgr().GetCountByOID(id));
}
}

// Any category but GEM is treated as materials.
ObjCombineController::ObjCombineController(int category) : isGems(category == GEM) {}

void ObjCombineController::loadView()
{
    setTitle(i18n(isGems ? "gem_combine" : "material_combine"));
    load("baoshi.csb");
    btn_buy->setText(i18n(isGems ? "btn_title_buy_gem" : "btn_title_buy_material"), "button_small");
    btn_buy->onTap([this] { openGetMore(isGems ? GEM_GET_MORE_SHOP_ITEM : MATERIAL_GET_MORE_SHOP_ITEM); });
    btn_combine->onTap([this] { btnCombineCallback(); });
    btn_info->onTap([this] {
        explain(i18n(isGems ? "info_gem" : "info_material"), i18n(isGems ? "desc_gem" : "desc_materials"),
                WindowType::Default);
    });
    part<Label>("lab_list").setText(i18n(isGems ? "gems_list" : "materials_list"));
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    bagMgr().addModuleEventListener(this, [this](const auto &) { list->refreshWithLine(); });
    gViewEvent().on(this, event_combine_gem_success, [this] { list->refreshWithLine(); });
}

// The shield hangs in the window, not in this page, so it would stay and go on taking touches if
// the page closed during the animation.
void ObjCombineController::onCleanup()
{
    SimpleControllerBase::onCleanup();
    removeShield();
}

TableViewController::Rows ObjCombineController::GetAllResourceCell()
{
    std::vector<BagEntry> entries = EquipGemLogic::GetMergeList(isGems ? GEM : MATERIAL);
    // Orange things are dropped before the choice is made, because chosen points into entries and
    // a later erase could leave it dangling.
    std::erase_if(entries, [](const BagEntry &entry) { return entry.Color == Colors::ORANGE; });
    const BagEntry *chosen = choice.among(entries);
    // Runs on each rebuild, so the slots follow the bag; 0 brings up the prompt to select
    // something.
    showItem(chosen ? chosen->GoodID.ObjectID : 0);

    std::vector<TableRow> cells;
    for (const BagEntry &entry : entries)
        cells.push_back(tableRow<ObjectCell>(ObjectChoice{entry, &entry == chosen, [this, id = entry.GoodID] {
                                                              choice.thing = id;
                                                              moveMark(*list);
                                                          }}));
    return fourInARow(std::move(cells));
}

void ObjCombineController::showItem(std::int64_t id)
{
    // Set first, since showSlots reads it for the pictures of the ingredients.
    shown = id;
    const bool isTop = isGems ? EquipGemLogic::CheckGemMaxLv(id) : EquipGemLogic::CheckMaterialMaxColor(id);
    // 0 means that there is nothing to merge into, which empties the result line and keeps the
    // button off.
    const std::int64_t target = isTop ? 0 : EquipGemLT::GetGemMergeID(id);
    lab_name->setText(id ? DescriptionLT::GetName(id) : "");
    lab_level->setText(getGoodsLevel(id));
    lab_prompt->setVisible(!id || isTop);
    lab_prompt->setText(isTop ? i18n(isGems ? "max_level_gem" : "max_quality_material")
                              : i18n(isGems ? "select_gem" : "select_material"));
    const int level = isGems ? EquipGemLT::GetGemLV(target) : EquipGemLT::GetMaterialRank(target);
    lab_result->setText(target ? labelled(i18n("after_synthesis"), levelAndName(level, id)) : "");

    // Too few of a thing that can be merged still show their slots, but with an empty result and a
    // disabled button.
    const bool isReady = target && owned(id) >= CombineCount;
    panel_slots->setVisible(id && !isTop);
    showSlots(owned(id), isReady ? target : 0);
    btn_combine->setEnabled(isReady);
    btn_combine->setTakes(id);
}

void ObjCombineController::showSlots(std::int64_t ingredients, std::int64_t result)
{
    const auto fill = [](Panel &slot, std::int64_t id) {
        showFramed(slot, id);
        if (!id)
            slot.setPicture("field.png");
    };
    // Slots are numbered from 1. With 3 owned, the first three show the thing and the fourth gets
    // the empty field; a larger stock just fills them all.
    for (int slot = 1; slot <= CombineCount; ++slot)
        fill(part<Panel>("panel_obj_" + std::to_string(slot)), slot <= ingredients ? shown : 0);
    fill(*panel_obj_combine, result);
    // The pulse may be stopped halfway through a fade, so the opacity is put back to full before a
    // new one starts. One round takes 1.5 + 0.5 + 0.5 = 2.5.
    panel_obj_combine->stopActions();
    panel_obj_combine->setOpacity(255);
    if (result)
        panel_obj_combine->run(forever(sequence(wait(1.5), fadeOut(0.5), fadeIn(0.5))));
}

void ObjCombineController::btnCombineCallback()
{
    choice.thing = shown; // though he may not have tapped it
    // Whole merges only: 11 owned at four each give 2. With 0 or 1 there is no number to choose,
    // so no dialog opens, and combine itself turns 0 away.
    const std::int64_t most = owned(shown) / CombineCount;
    if (most <= 1)
        return combine(shown, most);
    // The item is copied, since a refresh of the list can change shown while the dialog is open.
    const std::function chosen = [this, item = shown](std::int64_t count) { combine(item, count); };
    make<ResourceUseLayer>(ResourceUseLayer::Contents{.title = i18n("btn_title_combine"),
                                                      .itemId = shown,
                                                      .buyType = ResourceUseLayer::Combine,
                                                      .count = owned(shown),
                                                      .slideNum = most,
                                                      .maxNum = most,
                                                      .callback = heldBy(this, chosen)})
        ->open();
}

// The order goes out when the player has seen them melt.
void ObjCombineController::combine(std::int64_t item, std::int64_t count)
{
    const std::int64_t target = EquipGemLT::GetGemMergeID(item);
    // An existing shield means that a merge is under way, so a second one can't start before the
    // first order is sent.
    if (!target || count < 1 || shield || !isRunning())
        return;
    playSoundDeffect(Sound::Synthesis);
    shield = make<Node>();
    shield->setName("combine_shield");
    shield->setSize(size());
    shield->setTouchEnabled(true);
    addWidgetToCurWindow(shield, Layer::Topmost);

    panel_obj_combine->stopActions();
    panel_obj_combine->setOpacity(255);
    auto flash = make<Armature>("baoshihecheng_xiugai");
    flash->setPosition(panel_obj_combine->size().center());
    flash->onComplete([flash = flash.get()](const auto &) { flash->removeFromParent(); });
    flash->play("Animation1", Play::Once);
    panel_obj_combine->addChild(flash);

    // The bag may change during the wait, so the stock is checked again: 2 merges need 8. The
    // shield goes first, so that it is gone on the early return too.
    after(1, [=, this] {
        removeShield();
        if (owned(item) < count * CombineCount)
            return;
        WaitingView::startWaiting();
        equipCardMgr().MergeGemOrMaterial(target, count);
    });
}

void ObjCombineController::removeShield()
{
    // Does nothing without a shield, so both combine and onCleanup may call it in either order.
    if (shield)
        std::exchange(shield, nullptr)->removeFromParent();
}
