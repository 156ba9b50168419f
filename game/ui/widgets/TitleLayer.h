#pragma once
#include "engine/text/Label.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>
#include <string_view>

// Up to three texts side by side, as in reports and statistics. Their labels may be changed later:
//   row->lab_right->setColor(COLOR_RED);
struct RowTexts {
    std::string left, title, right;
};

class TextRow : public LayoutNode
{
public:
    Part<Label> lab_left{this, "lab_left"}, lab_center{this, "lab_center"}, lab_right{this, "lab_right"};

    void setData(const RowTexts &);

protected:
    TextRow(std::string_view layout, const RowTexts &);
};

// The head of a section, over a list of rows.
class TitleLayer : public TextRow
{
public:
    explicit TitleLayer(const RowTexts &texts = {}) : TextRow("zen_ca_bao_gao_huadong.csb", texts) {}
};

// The same in mails, with a mark on its left if wanted.
class MailTitleLayer : public TextRow
{
public:
    explicit MailTitleLayer(const RowTexts & = {}, bool marked = false);
};

// A row under such a head.
class ContentLayer : public TextRow
{
public:
    explicit ContentLayer(const RowTexts &texts = {}) : TextRow("zen_ca_bao_gao_huadong2.csb", texts) {}
};
