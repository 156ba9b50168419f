#pragma once
#include "engine/text/TextNode.h"
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A text of several looks, with pictures in its lines and words that can be tapped. It is put together piece
// by piece: text->add("Attacked by ").add(name, gold, [] { ... });
class RichText : public TextNode
{
public:
    using Tap = std::function<void()>;

    RichText() = default;
    RichText &add(std::string_view text, const TextStyle &, Tap = nullptr);
    RichText &add(std::string_view text, std::string_view style = "text", Tap = nullptr);
    // A picture is as high as given, or as it is by itself.
    RichText &add(PicturePtr, double height = 0, Tap = nullptr);
    void clear();
    // All its words.
    std::string text() const;

    bool touch(TouchPhase, const Touch &) override;

private:
    std::vector<TextLayout::Run> runs() const override { return parts; }
    RichText &add(TextLayout::Run, Tap);
    int linkAt(Vec2 world) const;

    std::vector<TextLayout::Run> parts;
    std::vector<Tap> taps; // one a part
    int pressed = -1;
};
