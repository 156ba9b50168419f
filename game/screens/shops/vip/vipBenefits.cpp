/*
 * Turns a VIP level into table rows. vipBenefitRows gathers the bonuses first, then the privileges
 * in the order of their enum, then the recruit row. Each becomes a Benefit that a VIPLVDetailCell
 * draws, with either a value or a tick at its end.
 */
#include "game/screens/shops/vip/vipBenefits.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/rules/shops/VIPLT.h"
#include "game/ui/widgets/LayoutNode.h"

namespace
{
struct Benefit {
    std::string picture, title, val; // without a value it gets a tick
};

class VIPLVDetailCell : public LayoutNode
{
public:
    VIPLVDetailCell() { UseCSBFile("vip_detail_cell.csb"); }
    void setData(const Benefit &benefit)
    {
        img_icon->setPicture(benefit.picture);
        lab_name->setText(benefit.title);
        lab_val->setText(benefit.val);
        img_tick->setVisible(benefit.val.empty());
    }

private:
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_val{this, "lab_val"};
    Part<Node> img_tick{this, "img_tick"};
};

// Gives nothing for a privilege that the level lacks, and the caller then leaves out the row. The
// enum's number is part of the text key, so renumbering Vip_cate would change the names shown.
std::optional<Benefit> privilege(Vip_cate right, int level)
{
    const std::int64_t count = VIPLT::GetVIPCount(right, level);
    const std::string name = i18n("vip_privilege_" + std::to_string(int(right)));
    const bool ofAlliance =
        right == Vip_cate::AllianceQuestCount || right == Vip_cate::AllianceQuestAutoComplete;
    const std::string picture = right == Vip_cate::BuildingSpeedUp     ? "task_hasten.png"
                                : right == Vip_cate::OneKeyGetResource ? "task_harvests.png"
                                : ofAlliance                           ? "item_quests_alliance.png"
                                                                       : "item_quests.png";
    switch (right) {
    // The quest counts and the speed-up are shown with their number, even when it is 0.
    case Vip_cate::DailyQuestsCount:
    case Vip_cate::AllianceQuestCount:
        return Benefit{picture, labelled(name), i18n("vip_task_num", {{"num", count}})};
    case Vip_cate::BuildingSpeedUp:
        // Whole division drops the rest: 600 shows as 10, and 90 as 1.
        return Benefit{picture, labelled(name), i18n("vip_construct_speedup", {{"num", count / 60}})};
    default:
        // Here the count only says yes or no. The value stays empty, which brings the tick.
        return count > 0 ? std::optional(Benefit{picture, name}) : std::nullopt;
    }
}
}

TableViewController::Rows vipBenefitRows(int level)
{
    TableViewController::Rows rows;
    const auto add = [&](Benefit benefit) { rows.push_back(tableRow<VIPLVDetailCell>(std::move(benefit))); };
    // The bonus is a fraction shown in percent: 0.0525 gives 5.25.
    for (const IdValue &bonus : VIPLT::GetBenefits(level))
        add({DescriptionLT::GetIcon(bonus.id), labelled(DescriptionLT::GetName(bonus.id)),
             i18n("vip_right", {{"num", roundTo(bonus.value * 100, 2)}})});
    // Walks the enum by number, so a privilege outside these two ends gets no row.
    for (int right = int(Vip_cate::DailyQuestsCount); right <= int(Vip_cate::OneKeyGetResource); ++right)
        if (const auto benefit = privilege(Vip_cate(right), level))
            add(*benefit);
    if (VIPLT::GetVipRecruit(level))
        add({"rank_hero.png", i18n("vip_buy")});
    return rows;
}
