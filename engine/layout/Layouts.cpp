/*
 * Makes trees of nodes from layouts and gives them their sizes and places. Layouts keeps the
 * parsed files and the makers of the kinds; for each tree, an Arranger builds the nodes, then goes
 * down from the root, where wants asks how large a part would be and arrange fixes its size and
 * places what is in it. Mirroring comes last, as it turns finished positions. The Arranger lasts
 * only for the call, and the root node is what the caller gets.
 */
#include "engine/layout/Layouts.h"
#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/layout/kinds.h"
#include "engine/text/Label.h"
#include "engine/widget/ListView.h"
#include "engine/widget/PageView.h"
#include <algorithm>

using Length = LayoutPart::Length;
using Flow = LayoutPart::Flow;

Layouts &layouts()
{
    static Layouts instance;
    return instance;
}

// A node that was made for an element, and those made for the elements in it.
struct Arranger {
    // Points into the parsed layout, which must outlive the Arranger; make holds on to it
    // meanwhile.
    const LayoutPart *part;
    Ref<Node> node;
    std::vector<Arranger> inside;

    // Makes the nodes from the outside in, without sizes or places. An element of unknown kind is
    // logged and becomes a plain node, so what stands in it is still made.
    static Arranger build(const Layouts &layouts, const LayoutPart &part)
    {
        const auto kind = layouts.kinds.find(part.kind);
        if (kind == layouts.kinds.end())
            logOnce("there is no layout element \"" + part.kind + "\"");
        Arranger result{&part, kind == layouts.kinds.end() ? ::make<Node>() : kind->second(part), {}};
        Node &node = *result.node;
        node.setName(std::string(part.text("name")));
        node.setTag(int(part.number("tag")));
        node.setVisible(!part.flag("hidden"));
        node.setOpacity(part.number("opacity", 255));
        node.setRotation(part.number("rotation"));
        // Scale and anchor are touched only when given, so that a node otherwise keeps those of
        // its class.
        if (part.has("scale"))
            node.setScale(part.number("scale"));
        if (part.anchor)
            node.setAnchor(*part.anchor);
        // What stands in a scroll view must hang in its content.
        auto *scroll = dynamic_cast<ScrollView *>(&node);
        Node &holder = scroll ? scroll->content() : node;
        for (const LayoutPart &each : part.parts) {
            result.inside.push_back(build(layouts, each));
            holder.addChild(result.inside.back().node, int(each.number("order")));
        }
        return result;
    }

    // In a room of 300, a share of 0.5 gives 150; points ignore the room.
    double length(const Length &wanted, double room, double natural) const
    {
        return wanted.unit == Length::Points  ? wanted.value
               : wanted.unit == Length::Share ? wanted.value * room
                                              : natural;
    }

    // How large it wants to be in some room. Across its parent's flow a box takes all the room.
    Size wants(Size room, Flow parentFlow) const
    {
        // The width has to be set before the size is asked for below, as it decides where the
        // lines break. So wants changes the node although it is const.
        if (auto *label = part->flag("wrap") ? dynamic_cast<Label *>(node.get()) : nullptr)
            label->setWidth(length(part->width, room.width, room.width));
        const bool box = !inside.empty() || part->kind == "box" || part->flow != Flow::Free;
        Size natural = node->size();
        // A free box without a size of its own takes the whole room, while one that has a size,
        // such as that of a picture, keeps it. A row or column goes by its contents in either
        // case.
        if (box && (natural == Size{} || part->flow != Flow::Free))
            natural = part->flow == Flow::Free ? room : contents(room);
        if (box && parentFlow == Flow::Column)
            natural.width = room.width;
        if (box && parentFlow == Flow::Row)
            natural.height = room.height;
        return {length(part->width, room.width, natural.width),
                length(part->height, room.height, natural.height)};
    }

    Size inner(Size size) const
    {
        return {size.width - part->left - part->right, size.height - part->top - part->bottom};
    }

