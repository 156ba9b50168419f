/*
 * Makes the nodes for the element kinds that the engine brings along. engineKinds pairs element
 * names with functions, which Layouts looks up while it builds a tree; each gets the element and
 * returns a new node with the attributes of its kind applied. Name, visibility, scale, size and
 * place are not set here but by the Arranger afterwards. Words and reading direction are asked
 * from layouts() at that moment, so both must be set before a layout is made.
 */
#include "engine/layout/kinds.h"
#include "engine/anim/Armature.h"
#include "engine/anim/Figure.h"
#include "engine/effect/Particles.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/ListView.h"
#include "engine/widget/PageView.h"
#include "engine/widget/ProgressBar.h"
#include "engine/widget/PushButton.h"
#include "engine/widget/Slider.h"
#include "engine/widget/TextField.h"

namespace
{

using Part = LayoutPart;

// Serves box, row and column alike: what sets them apart is the flow and the kind's name, which
// the Arranger reads.
Ref<Node> plain(const Part &)
{
    return make<Node>();
}

// Begins without a size; the Arranger gives it one. The colour goes through a string because parse
// takes a C string, and a view needn't end in a zero.
Ref<Node> color(const Part &part)
{
    return make<ColorBox>(Color::parse(std::string(part.text("color")).c_str()), Size{});
}

// "mirrored" turns a picture with the layout, "back" the other way round.
bool isFlipped(const Part &part)
{
    // Right to left, "mirrored" is flipped and "back" is not; left to right it is the reverse. Any
    // other value is a plain yes or no that doesn't depend on the direction.
    const std::string_view flip = part.text("flip");
    return flip == "mirrored" || flip == "back" ? layouts().isRightToLeft() == (flip == "mirrored")
                                                : part.flag("flip");
}

Ref<Node> panel(const Part &part)
{
    auto node = make<Panel>(part.text("picture"));
    node->setMirrored(isFlipped(part));
    if (part.has("color"))
        node->setBackColor(Color::parse(std::string(part.text("color")).c_str()));
    node->setClipping(part.flag("clip"));
    node->setTouchEnabled(part.flag("touch"));
    return node;
}

Ref<Node> image(const Part &part)
{
    auto node = make<Sprite>(part.text("picture"));
    node->setFlipped(isFlipped(part));
    node->setGrey(part.flag("grey"));
    return node;
}

// The element's own colour is set after the style and so has the last word. The text comes at the
// end, when the settings it is shown with are in place.
void styleText(Label &label, const Part &part)
{
    label.setStyle(part.text("text-style", "label"));
    const std::string_view align = part.text("align", "start");
    label.setAlignment(align == "center"  ? TextAlign::Center
                       : align == "end"   ? TextAlign::End
                       : align == "left"  ? TextAlign::Left
                       : align == "right" ? TextAlign::Right
                                          : TextAlign::Start);
    if (part.has("color"))
        label.setColor(Color::parse(std::string(part.text("color")).c_str()));
    label.setShrink(part.flag("shrink"));
    label.setMaxLines(int(part.number("lines")));
    // Here the side is a share of the height, 1 at the top and 0 at the bottom, unlike the -1 to 1
    // of the layout. Words other than these two mean the middle, and without the attribute the
    // label keeps its own setting.
    if (const std::string_view side = part.text("vertical"); !side.empty())
        label.setVerticalAlignment(side == "top" ? 1 : side == "bottom" ? 0 : 0.5);
    if (part.has("icon"))
        label.setIcon(part.text("icon"));
    label.setText(layouts().wordsOf(part.text("text")));
}

Ref<Node> label(const Part &part)
{
    auto node = make<Label>();
    styleText(*node, part);
    return node;
}

Ref<Node> button(const Part &part)
{
    // The conversion gives both branches one type, which the conditional needs; the rest then
    // treats a late button like any other.
    const Ref<Button> node = part.flag("late") ? Ref<Button>(make<PushButton>()) : make<Button>();
    if (part.flag("price"))
        node->setPrice(true);
    if (part.has("picture"))
        node->setPicture(part.text("picture"));
    node->setMirrored(isFlipped(part));
    if (part.has("pressed"))
        node->setPressedPicture(part.text("pressed"));
    if (part.has("disabled"))
        node->setDisabledPicture(part.text("disabled"));
    node->setEnabled(part.flag("enabled", true));
    // Unlike in styleText, an absent style is passed on as an empty one, with no "label" in its
    // stead.
    if (part.has("text"))
        node->setText(layouts().wordsOf(part.text("text")), part.text("text-style"));
    return node;
}

Ref<Node> check(const Part &part)
{
    auto node = make<CheckBox>(part.text("on"), part.text("off"));
    node->setChecked(part.flag("checked"));
    return node;
}

// Has no flip of its own and follows the reading direction. The percent is cut to a whole number,
// 33.7 to 33, whereas a bar keeps the fraction.
Ref<Node> slider(const Part &part)
{
    auto node = make<Slider>(part.text("back"), part.text("fill"), part.text("knob"));
    node->setMirrored(layouts().isRightToLeft());
    node->setPercent(int(part.number("percent")));
    return node;
}

// The limits are set before the text, so that they already hold when it arrives. An absent length
// is passed as 0.
Ref<Node> field(const Part &part)
{
    auto node = make<TextField>(layouts().wordsOf(part.text("placeholder")), part.text("picture"));
    node->setStyle(part.text("text-style", "label"));
    node->setMaxLength(int(part.number("length")));
    node->setDigitsOnly(part.flag("digits"));
    node->setMultiline(part.flag("multiline"));
    node->setWrapping(part.flag("wrap"));
    node->setText(layouts().wordsOf(part.text("text")));
    return node;
}

Ref<Node> bar(const Part &part)
{
    // The fill comes before the back, the other way round than for the slider. Both are plain
    // views, so the compiler wouldn't notice a swap.
    auto node = make<ProgressBar>(part.text("fill"), part.text("back"));
    node->setMirrored(layouts().isRightToLeft());
    node->setVertical(part.text("direction") == "vertical");
    node->setPercent(part.number("percent"));
    return node;
}

// Shared by scroll views and lists, which run vertically unless told otherwise. A bar reads the
// same attribute by itself and is vertical only when it says so.
ScrollView::Direction directionOf(const Part &part)
{
    const std::string_view way = part.text("direction");
    return way == "horizontal" ? ScrollView::Direction::Horizontal
           : way == "both"     ? ScrollView::Direction::Both
                               : ScrollView::Direction::Vertical;
}

Ref<Node> scroll(const Part &part)
{
    auto node = make<ScrollView>();
    node->setMirrored(layouts().isRightToLeft());
    node->setDirection(directionOf(part));
    node->setBounce(part.flag("bounce", true));
    return node;
}

Ref<Node> list(const Part &part)
{
    auto node = make<ListView>();
    node->setMirrored(layouts().isRightToLeft());
    node->setDirection(directionOf(part));
    // The list spaces its items itself, as the Arranger doesn't run its own flow there; hence an
    // attribute apart from "gap".
    node->setGap(part.number("gap-between"));
    node->setBounce(part.flag("bounce", true));
    return node;
}

Ref<Node> pages(const Part &part)
{
    // The size is still empty here. The Arranger sets it before it adds the pages, which are
    // measured against it.
    auto node = make<PageView>(Size{}, part.flag("circular"));
    node->setMirrored(layouts().isRightToLeft());
    return node;
}

Ref<Node> animation(const Part &part)
{
    auto node = make<Armature>(part.text("file"));
    // Three cases: without "loop" the animation runs as it was made, "yes" repeats it, and any
    // other value plays it once.
    node->play(part.text("movement", "Animation1"), !part.has("loop")   ? Play::AsMade
                                                    : part.flag("loop") ? Play::Loop
                                                                        : Play::Once);
    return node;
}

Ref<Node> figure(const Part &part)
{
    auto node = make<Figure>(part.text("figure"));
    node->play(part.text("movement", "stand"));
    return node;
}

Ref<Node> particles(const Part &part)
{
    return make<Particles>(part.text("file"));
}
}

std::map<std::string, Layouts::Maker, std::less<>> engineKinds()
{
    // A new kind needs a function above and a row here. The map turns the names into strings and
    // the pointers into makers; of two rows with one name, the first would stay.
    constexpr std::pair<const char *, Ref<Node> (*)(const Part &)> kinds[] = {
        {"box", plain},     {"row", plain},           {"column", plain}, {"color", color},
        {"panel", panel},   {"image", image},         {"label", label},  {"button", button},
        {"check", check},   {"slider", slider},       {"field", field},  {"bar", bar},
        {"scroll", scroll}, {"list", list},           {"pages", pages},  {"animation", animation},
        {"figure", figure}, {"particles", particles},
    };
    return {std::begin(kinds), std::end(kinds)};
}
