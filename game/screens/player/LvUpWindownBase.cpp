/*
 * Runs the frame that the level-up windows share. The constructor loads the layout, sets the title
 * and springs the panel up; derived constructors then add their picture and rows. Once the panel
 * is up, loadItem() adds the sparks and, except for a new star, starts the countdown that closes
 * the window. Lines of several parts go through addLine(), which centres them and mirrors them for
 * languages read from right to left.
 */
#include "game/screens/player/LvUpWindownBase.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/sounds.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/player/Celebrations.h"
#include <algorithm>

namespace
{

constexpr double RowWidth = 550, RowHeight = 42;
// Both the number in the first tip and the length of the countdown, so the two agree.
constexpr int SecondsToRead = 5;

Ref<Label> greenLabel(const std::string &text)
{
    auto label = make<Label>(text);
    label->setColor(COLOR_PROGRESS_GREEN);
    return label;
}

// A new LvUpType needs an entry here, as the constructor's titles.at() throws for one that is
// missing.
const std::map<LvUpType, const char *> titles = {{LvUpType::Hero, "hero_lv_up_title"},
                                                 {LvUpType::Build, "build_lv_up_title"},
                                                 {LvUpType::Troop, "arm_fragment_title"},
                                                 {LvUpType::hertStar, "hero_upgrade_success"}};
}

LvUpWindownBase::LvUpWindownBase(LvUpType type) : type(type)
{
    load("build_lv_up_win.csb", Sound::LvUp);
    setTouchEnabled(true);
    panel_1->setAnchor(0.5, 0.5);
    panel_1->setPosition(display().cx, display().cy);
    lab_title->setText(i18n(titles.at(type)));
    lab_tip->setText(i18n("touch_remove_tip", {{"time", SecondsToRead}}));
    if (type != LvUpType::hertStar) { // whose rows have something to say when tapped
        list_view->setPressFeedback(false);
        list_view->onTap([this] { close(); });
    }
    springUp(*panel_1, [this] { loadItem(); });
}

void LvUpWindownBase::loadItem()
{
    settle();
    panel_content->addChild(sparks("hdwp_2", panel_content->size().center()), -1);
    // A new star has no countdown, so the tip with the seconds from the constructor is replaced.
    if (type == LvUpType::hertStar)
        lab_tip->setText(i18n("touch_disappear"));
    else
        closeAfter(SecondsToRead, *lab_tip);
}

void LvUpWindownBase::leave()
{
    lab_tip->setVisible(false);
    springAway(*panel_1);
}

void LvUpWindownBase::onCleanup()
{
    celebrations().updateLvUpLayer();
}

void LvUpWindownBase::addRow(const std::string &before, const std::string &now)
{
    auto arrow = make<Sprite>("icon_arrows.png");
    // Halved before addLine() measures it, or the row would be centred for the larger arrow.
    arrow->setSize(arrow->width() / 2, arrow->height() / 2);
    arrow->setFlipped(layouts().isRightToLeft());
    addLine({make<Label>(before), arrow, greenLabel(now)}, 10);
}

void LvUpWindownBase::addGainRow(const std::string &before, const std::string &gain)
{
    addLine({make<Label>(before + " +"), greenLabel("(" + gain + ")")}, 4);
}

// Starts at half the row plus half a gap and goes back by half of each part with its gap, which
// leaves the line centred. Parts of 200, 30 and 100 with gaps of 10 start at 280 - 105 - 20 - 55 =
// 100 and end at 450 of 550.
void LvUpWindownBase::addLine(const std::vector<Ref<Node>> &parts, double gap)
{
    auto row = make<Node>();
    row->setSize(RowWidth, RowHeight);
    double x = (RowWidth + gap) / 2;
    for (const Ref<Node> &part : parts)
        x -= (part->width() + gap) / 2;
    for (const Ref<Node> &part : parts) {
        const double middle = x + part->width() / 2;
        // Only the centres are mirrored, so the first part at 200 goes to 350 and the order of the
        // parts is reversed.
        part->setPosition(layouts().isRightToLeft() ? RowWidth - middle : middle, RowHeight / 2);
        row->addChild(part);
        x += part->width() + gap;
    }
    list_view->addItem(row);
    // Keeps the first row in view however many are added.
    list_view->jumpToTop();
}

void LvUpWindownBase::addLVLayer(int before, int now)
{
    addRow(i18n("Goods_LV", {{"lv", before}}), i18n("Goods_LV", {{"lv", now}}));
}

void LvUpWindownBase::addPowerLayer(std::int64_t before, std::int64_t now)
{
    addRow(labelled(i18n("fight_power"), before), convertkDecimalStyle(now));
}

// Goes into the list directly and not through addLine(), so RowHeight does not bind a long text.
void LvUpWindownBase::addNote(const std::string &text)
{
    auto note = make<Label>(text, "small");
    note->setWidth(RowWidth - 30);
    note->setAlignment(TextAlign::Center);
    list_view->addItem(note);
    list_view->jumpToTop();
}

void LvUpWindownBase::showPicture(const std::string &name, double size)
{
    auto picture = make<Sprite>(name);
    // The longer side becomes size: a picture of 600 by 400 at size 300 is scaled by 0.5. The 1.0
    // keeps a picture without extent from dividing by zero.
    picture->setScale(size / std::max({picture->width(), picture->height(), 1.0}));
    picture->setPosition(panel_content->size().center());
    panel_content->addChild(picture);
}

void LvUpWindownBase::showHero(std::int64_t kind, double foot)
{
    auto hero = make<SpineAnimationCreate>(kind);
    hero->setScale(0.5);
    hero->cheer();
    showFigure(hero, foot);
    shineFor(kind);
}

void LvUpWindownBase::showFigure(Ref<Node> figure, double foot)
{
    figure->setPosition(panel_content->width() / 2, foot);
    panel_content->addChild(figure);
}
