/*
 * Lists the armies of one side, one row each, with at most one row unfolded to its troops. The
 * pointer unfolded is the state behind this: GetAllResourceCell derives each row's height and look
 * from it, and a tap on a row's button changes it through reloadItem. Armies are told apart by
 * address, which works because the list is const and stays in the window.
 */
#include "game/screens/reports/MailThroneArmyDetailsWin.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/reports/MailArmyCellLayer.h"
#include "game/screens/reports/ReportSidePanel.h"

namespace
{
constexpr double HeadHeight = 240, TroopHeight = 113;

// What a row is drawn from. The army is borrowed from the window's list, so a row must not outlive
// the window.
struct Participant {
    const ReportArmy *army;
    bool showDetailed;
    std::function<void()> callback;

    // An unfolded army with three kinds of troops is 240 + 3 * 113 = 579 high, a folded one 240.
    double height() const
    {
        return HeadHeight + (showDetailed ? TroopHeight * double(army->totalTroops.size()) : 0);
    }
};

class MailThroneArmyHerocell : public LayoutNode
{
public:
    MailThroneArmyHerocell()
    {
        head = &UseCSBFile("throne_player_cell.csb");
        addChild(troops);
    }

    void setData(const Participant &row)
    {
        const ReportArmy &army = *row.army;
        // The size comes first, because the head and the troops are placed down from the height.
        // At 579 the head sits at 339 and three troop rows at 226, 113 and 0.
        setSize(width(), row.height());
        head->setPosition(0, height() - HeadHeight);
        const std::int64_t hero = army.heroID.ObjectID;
        lab_player_name->setText(army.name);
        lab_hero_name->setText(
            labelled(i18n("text_moreinfo_castle_hero"),
                     hero ? ofLevel(i18n("Goods_LV", {{"lv", army.lv}}), heroNameOrNone(hero))
                          : heroNameOrNone(hero)));
        hero ? showHero(*portrait, hero) : showFighter(*portrait, army.id);
        showGains(army);
        // A folded row passes an empty list, which clears the troops of an earlier call.
        showTroops(row.showDetailed ? army.totalTroops : TroopTotals());
        img_arrow->setRotation(row.showDetailed ? -90 : 90);
        btn_show->onTap(row.callback);
    }

private:
    static constexpr std::size_t Slots = 6;

    void showGains(const ReportArmy &army)
    {
        const ObjectCounts gains = army.gains();
        // Gains past the sixth are not shown, and frames without a gain are hidden.
        for (std::size_t i = 0; i < Slots; ++i) {
            Node &slot = part("img_frame_" + std::to_string(i + 1));
            slot.setVisible(i < gains.size());
            if (i >= gains.size())
                continue;
            const auto [key, value] = gains[i];
            slot.part<Sprite>("img_res").setPicture(getLargeIcon(key));
            // The sign is written here, so the number itself is passed without it.
            slot.part<Label>("lab_res").setText((value < 0 ? "-" : "X") +
                                                convertThousandToK(double(std::abs(value))));
        }
    }

    void showTroops(const TroopTotals &kinds)
    {
        troops->removeAllChildren();
        double y = height() - HeadHeight;
        for (const auto &kind : kinds) {
            const auto row = make<MailArmyCellLayer>();
            row->setData(kind);
            row->setPosition(0, y -= TroopHeight);
            troops->addChild(row);
        }
    }

    Ref<Node> head, troops = make<Node>();
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Node> img_arrow{this, "img_arrow"};
    Part<Label> lab_player_name{this, "lab_player_name"}, lab_hero_name{this, "lab_hero_name"};
    Part<Button> btn_show{this, "btn_show"};
};
}

void MailThroneArmyDetailsWin::loadView()
{
    setTitle(i18n("mail_look"));
    load("report_list.csb");
    list->setDelegateClass([this] { return GetAllResourceCell(); });
}

TableViewController::Rows MailThroneArmyDetailsWin::GetAllResourceCell()
{
    TableViewController::Rows rows;
    for (const ReportArmy &army : armies) {
        // The loop variable has to be a reference: its address is compared and kept, and a copy's
        // would match nothing.
        const Participant row{&army, &army == unfolded, [this, &army] { reloadItem(army); }};
        rows.push_back(tableRow<MailThroneArmyHerocell>(row, {.cellHeight = row.height()}));
    }
    return rows;
}

void MailThroneArmyDetailsWin::reloadItem(const ReportArmy &army)
{
    // A tap on the unfolded army folds it, and a tap on another one replaces it.
    unfolded = &army == unfolded ? nullptr : &army;
    // The army must be an element of the list, as its row is its offset there: the third gives 2.
    const int row = int(&army - armies.data());
    list->refreshUnfolding(row);
    list->tableView().showRow(row, 0.2);
}
