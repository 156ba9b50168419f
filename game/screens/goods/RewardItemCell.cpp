/*
 * Draws a reward as one line, and stacks such lines in a panel with a button to fetch them.
 * RewardItemCell loads its layout for a width and is then filled by setData, which leaves the
 * choice of picture to showIcon. RewardListWidget builds its rows once; afterwards only the button
 * changes, through show, as the player claims and the outcome comes in.
 */
#include "game/screens/goods/RewardItemCell.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"

void RewardItemCell::loadView(double width)
{
    removeAllChildren();
    // The fragment went with the other children; showIcon takes a set pointer for one that still
    // has to be removed.
    fragment = nullptr;
    setSize(width, Height);
    UseCSBFile("ren_wu_huadong_2.csb", size());
}

void RewardItemCell::setData(const RewardRow &row)
{
    // The constructor has already loaded the default width, so the layout is built again only for
    // a different one.
    if (row.width != width())
        loadView(row.width);
    showIcon(row);

    const bool isGem = ItemLibClassify::GetCateIDOID(row.itemId) == GEM;
    const std::string name = isGem ? nameWithLevel(row.itemId) : DescriptionLT::GetName(row.itemId);
    // "500" becomes "X 500", while a loss such as "-20" stays as it is.
    const std::string count = row.itemNum.starts_with("-") ? row.itemNum : "X " + row.itemNum;
    lab_name->setText(row.isMonthRecharge ? name + " " + count : name);
    lab_val->setText(row.isMonthRecharge ? "" : count);

    img_Line->setVisible(!row.lineIsfalse);
    img_bgframe->setPicture(row.bgName);
}

void RewardItemCell::showIcon(const RewardRow &row)
{
    const std::int64_t category = ItemLibClassify::GetCateIDOID(row.itemId);
    // A row can be filled again with another thing, so the former fragment goes first.
    if (fragment)
        fragment->removeFromParent();
    fragment = nullptr;
    const bool isFragment = category == ARMY_PIECE || category == HERO_PIECE;
    img_sbg->setVisible(!isFragment);
    if (isFragment) {
        // The count is passed as 0; the row's own labels show it.
        fragment = make<TaskItemcell>(Reward{row.itemId, 0});
        fragment->setScale(0.5);
        fragment->setPosition(img_box->size().center());
        img_box->addChild(fragment);
        return;
    }
    img_sbg->setPicture(getGoodsFrame(row.itemId));
    // For a culture level the sign of the count picks the picture: one for a loss, another for a
    // gain.
    img_icon->setPicture(category != CULTURE_LEVEL      ? getLargeIcon(row.itemId)
                         : row.itemNum.starts_with("-") ? "icon_civilization2.png"
                                                        : "icon_civilization1.png");
}

RewardListWidget::RewardListWidget(const Contents &contents)
{
    constexpr double AroundRows = 156;
    // Three rewards give 156 + 3 * 57 = 327. The size comes first, as the layout is loaded to fit
    // it.
    setSize(618, AroundRows + RewardItemCell::Height * double(contents.list.size()));
    UseCSBFile("reward_list.csb", size());
    lab_title->setText(contents.title);
    // Rows go from the top down, each lowered by its height before it is placed: in a container
    // 171 high, three rows get y = 114, 57 and 0.
    double y = rows->height();
    for (const Reward &reward : contents.list) {
        auto row = make<RewardItemCell>();
        row->setData({.itemId = reward.key, .itemNum = convertkDecimalStyle(reward.val)});
        y -= RewardItemCell::Height;
        row->setPosition(0, y);
        rows->addChild(std::move(row));
    }

    btn_get_reward->setVisible(bool(contents.listener));
    show(contents.status);
    btn_get_reward->onTap([this, listener = contents.listener] {
        // The button is disabled before the listener runs, so a second tap can't ask twice. The
        // wish is looked up only after the listener has run; if it isn't granted, the button can
        // be tapped again.
        show(Claimed);
        listener();
        Wish::now()->whenOver(heldBy(this, std::function([this](bool isGranted) {
                                         if (!isGranted)
                                             show(Claimable); // no answer has come
                                     })));
    });
}

void RewardListWidget::show(Status status)
{
    // NotYet has the same words as Claimable, but can't be tapped.
    btn_get_reward->setText(i18n(status == Claimed ? "tip_repeat_get" : "get_reward"));
    btn_get_reward->setEnabled(status == Claimable);
}
