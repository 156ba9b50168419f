/*
 * Draws a tree of technologies or skills in a scroll view: cells on the places of a layout, and
 * lines from each to those that lead to it. The constructor makes the cells, fills them through
 * initData(), chooses the first and scrolls to where the player had left the tree. A tap goes
 * through choose(), which lights the cell and tells the owner. onCleanup() stores the scrolled
 * part as a percentage for the next opening.
 */
#include "game/screens/research/TechContentView.h"
#include "engine/files/Preferences.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include <algorithm>
#include <tuple>

namespace
{
struct Memory {
    std::int64_t cate;
    const char *key;
};
constexpr Memory memories[] = {{ARMY_TECH, "objectCate.ARMY_TECH"},
                               {FORTIFICATION_TECH, "objectCate.FORTIFICATION_TECH"},
                               {ECONOMY_TECH, "objectCate.ECONOMY_TECH"},
                               {RESOURCE_TECH, "objectCate.RESOURCE_TECH"}};

// The preference that keeps how far the player had scrolled; nothing for the trees of heroes.
const char *memoryOf(std::int64_t cate)
{
    const auto found = std::ranges::find(memories, cate, &Memory::cate);
    return found == std::end(memories) ? nullptr : found->key;
}

// Another player on this phone begins at the top of every tree.
void forgetOtherPlayers()
{
    // The stored id says whose positions these are; for the same player they stay untouched.
    if (preferences().integer("PlayerID") == playerMgr().GetPlayerid())
        return;
    for (const Memory &memory : memories)
        preferences().remove(memory.key);
    preferences().set("PlayerID", playerMgr().GetPlayerid());
}
}

TechContentView::TechContentView(Tree shown, Size size, std::function<void(std::int64_t)> chosen)
    : tree(std::move(shown)), callback(std::move(chosen))
{
    setSize(size);
    const Ref<Node> root = layouts().make(tree.json);
    setContentSize(root->size());
    // Added before the layout, so that the lines lie beneath the cells.
    content().addChild(lines);
    content().addChild(root);
    for (std::size_t place = 0; place < tree.techIDs.size(); ++place) {
        const std::int64_t id = tree.techIDs[place];
        // Places are counted from 1 in the layout: the technology at index 0 belongs on
        // panel_tech_1.
        Node *panel = root->find("panel_tech_" + std::to_string(place + 1));
        if (!panel) {
            logError(tree.json + " has no place for " + std::to_string(id));
            // An id without a place gets no cell. It is then missing from techCell, so initData()
            // and the lines leave it out.
            continue;
        }
        techCell[id] = make<TechCell>([this, id] { choose(id); });
        panel->addChild(techCell[id]);
    }
    initData();
    // This already calls the owner's callback, while the owner doesn't hold the finished view yet.
    if (!tree.techIDs.empty())
        choose(tree.techIDs.front());

    // Must come before the position is read, or one player would begin where another had stopped.
    forgetOtherPlayers();
    const char *memory = memoryOf(tree.cate);
    const double scrolled = memory ? double(preferences().integer(memory)) : 0;
    // The memory is a percentage of the way up from the least offset: with a least offset of -600,
    // a range of 600 and 50 stored, the view begins at -300. within() keeps the result inside the
    // limits.
    setOffset(within({0, leastOffset().y + range() * scrolled / 100}));
    if (tree.cate == ECONOMY_TECH)
        addGuide(root->part("panel_tech_1"));
}

void TechContentView::addGuide(Node &first)
{
    newGuideMgr().SetGuideWidget(GuidePlace::FirstTechnology, first);
    // If this ends the guide's step of choosing the economy tree, the view goes to the top,
    // whatever position was remembered.
    if (newGuideMgr().stepDone(GuidePlace::EconomyTree))
        jumpToTop();
}

void TechContentView::onCleanup()
{
    constexpr double Hair = 1e-6; // by which a whole percent may have come out too small
    // The reverse of the constructor's sum. The conversion cuts off fractions, so a restored 57
    // that comes out as 56.9999999 would be stored as 56, and the view would creep by a percent
    // with each visit; Hair prevents that.
    if (const char *memory = memoryOf(tree.cate))
        preferences().set(memory,
                          std::int64_t(100 * (within(offset()).y - leastOffset().y) / range() + Hair));
    ScrollView::onCleanup();
}

void TechContentView::initData()
{
    // Lines depend on which nodes are unlocked, so they are all drawn afresh, while the cells stay
    // and only take new data.
    lines->removeAllChildren();
    for (const auto &[id, cell] : techCell) {
        const TechNode node = tree.node(id);
        cell->resetData(node);
        drawLines(node, node.UnLock);
    }
}

Rect TechContentView::placeOf(std::int64_t id) const
{
    // Throws for an id without a cell, so callers must ask only for technologies that have a place
    // in this tree.
    const Node &cell = *techCell.at(id);
    const Rect box = cell.worldBox();
    // The cells hang in different panels; the way through world coordinates brings their corners
    // into the one space in which the lines are drawn.
    const Vec2 corner = lines->ownPoint({box.x, box.y});
    return {corner.x, corner.y, box.width, box.height};
}

// Down from the one, across, and down to the other.
void TechContentView::drawLines(const TechNode &node, bool lit)
{
    constexpr Color Dark{11, 22, 34}, Dim{58, 80, 104}, Gold{226, 176, 74};
    const auto draw = [&](Vec2 from, Vec2 to) {
        // Each stretch is a dark strip 10 wide under a coloured one 5 wide. The orders put all
        // dark strips lowest and gold above dim, so a lit way isn't cut where it shares a stretch
        // with an unlit one.
        for (const auto &[colour, half, order] :
             {std::tuple{Dark, 5.0, 0}, std::tuple{lit ? Gold : Dim, 2.5, lit ? 2 : 1}}) {
            // The strip reaches half its width beyond both ends, which closes the corners. From
            // (100, 300) to (100, 200) with half = 5 it begins at (95, 195) and measures 10 by
            // 110.
            const double left = std::min(from.x, to.x) - half, foot = std::min(from.y, to.y) - half;
            auto line = make<ColorBox>(
                colour, Size{std::abs(from.x - to.x) + 2 * half, std::abs(from.y - to.y) + 2 * half});
            line->setPosition(left, foot);
            lines->addChild(line, order);
        }
    };
    const Rect below = placeOf(node.id);
    for (const std::int64_t id : node.after) {
        if (!techCell.contains(id))
            continue;
        const Rect above = placeOf(id);
        // Halfway between the upper cell's foot and the lower cell's top: with above.y = 400,
        // below.y = 200 and a height of 100, the line bends at (400 + 300) / 2 = 350.
        const double bend = (above.y + below.y + below.height) / 2;
        draw({above.center().x, above.y}, {above.center().x, bend});
        draw({above.center().x, bend}, {below.center().x, bend});
        draw({below.center().x, bend}, {below.center().x, below.y + below.height});
    }
}

void TechContentView::choose(std::int64_t id)
{
    // All cells are gone through, so the light leaves the cell chosen before without its id being
    // kept.
    for (const auto &[other, cell] : techCell)
        cell->sethightLight(other == id);
    if (callback)
        callback(id);
}