    // What the parts of a row or column need together.
    Size contents(Size room) const
    {
        // Adds up along the flow and takes the largest across it. A row with a gap of 10 and parts
        // of 50 by 20 and 30 by 40 needs 90 by 40, plus the padding. Only for parts that have a
        // flow.
        const Size within = inner(room);
        Size sum;
        for (const Arranger &each : inside) {
            const Size size = each.wants(within, part->flow);
            const bool across = part->flow == Flow::Row;
            sum.width = across ? sum.width + size.width : std::max(sum.width, size.width);
            sum.height = across ? std::max(sum.height, size.height) : sum.height + size.height;
        }
        // The cast comes before the subtraction, since an unsigned 0 - 1 would wrap round to a
        // huge number.
        const double gaps = part->gap * std::max(0, int(inside.size()) - 1);
        (part->flow == Flow::Row ? sum.width : sum.height) += gaps;
        return {sum.width + part->left + part->right, sum.height + part->top + part->bottom};
    }

    void arrange(Size size)
    {
        // What fits anyway keeps its own size, so that a text still grows with its words.
        if (!(node->size() == size) || part->width.unit != Length::Natural ||
            part->height.unit != Length::Natural)
            node->setSize(size);
        // For the items of lists and pages the layout's places don't count, so neither arrangeFree
        // nor arrangeFlow runs.
        if (auto *list = dynamic_cast<ListView *>(node.get()))
            return addItems(*list, Flow::Column);
        if (auto *pages = dynamic_cast<PageView *>(node.get()))
            return addItems(*pages, Flow::Free);
        Size room = size;
        if (auto *scroll = dynamic_cast<ScrollView *>(node.get())) {
            // The content is at least as large as the view and grows with a row or column: a view
            // of 300 by 200 whose column needs 500 in height gets a content of 300 by 500. The
            // parts are then placed in that room.
            const Size need = part->flow == Flow::Free ? size : contents(size);
            room = {std::max(size.width, need.width), std::max(size.height, need.height)};
            scroll->setContentSize(room);
        }
        if (part->flow == Flow::Free)
            arrangeFree(room);
        else
            arrangeFlow(room, part->flow == Flow::Row);
    }

    // These views place their items themselves.
    template <class View>
    void addItems(View &view, Flow way)
    {
        for (Arranger &each : inside) {
            each.arrange(each.wants(view.size(), way));
            view.addItem(each.node);
        }
    }

    void arrangeFree(Size room)
    {
        const Size within = inner(room);
        for (Arranger &each : inside) {
            const Size size = each.wants(within, Flow::Free);
            each.arrange(size);
            const LayoutPart &p = *each.part;
            const Vec2 anchor = each.node->anchor(), scale = each.node->scale();
            // Gives the place of the anchor, not of the corner. A part 100 wide at the right of
            // 300 with its anchor at 0.5 gets (300 - 100) * 2 / 2 + 50 = 250. Multiplying before
            // halving keeps this in doubles; as whole numbers, 1 / 2 would be 0 for the middle.
            const auto place = [](std::optional<int> side, double shift, double space, double extent,
                                  double pin) {
                return (space - extent) * (*side + 1) / 2 + extent * pin + shift;
            };
            // The shift counts only together with a side. Otherwise x is the anchor's place
            // itself.
            const double x = p.sideX ? place(p.sideX, p.shift.x, within.width, size.width * scale.x, anchor.x)
                                     : p.x.value_or(size.width * anchor.x);
            const double y = p.sideY
                                 ? place(p.sideY, p.shift.y, within.height, size.height * scale.y, anchor.y)
                                 : p.y.value_or(size.height * anchor.y);
            each.node->setPosition(part->left + x, part->bottom + y);
        }
    }

