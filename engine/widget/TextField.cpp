/*
 * Lets the player edit text with the keyboard, an input method and taps. The text is kept as UTF-8
 * in content, while caret, limit and edits count decoded characters, so an edit decodes, changes
 * and encodes it again. Typing and deleting go through change(), which tells the listeners and
 * then puts the caret right; setText() tells nobody. Text still being composed is kept apart and
 * enters content only through type(). Edits and settings of the look end in show(), which lays out
 * both labels and scrolls the words inside a clipping window; drawChildren() adds the caret and
 * the underline.
 */
#include "engine/widget/TextField.h"
#include "engine/text/Fonts.h"
#include "engine/text/Label.h"
#include "engine/text/Utf8.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include <algorithm>
#include <cmath>

namespace
{

constexpr double CaretWidth = 2, BlinkTime = 1;
constexpr double ComposedLine = 1; // under what an input method shows
constexpr double HintOpacity = 120;

// Its last run waits for more. So no word changes its line while the next one is written.
struct Draft : Label {
    using Label::Label;
    std::vector<TextLayout::Run> runs() const override
    {
        TextStyle look = style();
        look.color = White; // the node's colour stands for it
        return {{text(), look}, {"", look}};
    }
};

// Digits are written in several scripts; the game reads one.
char32_t plainDigit(char32_t c)
{
    // A digit's distance from its script's zero is its value: U+0663 lies 3 after U+0660 and
    // becomes '3'.
    for (const char32_t zero : {U'0', U'\u0660', U'\u06F0', U'\uFF10'})
        if (c >= zero && c <= zero + 9)
            return U'0' + (c - zero);
    // 0 marks what is no digit, and type() drops it.
    return 0;
}

}

TextField::TextField(std::string_view placeholder, std::string_view picture)
    : Panel(picture),
      window(make<Panel>()),
      words(make<Draft>("", "text")),
      hint(make<Label>(placeholder, "text"))
{
    setAnchor(0.5, 0.5);
    setTouchEnabled(true);
    setTapSound("-");
    window->setClipping(true);
    addChild(window);
    for (const Ref<Label> &label : {hint, words}) {
        label->setAnchor(0, 0);
        window->addChild(label);
    }
    hint->setOpacity(HintOpacity);
    // Comes last, since it lays out the window and both labels, which must be there by then.
    setSize(size());
}

TextField::~TextField() = default;

// --- Settings

void TextField::setText(std::string_view text)
{
    std::u32string all = writable(decodeUtf8(text));
    // The cut is made in decoded characters, so no UTF-8 sequence is torn.
    if (longest > 0 && int(all.size()) > longest)
        all.resize(std::size_t(longest));
    content = encodeUtf8(all);
    caret = int(all.size());
    show();
}

void TextField::setPlaceholder(std::string_view text)
{
    hint->setText(text);
    show();
}

void TextField::setMaxLength(int characters)
{
    longest = characters;
    // A text that fits is left alone, since setText() would send the caret to its end.
    if (longest > 0 && length() > longest)
        setText(content);
}

void TextField::setMultiline(bool on)
{
    multiline = on;
    show();
}

void TextField::setWrapping(bool on)
{
    wrapping = on;
    show();
}

void TextField::setStyle(std::string_view textStyle)
{
    words->setStyle(textStyle);
    hint->setStyle(textStyle);
    show();
}

void TextField::setAlignment(TextAlign align)
{
    alignment = align;
    show();
}

void TextField::setPadding(double across, double down)
{
    paddingX = across;
    paddingY = down;
    setSize(size());
}

void TextField::setSize(Size size)
{
    Panel::setSize(size);
    window->setPosition(paddingX, paddingY);
    // A field of 300 by 60 with the padding of 14 and 6 gets a window of 272 by 48. One smaller
    // than its padding gets an empty window, not a negative size.
    window->setSize(std::max(0.0, size.width - 2 * paddingX), std::max(0.0, size.height - 2 * paddingY));
    show();
}

// --- Typing

void TextField::open()
{
    if (isOpen() || !isRunning() || !isEnabled())
        return;
    stage().keyboard().open(*this);
    typedAt = scheduler().now();
    tell(TextEvent::Began);
}

