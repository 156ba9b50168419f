/*
 * Builds a list of sentences, each a row with a wrapped label and a mark beside its first line.
 * Every refresh throws the rows away and makes them anew for the list's width at that time.
 */
#include "game/ui/widgets/StarTextWidget.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"

StarTextWidget::StarTextWidget(Size size, const std::vector<std::string> &texts) : ListView(size)
{
    setGap(10);
    refreshView(texts);
}

void StarTextWidget::refreshView(const std::vector<std::string> &texts)
{
    constexpr double Indent = 28, FirstLine = 12;
    removeAllItems();
    for (const std::string &text : texts) {
        auto row = make<Node>();
        auto words = make<Label>(text, "ink");
        words->setWidth(width() - Indent);
        row->setSize(width(), words->height());
        const bool mirrored = layouts().isRightToLeft();
        words->setAnchor(mirrored ? 1 : 0, 0);
        words->setPosition(mirrored ? width() - Indent : Indent, 0);
        auto mark = make<Sprite>("icon_dot.png");
        // Measured from the top of the row, so the mark stays at the first line however many
        // follow: in a row 60 high it stands at 48.
        mark->setPosition(mirrored ? width() - Indent / 2 : Indent / 2, row->height() - FirstLine);
        row->addChild(std::move(words));
        row->addChild(std::move(mark));
        addItem(std::move(row));
    }
}
