/*
 * Shows one design with its materials, keeps the page in step with the bag and the forge queue,
 * and sends the order to forge. The methods share design: refreshGoods() builds it anew,
 * selectMaterial() overwrites one of its slots, and getMaterialList() turns it into the list
 * behind the odds, the buttons and the order. A change of slots goes through showSlots(), which
 * ends in setCraftBtn(), while setBottom() follows the running job alone. A tap on either craft
 * button passes through forge(), which may refuse or ask, before order() sends anything.
 */
#include "game/screens/forge/craft/CraftLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/forge/forgeLook.h"
#include "game/screens/goods/PropGetController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/numberColors.h"
#include "game/ui/payGold.h"
#include "game/ui/placing.h"

namespace
{
// The layout's buttons run from btn_slot_1 to btn_slot_4, and refreshGoods() cuts the design's
// list to this length.
constexpr std::size_t Slots = 4;

bool isMaterial(std::int64_t id)
{
    return ItemLibClassify::GetCateIDOID(id) == MATERIAL;
}

void getMoreMaterials()
{
    openGetMore(MATERIAL_GET_MORE_SHOP_ITEM);
}
}

CraftLayer::CraftLayer(std::int64_t id) : design(EquipGemLogic::GetDesign(id)) {}

void CraftLayer::loadView()
{
    setTitle(i18n("more_help_equipcraft"));
    load("duan_zao_jie_mian.csb");
    showFramed(*img_equip, design.equipID);
    showPost(*this, design.equipID);
    lab_name->setText(DescriptionLT::GetName(design.equipID));
    lab_hero->setText(labelled(i18n("hero_big_name"), postNameOf(design.equipID)));
    lab_quality_info->setVisible(!design.isOrange && !ReturnHW());
    // Made before the first refreshGoods(), since showSlots() writes to it.
    odds = make<EquipQualityRateView>(panel_rate->size(), design.equipID, design.isOrange);
    panel_rate->addChild(odds);
    bar_time->hideBackground();
    bar_time->setCancelTip(i18n("cancel_craft_tip"));

    for (std::size_t slot = 0; slot < Slots; ++slot)
        slotButton(slot).onTap([this, slot] { btnClickCheck(slot); });
    btn_craft->onTap([this] { forge(false); });
    btn_craft_now->onTap([this] { forge(true); });
    gViewEvent().on(this, event_merge_equipment_success, [this] { refreshGoods(); });
    // A job that merely changes touches only the bottom, where its time stands. Any other change
    // of the merge queue also rebuilds the materials, which discards what the player picked.
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        if (change.queueType != EquipMergeProQue)
            return;
        if (change.type != OperateType::CHANGE)
            refreshGoods();
        setBottom();
    });
    // New prices need only the buttons; a full refresh would throw away the chosen colours.
    whenPricesChange(*this, [this] { setCraftBtn(); });
    refreshGoods();
    setBottom();
    addGuide();
}

void CraftLayer::onEnter()
{
    SimpleControllerBase::onEnter();
    // Before loadView() has made odds there is nothing to refresh, and showSlots() would reach
    // through a null reference.
    if (odds)
        refreshGoods();
}

// The forging sound loops until it is stopped by its handle, so it has to be ended here along with
// the fires.
void CraftLayer::onCleanup()
{
    SimpleControllerBase::onCleanup();
    showFires(false);
}

// Runs last in loadView(), because the button that the guide points at depends on the enabled
// state that setCraftBtn() has set by then. The choice is kept by value, so the guide's tap orders
// in the same way as the button it marks.
void CraftLayer::addGuide()
{
    NewGuideMgr &guide = newGuideMgr();
    guide.SetGuideWidget(GuidePlace::FirstMaterial, slotButton(0), [this] { btnClickCheck(0); });
    const bool isInstant = btn_craft_now->isEnabled(); // without gold, the first piece takes a moment
    guide.SetGuideWidget(GuidePlace::CraftButton, isInstant ? *btn_craft_now : *btn_craft,
                         [=, this] { forge(isInstant); });
    if (guide.isGuide(GuidePlace::FirstMaterial) || guide.isGuide(GuidePlace::MissingMaterial) ||
        guide.isWaitingFor(GuidePlace::BackButton))
        guide.doNextStep();
}

// Slots count from 0 in the code and from 1 in the layout: slot 0 is btn_slot_1.
Button &CraftLayer::slotButton(std::size_t slot)
{
    return part<Button>("btn_slot_" + std::to_string(slot + 1));
}

// What went into the fire, in place of what the bag would offer next.
void CraftLayer::layOut(const PairList &materials)
{
    // Each unit gets a slot of its own: two of one material and one of another become three slots
    // of value 1. An orange design keeps its own list with its amounts.
    if (!design.isOrange) {
        design.cond.clear();
        for (const auto &[id, count] : materials)
            design.cond.insert(design.cond.end(), std::size_t(count), {id, 1, 1});
    }
    // Marks everything as owned in full, whatever the bag holds now.
    for (ForgeSlot &slot : design.cond)
        slot.own = slot.value;
}

