/*
 * Fills a layout's three labels at construction and again with each setData(); the mail variant
 * also shows or hides its left part.
 */
#include "game/ui/widgets/TitleLayer.h"

TextRow::TextRow(std::string_view layout, const RowTexts &texts)
{
    UseCSBFile(layout);
    setData(texts);
}

void TextRow::setData(const RowTexts &texts)
{
    lab_left->setText(texts.left);
    lab_center->setText(texts.title);
    lab_right->setText(texts.right);
}

MailTitleLayer::MailTitleLayer(const RowTexts &texts, bool marked) : TextRow("you_jian_biao_ti.csb", texts)
{
    part("img_left").setVisible(marked);
}
