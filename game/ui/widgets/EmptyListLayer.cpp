/*
 * Fills a panel with an adviser's picture, a text and, if there is a callback, a button below
 * them. Parts aren't adjusted in place: a change of contents or size clears the children and lays
 * them out again from the stored contents.
 */
#include "game/ui/widgets/EmptyListLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/text/I18n.h"
#include <algorithm>

EmptyListLayer::EmptyListLayer(const Contents &contents, Size size)
    : Panel("panel_slate.png"), shown(contents)
{
    // Builds the children for the first time. The class is named because a constructor doesn't
    // reach a derived class's override anyway.
    EmptyListLayer::setSize(size);
}

void EmptyListLayer::setContents(const Contents &contents)
{
    shown = contents;
    build();
}

void EmptyListLayer::setSize(Size size)
{
    // The size goes first, since build() reads width() and height().
    Panel::setSize(size);
    build();
}

void EmptyListLayer::build()
{
    constexpr double Margin = 20, ButtonHeight = 60;
    removeAllChildren();
    double foot = 0;
    if (shown.callBack) {
        auto button = make<Button>("btn_greenlong_normal.png", shown.callBack);
        button->setName("btn_empty");
        button->setSize(280, ButtonHeight);
        button->setText(shown.btnTitle.empty() ? i18n("btn_title_sure") : shown.btnTitle);
        button->setPosition(width() / 2, Margin + ButtonHeight / 2);
        addChild(std::move(button));
        foot = Margin + ButtonHeight;
    }
    // Somebody is there all the same.
    const double room = height() - foot, face = std::min(110.0, room - Margin);
    const auto across = [this](double x) { return layouts().isRightToLeft() ? width() - x : x; };
    auto adviser = make<Sprite>("icon_adviser.png");
    adviser->setSize(face, face);
    adviser->setPosition(across(2 * Margin + face / 2), foot + room / 2);
    addChild(std::move(adviser));

    // Two margins before the face and one after it: a width of 612 and a face of 110 give a left
    // of 170 and 402 for the words.
    const double left = 3 * Margin + face, wide = width() - left - 2 * Margin;
    auto words = make<Label>(shown.text.empty() ? i18n("empty_tip") : shown.text);
    words->setName("lab_empty");
    words->setWidth(wide);
    words->setShrink(true);
    words->setSize(wide, room - Margin);
    words->setPosition(across(left + wide / 2), foot + room / 2);
    addChild(std::move(words));
}