    // Measures the parts first, then shares out what is left and places them in order. With a
    // width of 310, a gap of 10 and three parts, one 50 wide and two that grow by 1 and 3, 240 is
    // left: they get 60 and 180.
    void arrangeFlow(Size room, bool row)
    {
        const Size within = inner(room);
        std::vector<Size> sizes;
        double used = part->gap * std::max(0, int(inside.size()) - 1), shares = 0;
        for (const Arranger &each : inside) {
            sizes.push_back(each.wants(within, part->flow));
            used += each.part->grow > 0 ? 0 : row ? sizes.back().width : sizes.back().height;
            shares += each.part->grow;
        }
        // Parts that need more than there is leave nothing to share and run past the end.
        const double left = std::max(0.0, (row ? within.width : within.height) - used);
        // Growing parts use up what is left, so justify matters only without them: with 100 left,
        // the middle begins at 50.
        double at = shares > 0 ? 0 : left * (part->justify + 1) / 2;
        for (std::size_t i = 0; i < inside.size(); ++i) {
            Arranger &each = inside[i];
            Size &size = sizes[i];
            if (each.part->grow > 0)
                (row ? size.width : size.height) = left * each.part->grow / shares;
            // Only now is the size final, and the parts inside must be placed by it.
            each.arrange(size);
            const Vec2 anchor = each.node->anchor();
            // A row begins at the left, a column at the top.
            const double across = (row ? within.height - size.height : within.width - size.width) *
                                  ((row ? -part->align : part->align) + 1) / 2;
            // Heights count from the bottom. In a column 200 high with 10 of padding at the top, a
            // first part 30 high gets its lower edge at 200 - 10 - 0 - 30 = 160.
            const Vec2 corner = row ? Vec2{part->left + at, part->bottom + across}
                                    : Vec2{part->left + across, room.height - part->top - at - size.height};
            // The shift moves this part alone; the next one is placed as if there were none.
            each.node->setPosition(corner + Vec2{size.width * anchor.x, size.height * anchor.y} +
                                   each.part->shift);
            at += (row ? size.width : size.height) + part->gap;
        }
    }

    // Needs the final positions and widths. In a parent 300 wide, a part 100 wide at 40 with
    // anchor 0 covers 40 to 140; with anchor 1 at 260 it covers 160 to 260. A part that is kept,
    // or placed by its view, stays where it is, but its own contents are mirrored. The root isn't
    // moved.
    void mirror(const std::vector<std::string> &kept)
    {
        const bool placesItself =
            dynamic_cast<ListView *>(node.get()) || dynamic_cast<PageView *>(node.get());
        for (Arranger &each : inside) {
            each.mirror(kept);
            Node &child = *each.node;
            if (placesItself || std::ranges::find(kept, child.name()) != kept.end())
                continue;
            child.setAnchor(1 - child.anchor().x, child.anchor().y);
            child.setPosition(child.parent()->width() - child.position().x, child.position().y);
        }
    }
};

// Without a lookup, a "@key" comes back as it stands, with its sign.
std::string Layouts::wordsOf(std::string_view text) const
{
    if (text.starts_with('@') && words)
        return words(text.substr(1));
    return std::string(text);
}

void Layouts::addKind(std::string kind, Maker maker)
{
    // The engine's kinds must go in first: make adds them only to an empty map, so a lone new kind
    // would shut them out. Coming later, a kind of the same name replaces the engine's.
    if (kinds.empty())
        kinds = engineKinds();
    kinds[std::move(kind)] = std::move(maker);
}

Ref<Node> Layouts::make(std::string_view file, std::optional<Size> room, const std::vector<std::string> &kept)
{
    auto found = files.find(file);
    // A file that couldn't be read is remembered too, as null, and isn't tried again until forget.
    if (found == files.end())
        found = files.emplace(file, readLayout(std::string(file))).first;
    if (!found->second)
        return ::make<Node>();
    const auto part = found->second; // a kind's maker may load layouts, too
    Ref<Node> root = make(*part, room.value_or(display().size), kept);
    if (root->name().empty())
        root->setName(std::string(file));
    return root;
}

Ref<Node> Layouts::make(const LayoutPart &part, Size room, const std::vector<std::string> &kept)
{
    if (kinds.empty())
        kinds = engineKinds();
    Arranger root = Arranger::build(*this, part);
    root.arrange(root.wants(room, Flow::Free));
    if (rightToLeft)
        root.mirror(kept);
    return root.node;
}
