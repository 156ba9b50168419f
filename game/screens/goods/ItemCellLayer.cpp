/*
 * Shows a reward as a cell with picture, background, quality frame and count. initData derives the
 * looks from the category of the key, and setData runs it again when the reward differs. The base
 * leaves the count's text to its subclasses, which also add a tip, a glow or other proportions on
 * top of what initData has set.
 */
#include "game/screens/goods/ItemCellLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/ui/UnlockTip.h"
#include <algorithm>
#include <cstdio>

namespace
{
template <std::size_t N>
int rankIn(const TroopRange (&ranks)[N], std::int64_t id)
{
    // Ranks count from 1 in the table's order: an id in the third range gives 3. One that no range
    // holds gets rank 1.
    for (std::size_t i = 0; i < N; ++i)
        if (ranks[i].holds(int(id)))
            return int(i) + 1;
    return 1;
}
}

ItemCellLayer::ItemCellLayer(const Reward &reward) : shown(reward)
{
    UseCSBFile("item_cell.csb");
    setAnchor(0.5, 0.5);
    initData();
}

void ItemCellLayer::setData(const Reward &reward)
{
    if (reward == shown)
        return;
    shown = reward;
    initData();
}

bool ItemCellLayer::isPerson() const
{
    // ARMY isn't among them: a whole troop keeps the size and background of a thing, although
    // frame() gives it a rank frame.
    return cateid == HERO || cateid == ARMY_PIECE || cateid == HERO_PIECE;
}

void ItemCellLayer::initData()
{
    // Comes first, because isPerson() and frame() read it.
    cateid = ItemLibClassify::GetCateIDOID(shown.key);
    img_icon->setPicture(getLargeIcon(shown.key));
    // Shoulders end at the frame, and a thing leaves room for its count.
    img_icon->setSize(isPerson() ? Size{104, 104} : Size{88, 88});
    img_icon->setPosition(size().center() + Vec2{0, isPerson() ? 0. : 4.});
    const std::string quality = frame();
    // A cell can be given another reward, so a frame left from the last one has to be hidden when
    // there is none.
    img_frame->setVisible(!quality.empty());
    if (!quality.empty())
        img_frame->setPicture(quality);
    img_bg->setPicture(isPerson() ? "icon_HDhero_frame.png" : getGoodsFrame(shown.key));
    img_debris->setVisible(cateid == ARMY_PIECE || cateid == HERO_PIECE);
}

std::string ItemCellLayer::frame() const
{
    switch (cateid) {
    case HERO:
        return getheroQualityFrame(HeroLT::GetHeroQuality(shown.key), true);
    case HERO_PIECE:
        return getheroQualityFrame(HeroLT::GetDebrisQuality(shown.key), true);
    case ARMY:
        return getArmRankFrame(rankIn(armRank, shown.key), true);
    case ARMY_PIECE:
        return getArmRankFrame(rankIn(armFrameRank, shown.key), true);
    case MATERIAL:
    case EQUIPMENT:
        return getQualityFrame(shown.key);
    default:
        return "";
    }
}

void ItemCellLayer::present(Size place, const std::string &name)
{
    constexpr double Gap = 6;
    const double nameHeight = name.empty() ? 0 : 58; // two lines
    // The largest scale that fits both ways. A cell of 100 by 100 with a name, in a place of 159
    // by 246, gets 159 / 106 = 1.5 and 246 / 164 = 1.5.
    const double fitting =
        std::min(place.width / (width() + Gap), place.height / (height() + nameHeight + Gap));
    const double scale = std::clamp(fitting, 0.5, 1.6);
    setScale(scale);
    if (name.empty())
        return;
    img_bg->setTouchEnabled(false);                         // who reads it needn't ask
    // At a height of 116 the anchor drops by 58 / 2 / 116 = 0.25, which is the middle of cell and
    // name together.
    setAnchor(0.5, 0.5 - nameHeight / 2 / height());        // with the name in the middle of its place
    // The label grows with the cell, so the place is divided by the scale: 200 at 0.8 gives 250,
    // less 18 for the gaps.
    const double nameWidth = place.width / scale - 3 * Gap; // neighbours' names don't touch
    auto label = make<Label>(name);
    label->setAlignment(TextAlign::Center);
    label->setWidth(nameWidth);
    label->setSize(nameWidth, nameHeight);
    label->setVerticalAlignment(1);
    label->setShrink(true);
    label->setPosition(width() / 2, -nameHeight / 2);
    addChild(label);
}