// What the player has picked gives way to the best that there is.
void CraftLayer::refreshGoods()
{
    design = EquipGemLogic::GetDesign(design.equipID);
    for (const QueueOrder &job : equipCardMgr().GetQueueOrders(EquipMergeProQue))
        if (job.ObjectID == design.equipID)
            layOut(job.materialList);
    // Sorted after layOut(), so that a design's slots keep the same order whether they come from
    // the bag or from a job. If there are more than four, those with the greatest keys are cut
    // off.
    std::ranges::stable_sort(design.cond, {}, &ForgeSlot::key);
    design.cond.resize(std::min(design.cond.size(), Slots));
    lab_level->setText(labelled(i18n("hero_need_level"), design.retData.heroLevel));
    lab_level->setColor(heroMgr().GetMaxHeroLV() < design.retData.heroLevel ? missingColor() : plainColor());
    showSlots();
}

// Redraws everything that depends on the materials without rebuilding design, so a picked colour
// survives.
void CraftLayer::showSlots()
{
    for (std::size_t slot = 0; slot < Slots; ++slot) {
        slotButton(slot).setEnabled(slot < design.cond.size());
        if (slot < design.cond.size())
            setGoods(slot);
    }
    const PairList materials = getMaterialList();
    const bool isComplete = EquipGemLogic::makesDesign(design.equipID, materials);
    // An incomplete set gets empty odds, which the view shows as a chance of 0 for each quality.
    odds->setData(isComplete ? EquipGemLogic::GetRate(materials, design.isOrange) : ForgeOdds());
    setCraftBtn();
}

void CraftLayer::setGoods(std::size_t at)
{
    const ForgeSlot &slot = design.cond[at];
    Button &button = slotButton(at);
    showFramed(button, slot.key);
    if (!slot.isHeld() && !design.isOrange)
        button.setPicture("field.png");
    Label &count = button.part<Label>("lab_count");
    // An orange design shows the whole stock, such as 7 out of 5; for the others isHeld() counts
    // as 1 or 0.
    count.setText(outOf(design.isOrange ? slot.own : slot.isHeld(), slot.value));
    count.setColor(slot.isHeld() ? plainColor() : missingColor());

    Node &picture = button.part("img_icon");
    // Without this, each refresh would add one more endless blink, and a slot that has since been
    // filled would go on fading.
    picture.stopActions();
    picture.setOpacity(slot.isHeld() ? 255 : 0);
    if (!slot.isHeld())
        picture.run(forever(sequence(fadeIn(1), fadeOut(1))));
}

// A slot without material stays in the list with a count of 0, so there is one entry for each
// slot. Two slots with the same key remain two entries.
PairList CraftLayer::getMaterialList() const
{
    PairList list;
    for (const ForgeSlot &slot : design.cond)
        list.push_back({slot.key, slot.own > 0 ? double(slot.value) : 0});
    return list;
}

// Asks for the conditions afresh instead of reading design.retData, so it can follow new prices on
// its own. The two ways differ in their test: lack of silver blocks only the timed one, while the
// instant one needs gold of at least its price.
void CraftLayer::setCraftBtn()
{
    const ForgeConditions needs = EquipGemLogic::CheckMergeCond(design.equipID);
    lab_time->setText(getTimeStringBySeconds(EquipGemLogic::GetMergeTime(design.equipID)));
    lab_gold->setText(convertkDecimalStyle(needs.InstantCraft));
    lab_silver->setText(convertkDecimalStyle(std::int64_t(needs.silver)));
    lab_silver->setColor(needs.silverEnough ? plainColor() : missingColor());

    const bool isComplete = EquipGemLogic::makesDesign(design.equipID, getMaterialList());
    btn_craft->setEnabled(isComplete && needs.silverEnough);
    btn_craft_now->setEnabled(isComplete && needs.InstantCraft <= playerMgr().GetGoodsCount(GOLD));
}

// While this design is being forged, its time stands in place of the buttons.
void CraftLayer::setBottom()
{
    const auto time = equipCardMgr().GetForgeTime(design.equipID);
    bar_time->setTimeInfo(time);
    bar_time->setVisible(bool(time));
    panel_buttons->setVisible(!time);
    // Touch is switched apart from setEnabled(), which showSlots() uses for slots that the design
    // does not have.
    for (std::size_t slot = 0; slot < Slots; ++slot)
        slotButton(slot).setTouchEnabled(!time);
    showFires(bool(time));
}

void CraftLayer::showFires(bool burning)
{
    // Whether fires is empty tells if they burn. setBottom() runs on each change of the queue, and
    // without this check it would stack new flames and start the sound again.
    if (burning == !fires.empty())
        return;
    if (!burning) {
        // The member is emptied before the nodes go, so the state already reads as out.
        for (const Ref<Armature> &fire : std::exchange(fires, {}))
            fire->removeFromParent();
        return stopDeffect(forgeSound);
    }
    const auto light = [this](Node &place, const char *movement, Vec2 at) {
        fires.push_back(make<Armature>("zhuangbeidazao"));
        fires.back()->setPosition(at);
        fires.back()->play(movement, Play::Loop);
        place.addChild(fires.back());
    };
    for (std::size_t slot = 0; slot < Slots; ++slot)
        light(slotButton(slot), "penghuo", slotButton(slot).size().center());
    light(*img_equip, "xuanwo", img_equip->size().center());
    forgeSound = playSoundDeffect(Sound::Craft, true);
}

