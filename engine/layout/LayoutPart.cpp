/*
 * Turns the XML of a layout file into a tree of LayoutPart. readLayout loads and parses the text,
 * has Depth bound the nesting, and only then lets read go down the elements by recursion. The
 * attributes are kept as text for whoever makes the nodes, while those for size and place are also
 * converted here, once. A value that is absent or can't be read falls back to a default instead of
 * failing the file.
 */
#include "engine/layout/LayoutPart.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include <charconv>
#include <pugixml.hpp>
#include <sstream>

namespace
{

// from_chars stops at the first character that doesn't fit, so "50%" gives 50, and it leaves value
// alone when nothing can be read. The bound also keeps what is read small enough for callers that
// cast it to int.
double toNumber(std::string_view text, double otherwise)
{
    double value = otherwise;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return std::abs(value) < 1e9 ? value : otherwise; // nor is "nan" a place
}

// Ends at the first word that is no number: "10 20 x" gives two. Callers go by how many came out.
std::vector<double> numbers(std::string_view text)
{
    std::istringstream words{std::string(text)};
    std::vector<double> list;
    for (double value; words >> value;)
        list.push_back(value);
    return list;
}

// "50%" becomes a share of 0.5, "120" becomes 120 points, and an absent text leaves the length to
// the contents.
LayoutPart::Length toLength(std::string_view text)
{
    if (text.empty())
        return {};
    if (text == "fill")
        return {LayoutPart::Length::Share, 1};
    if (text.ends_with('%'))
        return {LayoutPart::Length::Share, toNumber(text, 100) / 100};
    return {LayoutPart::Length::Points, toNumber(text, 0)};
}

int toSide(std::string_view text, int otherwise)
{
    return text == "start" || text == "left" || text == "bottom" ? -1
           : text == "center"                                    ? 0
           : text == "end" || text == "right" || text == "top"   ? 1
                                                                 : otherwise;
}

// The outermost element has depth 0. Returning false ends the walk and makes traverse false as
// well, so read recurses only through trees of bounded depth.
struct Depth : pugi::xml_tree_walker {
    static constexpr int Most = 50;
    bool for_each(pugi::xml_node &) override { return depth() < Most; }
};

LayoutPart read(const pugi::xml_node &xml)
{
    LayoutPart part;
    part.kind = xml.name();
    for (const pugi::xml_attribute &a : xml.attributes())
        part.attributes.emplace_back(a.name(), a.value());

    part.width = toLength(part.text("width"));
    part.height = toLength(part.text("height"));
    // Set only when given, because an absent x is not the same as 0: arrangeFree then puts the
    // left edge at the start, whatever the anchor.
    if (part.has("x"))
        part.x = part.number("x");
    if (part.has("y"))
        part.y = part.number("y");
    if (const auto pair = numbers(part.text("anchor")); pair.size() == 2)
        part.anchor = {pair[0], pair[1]};
    std::istringstream sides{std::string(part.text("at"))};
    for (std::string side; sides >> side;)
        if (side == "left" || side == "right")
            part.sideX = toSide(side, 0);
        else if (side == "top" || side == "bottom")
            part.sideY = toSide(side, 0);
    // A side that isn't named falls to the middle: "top" alone means the middle of the upper edge,
    // and "center" the middle both ways. Without "at" both stay unset, and x and y count instead.
    if (part.has("at")) {
        part.sideX = part.sideX.value_or(0);
        part.sideY = part.sideY.value_or(0);
    }
    part.shift = {part.number("dx"), part.number("dy")};

    // The element's own name is the default, so a "row" flows without the attribute, and another
    // kind can be given a flow by it.
    const std::string_view flow = part.text("flow", part.kind);
    part.flow = flow == "row"      ? LayoutPart::Flow::Row
                : flow == "column" ? LayoutPart::Flow::Column
                                   : LayoutPart::Flow::Free;
    part.gap = part.number("gap");
    part.grow = part.number("grow");
    part.align = toSide(part.text("align-items"), part.flow == LayoutPart::Flow::Column ? -1 : 0);
    part.justify = toSide(part.text("justify"), -1);
    // One number for all sides, two for the sides and the ends, or left, top, right, bottom.
    if (const auto pad = numbers(part.text("pad")); pad.size() == 1)
        part.left = part.top = part.right = part.bottom = pad[0];
    else if (pad.size() == 2)
        part.left = part.right = pad[0], part.top = part.bottom = pad[1];
    else if (pad.size() == 4)
        part.left = pad[0], part.top = pad[1], part.right = pad[2], part.bottom = pad[3];

    for (const pugi::xml_node &child : xml.children())
        if (child.type() == pugi::node_element)
            part.parts.push_back(read(child));
    return part;
}

}

// The result is a view into this part, or the caller's own default, and must not outlive either.
std::string_view LayoutPart::text(std::string_view attribute, std::string_view otherwise) const
{
    for (const auto &[name, value] : attributes)
        if (name == attribute)
            return value;
    return otherwise;
}

double LayoutPart::number(std::string_view attribute, double otherwise) const
{
    return toNumber(text(attribute), otherwise);
}

// Any word but "yes" means no, even where the default is true.
bool LayoutPart::flag(std::string_view attribute, bool otherwise) const
{
    const std::string_view value = text(attribute);
    return value.empty() ? otherwise : value == "yes";
}

std::shared_ptr<const LayoutPart> readLayout(const std::string &file)
{
    const auto text = files().read(file);
    if (!text) {
        logOnce("there is no layout \"" + file + "\"");
        return nullptr;
    }
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(text->data(), text->size());
    if (!result || !document.document_element()) {
        logOnce("the layout \"" + file + "\" is damaged: " + result.description());
        return nullptr;
    }
    if (Depth depth; !document.traverse(depth)) {
        logOnce("the layout \"" + file + "\" is damaged: boxes in boxes without end");
        return nullptr;
    }
    return std::make_shared<LayoutPart>(read(document.document_element()));
}
