#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// A row with what a player has written. It grows with its text, which can be read in the reader's language.
// In the layout, panel_head keeps to the upper edge of panel_cell, and lab_content stands under it.
class CommentCell : public LayoutNode
{
public:
    // The row's height in the layout, and the room that it leaves to the text.
    struct Room {
        double height;
        Size text;
    };
    static double heightOf(const std::string &text, const Room &);

protected:
    explicit CommentCell(const Room &room) : room(room) {}
    void load(const char *layout);
    // Several empty lines in a row count as one.
    void write(std::string text);

    Part<Panel> panel_cell{this, "panel_cell"};
    Part<Label> lab_content{this, "lab_content"};

private:
    void translate();

    const Room room;
    std::string written;
    bool translated = false;
    Part<Node> panel_head{this, "panel_head"};
    Part<Button> btn_translate{this, "btn_translate"};
};
