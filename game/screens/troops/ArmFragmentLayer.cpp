/*
 * Shows one kind of troop with its level, the price of the next step and a preview of what higher
 * levels bring, and sends the order to unlock or strengthen it. News of troops or of the bag runs
 * fill, which repaints the name, the button and the costs and then calls preview. preview settles
 * the previewed level before it refreshes the list, because GetAllResourceCell compares that level
 * with the present one. An order changes no values by itself: they change when its answer comes
 * back as news.
 */
#include "game/screens/troops/ArmFragmentLayer.h"
#include "engine/text/Label.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/troops/BarracksLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

namespace
{
// A line of the preview: a value with its rise, and for special properties a chance with its rise.
struct PreviewLine {
    // val and addVal are the value and its rise, change and addPer the chance and its rise. tip is
    // set for a property that the troop doesn't have yet. A text left empty blanks its label,
    // which also clears what a reused cell showed before.
    std::string des, val, addVal, change, addPer, tip;
};

class ArmFragmentCell : public LayoutNode
{
public:
    ArmFragmentCell() { UseCSBFile("arm_info_cell.csb"); }

    void setData(const PreviewLine &line)
    {
        lab_des->setText(line.des);
        lab_val->setText(line.val);
        lab_add_val->setText(line.addVal);
        lab_change->setText(line.change);
        lab_add_per->setText(line.addPer);
        lab_tip->setText(line.tip);
    }

private:
    Part<Label> lab_des{this, "lab_des"}, lab_val{this, "lab_val"}, lab_add_val{this, "lab_add_val"},
        lab_change{this, "lab_change"}, lab_add_per{this, "lab_add_per"}, lab_tip{this, "lab_tip"};
};

// A heading takes the same line as an entry but uses just three of its texts, as the names of the
// columns.
class ArmFragmentTitle : public LayoutNode
{
public:
    ArmFragmentTitle() { UseCSBFile("arm_info_title.csb"); }

    void setData(const PreviewLine &line)
    {
        lab_des->setText(line.des);
        lab_val->setText(line.val);
        lab_change->setText(line.change);
    }

private:
    Part<Label> lab_des{this, "lab_des"}, lab_val{this, "lab_val"}, lab_change{this, "lab_change"};
};

constexpr TableRow::Options TitleRow{.cellHeight = 44}, EntryRow{.cellHeight = 40};

PreviewLine propertyLine(std::int64_t troop, int id, int level, int previewed)
{
    // A bonus of 0.10 now and 0.15 at the previewed level gives a plus with the percentage of
    // 0.05; an equal or lower one gives no text.
    const auto rise = [](double before, double after) {
        return after > before ? "+" + convertPercent(after - before) : "";
    };
    const SpecialProperty now = TroopLT::GetExProperty(troop, level, id),
                          then = TroopLT::GetExProperty(troop, previewed, id);
    PreviewLine line{.des = DescriptionLT::GetName(id),
                     .addVal = rise(now.bonus, then.bonus),
                     .addPer = rise(now.chance, then.chance)};
    // Without an id the troop lacks the property at its present level, so the line names the level
    // that unlocks it in place of a value.
    if (now.id) {
        line.val = convertPercent(now.bonus);
        line.change = convertPercent(now.chance);
    } else {
        line.tip = i18n("unLock_tip", {{"lv", TroopLT::GetExPropertyLv(troop, id)}});
    }
    return line;
}
}

ArmFragmentLayer::ArmFragmentLayer(std::int64_t troopID)
    : WindowBase(
          {.title = i18n("arm_fragment_title"), .wType = WindowType::Custom, .Cheight = 630, .paper = true}),
      troop(troopID),
      topLevel(TroopLT::GetTroopTopLv(troopID))
{
    load("arm_fragment.csb");
    img_arm_icon->setTroop(troop);
    btn_use->onTap([this] { btnUseCallback(); });
    btn_left->onTap([this] { preview(previewed - 1); });
    btn_right->onTap([this] { preview(previewed + 1); });
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    gViewEvent().on(this, {event_arm_strengthen_back, event_new_troop_unlock_back}, [this] { fill(); });
    // Also when the line has swallowed the answer to an order.
    barracksMgr().addModuleEventListener(this, [this](auto &) { fill(); });
    // The bag counts too, since the fragments in it are shown against the price.
    bagMgr().addModuleEventListener(this, [this](auto &) { fill(); });
    fill();
}

int ArmFragmentLayer::level() const
{
    // A troop at level 0 counts as 1, so there is a level to compare with. The inner max keeps the
    // bounds in order, as clamp is undefined when the upper one is below the lower: a topLevel of
    // 0 gives the range 1 to 1.
    return std::clamp(barracksMgr().getTroopLv(troop), 1, std::max(topLevel, 1));
}

