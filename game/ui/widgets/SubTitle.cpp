/*
 * Provides two heads for sections: one from a layout with an optional help button, and a plain
 * panel whose label shrinks to fit.
 */
#include "game/ui/widgets/SubTitle.h"

SubTitleBase::SubTitleBase()
{
    UseCSBFile("lian_meng5_huadong_1.csb");
}

void SubTitleBase::setData(const std::string &title, std::function<void()> help, bool marked)
{
    lab_rank->setText(title);
    Image_49->setVisible(marked);
    // Asked before the move below, after which help can no longer be relied on.
    btn_help->setVisible(help != nullptr);
    btn_help->onTap(std::move(help));
}

SubTitleWidget::SubTitleWidget(std::string_view title, Style style)
    : Panel(style == Style::Blue ? "spr9_item_blue.png" : "spr9_Item_headline.png")
{
    label->setStyle(style == Style::Blue ? "label" : "section");
    label->setAlignment(TextAlign::Center);
    label->setShrink(true);
    label->setText(title);
    addChild(label);
    SubTitleWidget::setSize({640, style == Style::Blue ? 50.0 : 60.0});
}

void SubTitleWidget::setSize(Size size)
{
    Panel::setSize(size);
    // A head of 540 by 54 leaves the label 460 by 44.
    label->setSize(width() - 80, height() - 10);
    label->setPosition(size.center());
}
