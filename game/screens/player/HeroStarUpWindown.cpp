/*
 * Adds to the level-up window what a risen star brings: the hero, the old and the new stars on
 * either side of an arrow, a talent if one opens, and a row for each changed value. The
 * constructor places all this once. After that startAnimes() keeps calling itself and makes the
 * stars hop in the order in which showStar() stored them.
 */
#include "game/screens/player/HeroStarUpWindown.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "engine/widget/Panel.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"

HeroStarUpWindown::HeroStarUpWindown(const StarUp &risen)
    : LvUpWindownBase(LvUpType::hertStar), afterStar(std::size_t(risen.afterStar))
{
    // The talent's line sits at 26, so with a talent the stars move up from 24 to 68. The hero
    // stands 24 above them, at 48 or 92.
    const double stars = risen.openTalent.empty() ? 24 : 68;
    showHero(risen.herodata.ObjectID, stars + 24);
    showStar(risen, stars);
    if (!risen.openTalent.empty())
        showTalent(risen.openTalent);
    for (const StarUp::Row &row : risen.data)
        addRow(labelled(row.des, row.content), row.contentValue);
    // Comes after showStar(), because the first step already looks at how many stars there are.
    startAnimes(1);
}

void HeroStarUpWindown::showTalent(const std::string &name)
{
    const Ref<Node> line = layouts().make("star_up_talent.csb");
    line->part<Label>("lab_talent_title").setText(labelled(i18n("delock_talent")));
    line->part<Label>("lab_talent").setText(name);
    line->setPosition(panel_content->width() / 2, 26);
    panel_content->addChild(line, 1);
}

void HeroStarUpWindown::showStar(const StarUp &risen, double y)
{
    constexpr double Gap = 40, Aside = 10;
    const double middle = panel_content->width() / 2, way = layouts().isRightToLeft() ? -1 : 1;
    const auto add = [&](const char *picture, double x, double scale) {
        auto sprite = make<Sprite>(picture);
        sprite->setScale(scale);
        sprite->setPosition(middle + way * x, y);
        panel_content->addChild(sprite, 1);
        return sprite;
    };
    auto plate = make<Panel>();
    plate->setPicture("spr9_text_base.png");
    // For three new stars the plate is 340 wide, 170 to each side, and the outermost star's centre
    // is at 130.
    plate->setSize({2 * (Gap * (risen.afterStar + 1) + Aside), Gap});
    plate->setAnchor(0.5, 0.5);
    plate->setPosition(middle, y);
    panel_content->addChild(plate, 1);
    // Stored from the outside in, so that the hops run towards the arrow and on past it: from two
    // stars to three, the places are -90, -50, 50, 90 and 130.
    for (int i = risen.beforeStar; i >= 1; --i)
        stars.push_back(add("star.png", -Gap * i - Aside, 0.7));
    add("icon_arrows.png", 0, 0.4)->setFlipped(way < 0);
    for (int i = 1; i <= risen.afterStar; ++i)
        stars.push_back(add("star.png", Gap * i + Aside, 0.7));
}

// Steps count from 1. Five stars and three pauses make a round of eight, and step 8 leads back to
// 1. When one star is gained, step afterStar is the first star beyond the arrow, and the longer
// wait comes there.
void HeroStarUpWindown::startAnimes(std::size_t step)
{
    constexpr std::size_t Pauses = 3;
    const bool pause = step > stars.size();
    run(sequence(wait((step == afterStar ? 1 : 0.2) + (pause ? 1 : 0)), call([this, step, pause] {
                     if (!pause)
                         stars[step - 1]->run(sequence(wait(0.2), ease(Ease::SineOut, moveBy(0.05, {0, 20})),
                                                       ease(Ease::SineIn, moveBy(0.05, {0, -20}))));
                     startAnimes(step % (stars.size() + Pauses) + 1);
                 })));
}