void TextField::close()
{
    if (isOpen())
        stage().keyboard().close();
}

bool TextField::isOpen() const
{
    // The keyboard's own record is the only one: there is no flag here that could differ from it.
    return stage().keyboard().input() == this;
}

void TextField::keyboardClosed()
{
    // This comes first, so that Changed is told before Ended.
    type(encodeUtf8(composed)); // the player sees it there, so it is sent, too
    tell(TextEvent::Ended);
}

void TextField::type(std::string_view utf8)
{
    composed.clear();
    std::u32string all = decodeUtf8(content), added;
    const auto at = std::size_t(std::min(caret, int(all.size())));
    // Only what still fits is taken: with 8 of 10 characters there, a paste of 5 adds its first 2.
    const std::size_t room =
        longest > 0 ? std::size_t(std::max(0, longest - int(all.size()))) : std::string::npos;
    for (char32_t c : writable(decodeUtf8(utf8), at > 0 ? all[at - 1] : 0)) {
        if (digitsOnly)
            c = plainDigit(c);
        if (c != 0 && (c != U'\n' || multiline) && added.size() < room)
            added += c;
    }
    if (added.empty())
        return show();
    change(all.insert(at, added), caret + int(added.size()));
}

void TextField::erase()
{
    if (caret == 0)
        return;
    change(decodeUtf8(content).erase(std::size_t(caret - 1), 1), caret - 1);
}

// Whoever hears of it may put the text right, and the player writes on where he was.
void TextField::change(const std::u32string &text, int caretNow)
{
    content = encodeUtf8(text);
    caret = caretNow;
    show();
    const int behind = int(text.size()) - caret;
    tell(TextEvent::Changed);
    const std::u32string now = decodeUtf8(content);
    const bool isKept = now.starts_with(text.substr(0, std::size_t(caretNow))); // and only the end was cut
    // The caret keeps its distance from the end: if a listener turns "1234" into "1,234", nothing
    // is behind the caret and it goes to 5. If "abcdef" with the caret at 4 is cut to "abcde",
    // that distance would give 3, but the text before the caret is unchanged, so it stays at 4.
    caret = std::max(int(now.size()) - behind, isKept ? caretNow : 0);
    show();
}

void TextField::enter()
{
    if (multiline)
        return type("\n");
    tell(TextEvent::Returned);
    close();
}

void TextField::moveCaret(int characters)
{
    const auto &lines = words->layout().lines();
    const auto line = std::ranges::find_if(lines.rbegin(), lines.rend(),
                                           [this](const auto &each) { return each.from <= caret; });
    // The step is meant as seen on the screen, so it is turned round on a line that reads
    // leftwards.
    if (line != lines.rend() && line->leftwards)
        characters = -characters;
    caret = std::clamp(caret + characters, 0, length());
    show();
}

void TextField::press(TextKey key)
{
    std::u32string all = decodeUtf8(content);
    const auto at = std::size_t(caret);
    switch (key) {
    case TextKey::Delete:
        return at < all.size() ? change(all.erase(at, 1), caret) : void();
    case TextKey::Home:
        // With no line break before the caret, rfind() gives npos, and adding 1 wraps it to 0, the
        // start of the text.
        caret = int(all.substr(0, at).rfind(U'\n') + 1);
        break;
    case TextKey::End:
        caret = int(std::min(all.find(U'\n', at), all.size()));
    }
    show();
}

void TextField::compose(std::string_view utf8, int caretInIt)
{
    composed = writable(decodeUtf8(utf8));
    composedCaret = std::min(caretInIt, int(composed.size()));
    show();
}

void TextField::tell(TextEvent event)
{
    // Both are copied before either runs, so a callback may set another listener without
    // destroying the one that is running.
    const auto all = listener;
    const auto single = event == TextEvent::Changed    ? changed
                        : event == TextEvent::Returned ? returned
                                                       : nullptr;
    if (all)
        all(event);
    if (single)
        single();
}

// What is being composed is taken as it stands, and its input method has until the tap to forget it.
bool TextField::touch(TouchPhase phase, const Touch &touch)
{
    const bool taken = Panel::touch(phase, touch);
    if (phase == TouchPhase::Began && !composed.empty())
        close();
    return taken;
}