void ArmFragmentLayer::fill()
{
    const bool unlocked = barracksMgr().CheckTroopLock(troop);
    lab_name->setText(DescriptionLT::GetName(troop) + (unlocked ? " LV." + std::to_string(level()) : ""));
    btn_use->setText(i18n(unlocked ? "strengthen_title" : "alliance_open_help_slot"), "button_small");
    btn_use->label()->setNote(unlocked && level() < topLevel ? i18n("strengthen_to", {{"lv", level() + 1}})
                                                             : "");
    btn_use->setEnabled(BarracksLogic::IsCanStrengthen(troop));
    btn_use->setTakes(unlocked ? level() + 1 : 1); // the next level costs more
    showCosts();
    // exchange stores the present level and hands back the one shown before. If both are the same,
    // as when just the bag has changed, the player keeps the preview he has chosen. After a rise
    // from 3 to 4 the preview moves on to 5.
    const bool isSameLevel = std::exchange(shownLevel, level()) == level();
    preview(isSameLevel ? previewed : level() + 1);
}

void ArmFragmentLayer::showCosts()
{
    const bool unlocked = barracksMgr().CheckTroopLock(troop);
    // A locked troop is priced for level 1, an unlocked one at level 3 for level 4.
    const TroopCond cost = TroopLT::GetTroopCond(troop, unlocked ? level() + 1 : 1);
    const auto owned = [this](std::int64_t count, std::int64_t needed) {
        // At the top there is no next price, so MAX stands in its place.
        return outOf(count, level() == topLevel ? "MAX" : TextValue(needed));
    };
    // A locked troop that needs no fragments gets a hint instead of a count.
    lab_own->setText(
        unlocked || TroopLT::needsFragments(troop)
            ? i18n("train_book",
                   {{"num", owned(std::int64_t(bagMgr().GetCountByOID(cost.fragment)), cost.fragments)}})
            : i18n("troop_lab_lock_tips"));
    lab_expend->setVisible(cost.slaves > 0);
    lab_expend->setText(
        labelled(i18n("title_slave"), owned(playerMgr().GetGoodsCount(SLAVE_COUNT), cost.slaves)));
}

void ArmFragmentLayer::preview(int wanted)
{
    // The order of max and min lets level() win if topLevel is below it. At level 3 of 10, a wish
    // for 12 gives 10 and a wish for 2 gives 3.
    previewed = std::max(level(), std::min(wanted, topLevel));
    // The way left ends one above the present level: at level 3 the arrow is seen from 5 on and
    // gone at 4, so a step back can't reach a preview without a rise.
    btn_left->setVisible(previewed > level() + 1);
    btn_right->setVisible(previewed < topLevel);
    // The pair of levels and the single top level exclude each other; the latter is seen when
    // nothing higher is left to preview.
    panel_levels->setVisible(previewed > level());
    lab_top_level->setVisible(previewed == level());
    lab_cur_level->setText(i18n("prison_lv", {{"lv", level()}}));
    lab_top_level->setText(lab_cur_level->text());
    lab_next_level->setText(i18n("prison_lv", {{"lv", previewed}}));
    list->refreshWithLine();
}

TableViewController::Rows ArmFragmentLayer::GetAllResourceCell() const
{
    TableViewController::Rows rows{tableRow<ArmFragmentTitle>(
        PreviewLine{.des = i18n("troop_btn_stats"), .val = i18n("hero_altar")}, TitleRow)};
    const auto now = TroopLT::GetTroopInfoDes(troop, level()),
               then = TroopLT::GetTroopInfoDes(troop, previewed);
    // The two lists are matched by position and cut to the shorter, so both levels must name their
    // values in the same order.
    for (std::size_t i = 0; i < now.size() && i < then.size(); ++i) {
        const double rise = then[i].val - now[i].val;
        rows.push_back(
            tableRow<ArmFragmentCell>(PreviewLine{.des = now[i].des,
                                                  .val = TextValue(now[i].val).text(),
                                                  .addVal = rise > 0 ? "+" + TextValue(rise).text() : ""},
                                      EntryRow));
    }
    // Taken at the top level, so that properties still to be unlocked are listed as well. If there
    // are none, the heading is left out too.
    const auto &properties = TroopLT::GetTroopExProperty(troop, topLevel);
    if (!properties.empty())
        rows.push_back(tableRow<ArmFragmentTitle>(PreviewLine{.des = i18n("hero_skill_title"),
                                                              .val = i18n("hero_altar"),
                                                              .change = i18n("troop_price_change")},
                                                  TitleRow));
    for (const SpecialProperty &property : properties)
        rows.push_back(
            tableRow<ArmFragmentCell>(propertyLine(troop, property.id, level(), previewed), EntryRow));
    return rows;
}

void ArmFragmentLayer::btnUseCallback()
{
    WaitingView::startWaiting(&*btn_use);
    // One button serves both orders: when strengthening returns false, unlocking is asked for
    // instead.
    if (!barracksMgr().StrengthenTroop(troop))
        barracksMgr().ReqUnLockTroop(troop);
}