void CraftLayer::btnClickCheck(std::size_t slot)
{
    // The guide calls this for slot 0 directly, past the disabled state of the button, so the
    // range is checked here too.
    if (slot >= design.cond.size())
        return;
    // An orange design's materials are fixed; a tap only tells about them.
    if (!design.isOrange)
        return selectMaterial(slot);
    const std::int64_t id = design.cond[slot].key;
    popUnlockTip(isMaterial(id) ? DescriptionLT::GetDes(id) : DescriptionLT::GetName(id), {id});
}

// The slot's material in its four colours, the best first.
void CraftLayer::selectMaterial(std::size_t slot)
{
    const auto colours = EquipGemLT::GetReplaceMaterial(design.cond[slot].key);
    if (!colours)
        return;
    const Ref<Node> root = layouts().make("cai_liao_xuan_ze.csb", size());
    addChild(root, 101);
    Panel *picker = &root->part<Panel>("panel_picker");
    picker->setPressFeedback(false);
    const auto close = [picker] { picker->removeFromParent(); };
    picker->onTap(close);
    gViewEvent().addBackSecondEventView(picker, close);
    root->part<Label>("lab_need")
        .setText(labelled(i18n("need_material"), DescriptionLT::GetName(colours->front())));

    for (std::size_t entry = 1; entry <= colours->size(); ++entry) {
        // Reads the list from its end: with four colours, button 1 takes index 3 and button 4
        // takes index 0.
        const std::int64_t id = colours->at(colours->size() - entry);
        const auto owned = std::int64_t(bagMgr().GetCountByOID(id));
        // Slots that already hold this colour are taken off, the tapped one included: with 3 in
        // the bag and 2 in slots, 1 is available. The floor of 0 covers slots that count more than
        // the bag holds.
        const auto used = std::ranges::count_if(
            design.cond, [id](const ForgeSlot &each) { return each.key == id && each.own > 0; });
        const std::int64_t available = std::max<std::int64_t>(0, owned - used);
        Button &button = root->part<Button>("btn_material_" + std::to_string(entry));
        showFramed(button, id);
        button.part<Label>("lab_count").setText(convertThousandToK(double(available)));
        button.onTap([=, this] {
            picker->removeFromParent();
            if (available == 0)
                return getMoreMaterials();
            // Followed by showSlots() and not refreshGoods(), which would put the best material
            // back over this pick.
            design.cond[slot] = {id, 1, owned};
            showSlots();
        });
    }
    // The guide's tap leads to more materials whatever the count on the first button is.
    newGuideMgr().SetGuideWidget(GuidePlace::MissingMaterial, root->part("btn_material_1"), [picker] {
        picker->removeFromParent();
        getMoreMaterials();
    });
}

// Nobody loses what he wears unasked.
void CraftLayer::forge(bool isInstant)
{
    // Only an orange design uses up a source piece. If no piece is found or nobody wears it, the
    // order goes out without a question.
    const ObjectId source = design.isOrange ? EquipGemLogic::GetSourcePiece(design.equipID) : ObjectId();
    const EquipCardItem *piece = equipCardMgr().GetEquipInfo(source);
    const HeroItem *wearer = piece && piece->wearer ? heroMgr().GetHeroItemByID(*piece->wearer) : nullptr;
    if (!wearer)
        return order(isInstant, source);
    // Tested before asking, so nobody agrees to something that is then refused.
    if (EquipGemLogic::isOnTheMarch(source))
        return popUnlockTip(i18n("unload_equip_hero_tip"));
    ask(i18n("forge_worn_piece",
             {{"hero", wearer->GetName()}, {"piece", DescriptionLT::GetName(source.ObjectID)}}),
        this, [=, this] { order(isInstant, source); });
}

void CraftLayer::order(bool isInstant, ObjectId source)
{
    // Read only now, after any question has been answered. Entries that are no materials are
    // dropped; an orange design's source piece travels as an argument of its own.
    PairList materials = getMaterialList();
    std::erase_if(materials, [](const IdValue &entry) { return !isMaterial(entry.id); });
    if (isInstant)
        WaitingView::startWaiting(&*btn_craft_now);
    else
        panel_buttons->setVisible(false); // the other would forge one more
    // setBottom() looks at the running job again: without one, the hidden buttons come back.
    whenOver(this, [this] { setBottom(); });
    if (design.isOrange)
        equipCardMgr().MergeEquipOrange(design.equipID, isInstant, materials, source);
    else
        equipCardMgr().MergeEquip(design.equipID, isInstant, materials);
}