void TextField::tapped(const Touch &touch)
{
    if (!maySendTap(touch))
        return;
    // The index is read from the layout as the player saw it, before show() may scroll the words.
    // Composed text in that layout would be counted too, which is why touch() closes the keyboard
    // when the finger comes down.
    caret = words->layout().caretAt(words->ownPoint(touch.point));
    open();
    show();
}

void TextField::onExit()
{
    close();
    Panel::onExit();
}

// --- Look

int TextField::length() const
{
    return int(decodeUtf8(content).size());
}

void TextField::show()
{
    std::u32string shown = decodeUtf8(content);
    // The caret is limited here because insert() throws for a place behind the end.
    shown.insert(std::min(std::size_t(caret), shown.size()), composed);
    const Size room = window->size();
    const bool wraps = multiline || wrapping;
    for (const Ref<Label> &label : {words, hint}) {
        label->setWidth(wraps ? room.width : 0);
        label->setAlignment(alignment);
    }
    words->setText(encodeUtf8(shown));
    hint->setVisible(shown.empty());

    const bool rightwards = alignment == TextAlign::Right ||
                            alignment == (fonts().rightToLeft() ? TextAlign::Start : TextAlign::End);
    const double side = alignment == TextAlign::Center ? 0.5 : rightwards ? 1 : 0;
    // An empty text is as high as its caret.
    const double line = words->layout().caret(caret).height;
    const auto place = [&](Label &label) {
        // What is left over is shared out by side: in a room of 200 a label of 120 starts at 0, 40
        // or 80. A wrapped text hangs from the top, a single line is centred in height.
        const Size free{room.width - label.width(), room.height - std::max(label.height(), line)};
        return Vec2{free.width * side, wraps ? free.height : free.height / 2};
    };
    hint->setPosition(place(*hint));
    Vec2 at = place(*words);
    // A text that is larger than the field moves so that what is being composed is seen, and above all the
    // caret. Under a finger it stays.
    if (isOpen() || isPressed())
        for (const int character : {composedEnd(), caretShown()}) {
            const Vec2 mark = words->layout().caret(character).foot;
            // Moves the words just far enough: in a room of 100 with the words at 0, a caret at
            // 130 moves them by -32, and its 2 units then end at the edge. The caret is the later
            // of the two marks, so it wins if both can't be seen.
            at.x += std::max(0.0, -(at.x + mark.x)) - std::max(0.0, at.x + mark.x + CaretWidth - room.width);
            if (wraps)
                at.y += std::max(0.0, -(at.y + mark.y)) - std::max(0.0, at.y + mark.y + line - room.height);
        }
    words->setPosition(at);
    // Starts the blinking anew, so the caret is lit right after each change.
    typedAt = scheduler().now();
}

// What is being composed, as far as it is seen, and the caret behind it.
Rect TextField::composedPlace() const
{
    const auto [from, line] = words->layout().caret(caret);
    const Vec2 to = words->layout().caret(composedEnd()).foot;
    const Vec2 room = window->position(), at = room + words->position();
    const double left = std::max(room.x, at.x + std::min(from.x, to.x));
    const double right = std::min(room.x + window->width(), at.x + std::max(from.x, to.x) + CaretWidth);
    // Text composed on one line is as high as that line. If it runs on to a lower one, the height
    // grows by the drop between them, and drawChildren() then leaves out the underline.
    return {left, at.y + to.y, right - left, from.y - to.y + line};
}

void TextField::drawChildren(Canvas &canvas, const Look &look)
{
    Panel::drawChildren(canvas, look);
    if (!isOpen())
        return;
    Look shown = look;
    shown.color = look.color * words->color();
    const auto [foot, line] = words->layout().caret(caretShown());
    const Vec2 at = window->position() + words->position() + foot;
    if (const Rect place = composedPlace(); !composed.empty() && place.height == line)
        canvas.box(shown, nullptr, {}, {place.x, place.y, place.width, ComposedLine});
    // The caret is lit for the first half of each second: at 0.3 and 1.2 it is seen, at 0.7 it
    // isn't.
    if (std::fmod(scheduler().now() - typedAt, BlinkTime) <= BlinkTime / 2)
        canvas.box(shown, nullptr, {}, {at.x, at.y, CaretWidth, line});
}
