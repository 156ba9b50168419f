/*
 * Walks a scene from parent to children and collects a sentence for each flaw it finds; apart from
 * that, it can catch what is written to std::cerr. A hidden node ends the walk there, with all
 * that stands below it. Texts are judged mainly by the box of their drawn letters in world
 * coordinates, which is held against the panel, the screen and the siblings before them. The walk
 * hands down whether something further up cuts or moves its content, which spares a text the check
 * against the screen's edge.
 */
#include "support/flaws.h"
#include "engine/app/Display.h"
#include "engine/text/TextNode.h"
#include "engine/widget/Button.h"
#include "game/core/text/I18n.h"
#include "game/model/player/OtherMgr.h"
#include <algorithm>
#include <iostream>
#include <regex>

namespace
{
// How far letters may stick out before it counts, the least height of a button, and the least size
// of letters.
constexpr double Slack = 2, Finger = 44, Legible = 11;

Rect lettersOf(const TextNode &text)
{
    const Vec2 origin = text.textOrigin();
    const Size size = text.layout().size();
    return text.toWorld().bounds({origin.x, origin.y, size.width, size.height});
}

bool fitsAcross(const Rect &inner, const Rect &outer)
{
    return inner.x >= outer.x - Slack && inner.x + inner.width <= outer.x + outer.width + Slack;
}

// What was squeezed into its box; a page that grows as it opens isn't.
bool isTooSmall(const TextNode &text)
{
    return std::ranges::any_of(text.layout().runs(), [](const TextLayout::Run &run) {
        return !run.text.empty() && run.style.size < Legible;
    });
}

// Looks at the node alone. That is enough, since inspect never gets below a node that fails this.
bool isSeen(const Node &node)
{
    return node.isVisible() && node.opacity() > 0;
}

bool isRaw(const std::string &words)
{
    // A placeholder left unfilled is always raw. Other words are only if they look like a key and
    // the language table has them, so "3.5" passes unless it is a key.
    return words.find("%{") != std::string::npos || (words.find_first_of("_.") != std::string::npos &&
                                                     words.find(' ') == std::string::npos && i18n.has(words));
}

// "184490" beside "184,490" reads like another kind of number. Names, dates and players' IDs have none.
bool lacksItsComma(const std::string &words)
{
    // Finds four digits or more in a row. "2026-05-01" passes because of the dash behind the year,
    // "3.14159" because of the dot before the digits, and "184,490" has no more than three
    // together.
    static const std::regex bare("(^|[^0-9.:-]|X)([0-9]{4,})($|[^0-9:-])");
    // A number that is the ID of a known player is passed over, and the search goes on behind it.
    for (std::sregex_iterator found(words.begin(), words.end(), bare), end; found != end; ++found)
        if (const std::string number = (*found)[2]; !otherMgr().GetPlayerData(std::stoll(number)))
            return true;
    return false;
}

// Its own box, or the button or panel on which it stands.
bool runsOutOfItsBox(const TextNode &text)
{
    const Size letters = text.layout().size();
    // A single line is higher than its letters.
    if (letters.width > text.width() + Slack ||
        (text.layout().lines().size() > 1 && letters.height > text.height() + Slack))
        return true;
    const auto *panel = dynamic_cast<const Panel *>(text.parent());
    // The panel counts only if it draws a picture, doesn't cut its content and has the middle of
    // the letters on it, so a caption beside its panel is no flaw. Only the width is compared.
    return panel && panel->picture() && !panel->clips() && panel->covers(lettersOf(text).center()) &&
           !fitsAcross(lettersOf(text), panel->worldBox());
}

const TextNode *neighbourUnder(const TextNode &text)
{
    const Rect own = lettersOf(text);
    for (const Ref<Node> &sibling : text.parent()->children()) {
        const auto *other = dynamic_cast<const TextNode *>(sibling.get());
        // Stopping at the text itself compares each pair once, and the later of the two reports
        // it.
        if (other == &text)
            break;
        if (!other || !isSeen(*other))
            continue;
        const Rect its = lettersOf(*other);
        // Negative when the two stand apart. Letters from 10 to 50 and from 44 to 90 share 6,
        // which is more than 4; if both are 20 high, they collide once their centres are less than
        // 20 / 3 apart in height.
        const double shared = std::min(own.x + own.width, its.x + its.width) - std::max(own.x, its.x);
        if (shared > 2 * Slack &&
            std::abs(own.center().y - its.center().y) < std::min(own.height, its.height) / 3)
            return other;
    }
    return nullptr;
}

// What moves by the finger or is cut on purpose may lie beside the screen.
void inspect(Node &node, bool isCut, std::vector<std::string> &flaws)
{
    if (!isSeen(node))
        return;
    if (const auto *text = dynamic_cast<TextNode *>(&node)) {
        const std::string words = text->layout().shownText(), which = node.name() + " \"" + words + "\"";
        const Rect letters = lettersOf(*text), screen{0, 0, display().width, display().height};
        if (isRaw(words))
            flaws.push_back(which + " is shown raw");
        if (lacksItsComma(words))
            flaws.push_back(which + " lacks the comma of its thousands");
        if (isTooSmall(*text))
            flaws.push_back(which + " is too small to read");
        if (runsOutOfItsBox(*text))
            flaws.push_back(which + " runs out of its box");
        // Letters whose centre lies off the screen aren't reported, only those that stand on it
        // and stick out sideways.
        if (!isCut && screen.contains(letters.center()) && !fitsAcross(letters, screen))
            flaws.push_back(which + " runs off the screen");
        if (const TextNode *other = neighbourUnder(*text))
            flaws.push_back(which + " runs into \"" + other->layout().shownText() + "\"");
    }
    if (dynamic_cast<Button *>(&node) && node.isTouchEnabled() && node.height() < Finger)
        flaws.push_back("the button " + node.name() + " is too low for a finger");
    const bool cuts =
        node.clips() || (node.isTouchEnabled() && node.worldBox().width > display().width + Slack);
    for (const Ref<Node> &child : node.children())
        inspect(*child, isCut || cuts, flaws);
}
}

std::vector<std::string> flawsOf(Node &scene)
{
    std::vector<std::string> flaws;
    inspect(scene, false, flaws);
    return flaws;
}

// Reads the buffer of logged, which therefore has to be declared before console.
LoggedErrors::LoggedErrors() : console(std::cerr.rdbuf(logged.rdbuf())) {}

LoggedErrors::~LoggedErrors()
{
    // Without this, std::cerr would go on writing into a buffer that is destroyed with this
    // object. If several are alive, they have to end in reverse order.
    std::cerr.rdbuf(console);
}

std::string LoggedErrors::take()
{
    const std::string errors = logged.str();
    logged.str("");
    return errors;
}
