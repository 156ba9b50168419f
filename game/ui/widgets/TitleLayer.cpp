#include "game/ui/widgets/TitleLayer.h"

void TextRow::setData(const RowTexts &texts)
{
    lab_left->setText(texts.left);
    lab_center->setText(texts.title);
    lab_right->setText(texts.right);
}

TitleLayer::TitleLayer(const RowTexts &texts) : TextRow("zen_ca_bao_gao_huadong.csb")
{
    setData(texts);
}

MailTitleLayer::MailTitleLayer(const RowTexts &texts, bool marked) : TextRow("you_jian_biao_ti.csb")
{
    setData(texts);
    if (Node *mark = find("img_left"))
        mark->setVisible(marked);
}

ContentLayer::ContentLayer(const RowTexts &texts) : TextRow("zen_ca_bao_gao_huadong2.csb")
{
    setData(texts);
}