void ItemCellLayer::setNum()
{
    lab_name->setText("X" + convertkDecimalStyle(shown.val));
}

GetItemCellLayer::GetItemCellLayer(const Reward &reward, Tip type) : ItemCellLayer(reward), type(type)
{
    img_bg->onTap([this] { btnInfoCallback(); });
    setNum();
    updateItemSize();
}

void GetItemCellLayer::setData(const Reward &reward)
{
    // A new reward may be of another category, on which the scales depend, so they are set again
    // along with the count.
    ItemCellLayer::setData(reward);
    setNum();
    updateItemSize();
}

void GetItemCellLayer::updateItemSize()
{
    const bool packet = cateid == Red_Count || cateid == RAMADAN_LIGHT;
    constexpr double ChestSize = 0.6 * 130; // of its own picture, which the cell has shrunk already
    // A chest on the usual icon of 88 gets 78 / 88, about 0.89.
    img_icon->setScale(cateid == CHEST ? ChestSize / img_icon->width() : packet ? 0.8 : 1);
    // A packet's picture comes out at 0.8 like that of most things; only the cell around it stays
    // larger.
    setScale(packet ? 1 : 0.8);
}

void GetItemCellLayer::btnInfoCallback()
{
    const std::int64_t id = data().key;
    popUnlockTip(type == NameAndCount ? severalOf(nameWithLevel(id), data().val) : DescriptionLT::GetName(id),
                 {id, 0});
}

UpPopItemCellLayer::UpPopItemCellLayer(const Reward &reward) : GetItemCellLayer(reward)
{
    const bool mirrored = layouts().isRightToLeft();
    lab_name->releaseSize();
    lab_name->setScale(2); // the cell itself is small
    // The count starts at the cell's edge and runs outwards: to the right, or to the left where
    // the layout is mirrored.
    lab_name->setAnchor(mirrored ? 1 : 0, 0.5);
    lab_name->setPosition(mirrored ? 0 : width(), height() / 2);
}

BuyHeroItemCellLayer::BuyHeroItemCellLayer(const Reward &reward) : ItemCellLayer(reward)
{
    // The flag tells whether the count is seen, as showCount passes true.
    HideCountLayer(false);
    if (cateid == HERO)
        addSelectEffect();
}

void BuyHeroItemCellLayer::showCount()
{
    setNum();
    HideCountLayer(true);
}

void BuyHeroItemCellLayer::addSelectEffect()
{
    constexpr int Frames = 11;
    auto glow = make<Sprite>("YXTXTX_0001.png");
    glow->setScale(1.5);
    glow->setPosition(size().center());
    // Picks pictures 0001 to 0011 over 1.5 seconds: half way gives 5 + 1, so 0006, and the limit
    // keeps the end from asking for 0012. A Ref in here would make the glow hold itself.
    glow->run(forever(during(1.5, [glow = glow.get()](double part) {
        char name[32];
        std::snprintf(name, sizeof name, "YXTXTX_%04d.png", std::min(int(part * Frames), Frames - 1) + 1);
        glow->setPicture(name);
    })));
    addChild(glow, 99);
}

TaskItemcell::TaskItemcell(const Reward &reward) : ItemCellLayer(reward)
{
    HideCountLayer(false);
    if (!isPerson())
        return;
    const Vec2 middle = size().center();
    // Sizes and distances from the middle shrink alike, so the parts keep their arrangement: one
    // that lay 10 off ends 6 off. The cell's own scale comes on top.
    for (Node *part : std::initializer_list<Node *>{&*img_bg, &*img_frame, &*img_debris, &*img_icon}) {
        part->setScale(0.6);
        part->setPosition(middle + (part->position() - middle) * 0.6);
    }
    setScale(0.6);
}
