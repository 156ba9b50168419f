#include "game/ui/widgets/EmptyListLayer.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/text/I18n.h"

EmptyListLayer::EmptyListLayer(const Contents &contents, Size size)
    : Panel("spr9_Item_yellow.png"), shown(contents)
{
    EmptyListLayer::setSize(size);
}

void EmptyListLayer::setContents(const Contents &contents)
{
    shown = contents;
    build();
}

void EmptyListLayer::setSize(Size size)
{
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
    auto words = make<Label>(shown.text.empty() ? i18n("empty_tip") : shown.text);
    words->setName("lab_empty");
    words->setAlignment(TextAlign::Center);
    words->setWidth(width() - 5 * Margin);
    words->setShrink(true);
    words->setSize(width() - 5 * Margin, height() - foot - Margin);
    words->setPosition(width() / 2, (height() + foot) / 2);
    addChild(std::move(words));
}
