#pragma once
#include "engine/text/Label.h"
#include <string>
#include <string_view>

// A text in the size that pages give as a scale of the game's lettering: 0.45 for small print, 0.65 on
// buttons, 0.8 for titles.
struct LabelLook {
    std::string text;
    double scale = 1;
    double maxLineWidth = 0; // wraps there, before it is scaled; 0: one line
    Color color = White;
    bool isOutline = false;
    TextAlign alignment = TextAlign::Center;
};
Ref<Label> newTextBMFont(const LabelLook &);

// Words on so many lines as this width asks for. All paragraphs of a page begin at the same edge.
Ref<Label> paragraph(std::string_view text, std::string_view style, double width);
