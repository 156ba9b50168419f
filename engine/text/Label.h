#pragma once
#include "engine/text/TextNode.h"
#include <string>
#include <string_view>
#include <vector>

// A text on the screen, all in one style. Its colour is the node's.
class Label : public TextNode
{
public:
    explicit Label(std::string_view text = "", std::string_view style = "label");
    Label(std::string_view text, const TextStyle &);

    void setText(std::string_view);
    const std::string &text() const { return words; }
    void setStyle(std::string_view name) { setStyle(TextStyle::named(name)); }
    void setStyle(const TextStyle &);
    TextStyle style() const;
    // A picture before the words, as the coin of a price.
    void setIcon(std::string_view picture);
    // A small line under the words, as how many of a thing the player has.
    void setNote(std::string_view text);

private:
    std::vector<TextLayout::Run> runs() const override;

    std::string words, note;
    TextStyle look;
    PicturePtr icon;
};
