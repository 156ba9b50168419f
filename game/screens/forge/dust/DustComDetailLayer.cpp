/*
 * Lets the player gather materials to be made of dust, then sends one request for each. choices is
 * the state that the rest follows from: left() takes its costs off what the player owns, and
 * refreshView() redraws the page from both. addCells() makes the cells once, and cell n shows
 * choice n, so choices must not outgrow cells. Nothing is spent before confirm(), which sends the
 * requests and closes the page when an answer comes.
 */
#include "game/screens/forge/dust/DustComDetailLayer.h"
#include "engine/base/whole.h"
#include "engine/files/Preferences.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/screens/forge/forgeLook.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/numberColors.h"
#include "game/ui/placing.h"
#include <algorithm>

namespace
{
constexpr const char *LevelKey = "dust_Com_detail_material_lv";

std::string buttonName(int button)
{
    return "btn_material_" + std::to_string(button);
}

void showAmount(Label &label, std::int64_t left, std::int64_t need)
{
    label.setText(outOf(convertSousandToK(double(left)), need));
    label.setColor(left < need ? missingColor() : plainColor());
}

// A slot with an id above 0 holds an order, the same test that DustComCell uses.
std::int64_t orders()
{
    return std::ranges::count_if(dustMgr().GetDustItemList(),
                                 [](const DustSlot &slot) { return slot.id > 0; });
}

// How good a material is, from 1 to 5.
std::string MaterialLvTye(int level)
{
    return level >= 1 && level <= 5 ? i18n("material" + std::to_string(level)) : "";
}
}

DustComDetailLayer::Cost DustComDetailLayer::costOf(int position)
{
    // A position without a row costs nothing.
    const MaterialCombineRow *row = EquipGemLT::GetMaterialCombine(position);
    return row ? Cost{row->dust, row->slaves} : Cost();
}

void DustComDetailLayer::loadView()
{
    setTitle(i18n("dust"));
    load("dustComselect.csb");
    // The stored level is forced into range because positionOf() computes with it: a stored 0
    // becomes 1.
    level = std::clamp(int(preferences().integer(LevelKey, 1)), 1, MaterialGrades);
    preferences().set(LevelKey, std::int64_t(level));
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refreshView(); });
    bagMgr().addModuleEventListener(this, [this](auto &) { refreshView(); });

    part<Sprite>("img_dust").setPicture(DescriptionLT::GetIcon(Dust_COUNT));
    part<Label>("lab_dust_name").setText(DescriptionLT::GetName(Dust_COUNT));
    part<Label>("lab_slave_name").setText(DescriptionLT::GetName(SLAVE_COUNT));
    btn_lower->onTap([this] { turnLevel(-1); });
    btn_higher->onTap([this] { turnLevel(1); });
    for (int button = 1; button <= MaterialsOfAGrade; ++button)
        part<Button>(buttonName(button)).onTap([this, button] { choose(positionOf(button)); });
    bottom->setButtons({{i18n("btn_title_sure"), [this] { confirm(); }}});
    // The cells come first, since refreshView() fills and counts them.
    addCells();
    refreshView();
}

// In two rows; where the screen is short, in one that scrolls and is as long as what is chosen.
void DustComDetailLayer::addCells()
{
    // With 4 slots unlocked and 1 order, 3 are free. The clamp comes before the cast, as a
    // negative number would turn into a huge unsigned one.
    const auto free =
        std::size_t(std::clamp<std::int64_t>(dustMgr().GetDustIsUnlockItemCount() - orders(), 0, DustSlots));
    const bool isShort = ReturnHW();
    list_chosen->setVisible(isShort);
    part("panel_slots").setVisible(!isShort);
    part("lab_material").setVisible(!isShort);
    for (std::size_t at = 0; at < free; ++at) {
        cells.push_back(make<DustComCell>([this, at] { remove(at); }));
        if (!isShort)
            part("panel_slot_" + std::to_string(at + 1)).addChild(cells.back());
    }
}

int DustComDetailLayer::positionOf(int button) const
{
    // Positions run on through the grades from 1. If a grade had 4 materials, button 3 at level 2
    // would be position 7.
    return (level - 1) * MaterialsOfAGrade + button;
}

DustComDetailLayer::Cost DustComDetailLayer::left() const
{
    Cost rest{std::int64_t(bagMgr().GetCountByOID(Dust_COUNT)),
              whole(cityMgr().city().GetResourceCount(SLAVE_COUNT))};
    // A position chosen twice is paid twice.
    for (const int position : choices) {
        rest.dust -= costOf(position).dust;
        rest.slaves -= costOf(position).slaves;
    }
    return rest;
}

void DustComDetailLayer::turnLevel(int by)
{
    // Wraps at both ends: one below level 1 is the top grade, one above the top is 1. Adding
    // MaterialGrades keeps the remainder from going negative.
    level = (level - 1 + by + MaterialGrades) % MaterialGrades + 1;
    refreshView();
}

void DustComDetailLayer::refreshView()
{
    lab_level->setText(MaterialLvTye(level));
    for (int button = 1; button <= MaterialsOfAGrade; ++button)
        showFramed(part<Button>(buttonName(button)), EquipGemLT::DustMaterileList(positionOf(button)));
    // The amounts are measured against the last material of the grade; choose() tests the cost of
    // the one that is tapped.
    const Cost need = costOf(positionOf(MaterialsOfAGrade));
    showAmount(*lab_dust, left().dust, need.dust);
    showAmount(*lab_slave, left().slaves, need.slaves);

    for (std::size_t at = 0; at < cells.size(); ++at) {
        cells[at]->setVisible(at < choices.size());
        if (at < choices.size())
            cells[at]->setData({.id = choices[at], .isUnlock = true});
    }
    lab_chosen->setText(outOf(choices.size(), cells.size()));
    part("lab_nothing").setVisible(choices.empty());
    bottom->button(1).setEnabled(!choices.empty());
}

void DustComDetailLayer::choose(int position)
{
    // Measured against what earlier choices leave over; having exactly enough will do.
    if (const Cost need = costOf(position); left().dust < need.dust || left().slaves < need.slaves)
        return say(i18n("tip_errdefine_3931"));
    if (choices.size() >= cells.size())
        return say(i18n("tip_errdefine_3113"));
    choices.push_back(position);
    refreshView();
    // Only the scrolling list takes cells as they are needed; in the two rows they already sit in
    // their panels. The refresh before this has given the new cell its data.
    if (list_chosen->isVisible()) {
        const Ref<DustComCell> &cell = cells[choices.size() - 1];
        list_chosen->addItem(cell);
        list_chosen->reveal({cell->position().x, cell->position().y, cell->width(), cell->height()}, 0.2);
    }
}

void DustComDetailLayer::remove(std::size_t choice)
{
    if (choice >= choices.size())
        return;
    choices.erase(choices.begin() + std::ptrdiff_t(choice));
    // The last cell in use leaves, not the one that was tapped: removing choice 0 of 3 takes out
    // cells[2], and refreshView() moves the other choices up.
    list_chosen->removeItem(*cells[choices.size()]);
    refreshView();
}

void DustComDetailLayer::confirm()
{
    WaitingView::startWaiting(&bottom->button(1));
    preferences().set(LevelKey, std::int64_t(level));
    for (const int position : choices)
        dustMgr().ReqComMaterial(position);
    gViewEvent().on(this, event_Combining_frame_back, [this] { closePage(*this); });
    // The line may have swallowed that answer.
    gViewEvent().on(this, event_dust_itemList_back, [this, before = orders()] {
        if (orders() > before)
            closePage(*this);
    });
}
