/*
 * Turns runs into placed glyphs and lines. The runs become one string of code points; arrange()
 * splits it into paragraphs, which are shaped, wrapped and placed line by line. If there are too
 * many lines, cut() arranges shorter and shorter or longer beginnings until the longest that fits
 * is found. finish() comes last and only once, because it turns places measured within a line into
 * places in the whole text, with y growing upwards from the lower left corner. The questions about
 * carets and points read that result.
 */
#include "engine/text/TextLayout.h"
#include "engine/text/Fonts.h"
#include "engine/text/TextShaper.h"
#include "engine/text/Utf8.h"
#include <algorithm>
#include <fribidi.h>
#include <functional>
#include <map>
#include <numeric>
#include <unicode/ubrk.h>
#include <unicode/unistr.h>

namespace
{

// A picture counts as one character in the text, and a character that can't be shown is replaced
// instead of removed, so the numbers of those behind it don't change.
constexpr char32_t PictureMark = 0xFFFC, Nothing = 0x2060;
constexpr std::u32string_view Omission = U" ...";

// Whether the character belongs to the one before it, as an accent does.
bool isAttached(char32_t c)
{
    constexpr char32_t joiner = 0x200D;
    return c == joiner || c == Nothing || fribidi_get_bidi_type(c) == FRIBIDI_TYPE_NSM;
}

// Control characters, the skin colours of emoji, and what turns the writing around.
bool isShown(char32_t c)
{
    constexpr char32_t lightestSkin = 0x1F3FB, darkestSkin = 0x1F3FF;
    // A PictureMark in the text itself is hidden, so that only real picture runs bring one in.
    return c >= ' ' && (c < 0x7F || c >= 0xA0) && (c < 0x202A || c > 0x202E) && c != 0x2066 && c != 0x2067 &&
           c != PictureMark && !U_IS_UNICODE_NONCHAR(c) && (c < lightestSkin || c > darkestSkin);
}

// What a text can't show takes no room, nor do more accents on a letter than a language has.
std::u32string readable(std::string_view bytes)
{
    constexpr int mostAccents = 3;
    std::u32string text = decodeUtf8(bytes);
    int accents = 0;
    for (char32_t &c : text) {
        // A carriage return is hidden below like other control characters, so "\r\n" ends just one
        // line.
        if (c == '\t')
            c = ' ';
        else if (c == 0x85 || c == 0x2028 || c == 0x2029)
            c = '\n';
        else if (c != '\n' && !isShown(c))
            c = Nothing;
        // A hidden character leaves the count alone, so it can't be put between accents to start
        // it anew. Of five accents on a letter the first three stay and the others become Nothing.
        if (c == Nothing)
            continue;
        accents = isAttached(c) ? accents + 1 : 0;
        if (accents > mostAccents)
            c = Nothing;
    }
    return text;
}

// Whether the line may end behind each character.
std::vector<bool> lineBreaks(std::u32string_view text)
{
    // One finder for each language, as the rules for breaking lines depend on it.
    static std::map<std::string, icu::LocalUBreakIteratorPointer> finders; // which take long to make
    UErrorCode error = U_ZERO_ERROR;
    auto &finder = finders[fonts().language()];
    if (finder.isNull())
        finder.adoptInstead(ubrk_open(UBRK_LINE, fonts().language().c_str(), nullptr, 0, &error));
    const auto units =
        icu::UnicodeString::fromUTF32(reinterpret_cast<const UChar32 *>(text.data()), int(text.size()));
    std::vector<bool> breaks(text.size());
    // ICU functions do nothing once error is set, so one check covers opening too. Without breaks,
    // lineEnds() still wraps, but anywhere in a word.
    ubrk_setText(finder.getAlias(), units.getBuffer(), units.length(), &error);
    if (U_FAILURE(error))
        return breaks;
    int end = 0, next = ubrk_next(finder.getAlias());
    for (std::size_t i = 0; i < text.size(); ++i) {
        // ICU counts UTF-16 units and we count code points. In "a", an emoji beyond 0xFFFF and
        // "b", the characters end at units 1, 3 and 4.
        end += U16_LENGTH(text[i]);
        if (end == next) {
            breaks[i] = true;
            next = ubrk_next(finder.getAlias());
        }
    }
    return breaks;
}

// A paragraph doesn't end with a short word, or a single Chinese character, on a line of its own: the one
// before it goes down with it, unless more would stand there than is left above.
void keepCompany(std::vector<std::size_t> &ends, std::u32string_view text, const std::vector<bool> &breaks,
                 const std::vector<double> &widths)
{
    constexpr int Short = 5;
    // Needs at least two lines. last is where the final line starts, before where the one above it
    // does.
    const std::size_t last = ends[ends.size() - 2], before = ends.size() > 2 ? ends[ends.size() - 3] : 0;
    const auto isSign = [](char32_t c) { return isBlank(c) || u_ispunct(UChar32(c)); };
    const bool isOneWord =
        std::none_of(breaks.begin() + std::ptrdiff_t(last), breaks.end() - 1, std::identity());
    // Blanks and punctuation don't count towards Short. A line above with fewer than three
    // characters has nothing to give away.
    if (!isOneWord || std::ranges::count_if(text.substr(last), std::not_fn(isSign)) > Short ||
        last < before + 3)
        return;
    // Back to the start of the last word above, but at least two characters stay there. With
    // widths of 10 and room for 100, "aaaaaa bb cc" first breaks at 10; end goes back to 7, and as
    // 50 below is no more than 70 above, "bb cc" becomes the last line.
    std::size_t end = last - 1;
    while (end > before + 2 && !breaks[end - 1])
        --end;
    const auto from = [&](std::size_t place) { return widths.begin() + std::ptrdiff_t(place); };
    const double above = std::accumulate(from(before), from(end), 0.0),
                 below = std::accumulate(from(end), widths.end(), 0.0);
    if (breaks[end - 1] && below <= above)
        ends[ends.size() - 2] = end;
}

// Where each line of a paragraph ends that has so much room.
std::vector<std::size_t> lineEnds(const ShapedParagraph &shaped, std::u32string_view text, double room,
                                  bool isBeingWritten)
{
    // What fits needs no search for breaks. The 0.01 keeps rounding errors from wrapping a text
    // that has just its own width as room.
    if (room <= 0 || std::accumulate(shaped.widths.begin(), shaped.widths.end(), 0.0) <= room + 0.01)
        return {text.size()};
    const std::vector<bool> breaks = lineBreaks(text);
    std::vector<std::size_t> ends;
    std::size_t start = 0, chance = 0; // to break the line
    double width = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        width += shaped.widths[i];
        // Blanks may go over the edge, as they hang there unseen. A line takes at least one
        // character, however narrow the room, or the loop would never get on.
        if (width > room + 0.01 && i > start && !isBlank(text[i])) {
            // With widths of 10 and room for 30, "ab cdef" breaks at 3, the last chance. Then
            // "cdef" has no chance behind its start, so it is split at 6, which gives "ab ", "cde"
            // and "f".
            std::size_t end = chance;
            if (end <= start)
                // A word that is longer than the line breaks anywhere.
                for (end = i; end > start + 1 && !shaped.starts[end];)
                    --end;
            ends.push_back(start = end);
            // The loop goes on at end, so the characters carried over are measured again for the
            // new line.
            i = end - 1;
            width = 0;
        } else if (breaks[i]) {
            chance = i + 1;
        }
    }
    ends.push_back(text.size());
    // While somebody types, words would otherwise jump between the last two lines.
    if (ends.size() > 1 && !isBeingWritten)
        keepCompany(ends, text, breaks, shaped.widths);
    return ends;
}

}

TextAlign sideOf(TextAlign align)
{
    // From right to left the two change places: Start gives Right and End gives Left.
    if (align == TextAlign::Start || align == TextAlign::End)
        return (align == TextAlign::End) != fonts().rightToLeft() ? TextAlign::Right : TextAlign::Left;
    return align;
}

// The text as single characters, and each one's run.
struct TextLayout::Characters {
    std::u32string text;
    std::vector<int> run;

    void add(std::u32string_view more, int number)
    {
        // Only the added characters get the number, so run stays as long as text.
        text += more;
        run.resize(text.size(), number);
    }
};

double TextLayout::Run::pictureScale() const
{
    return picture && pictureHeight > 0 ? pictureHeight / picture->size.height : 1;
}

void TextLayout::Run::scale(double factor)
{
    style = style.scaled(factor);
    // A picture at its own height gets a fixed one here, so that scaling adds up: one 40 high by
    // itself becomes 20 with a factor of 0.5, and 10 with another.
    if (picture)
        pictureHeight = picture->size.height * pictureScale() * factor;
}

TextLayout::TextLayout(std::string_view text, const TextStyle &style, const TextRoom &room)
    : TextLayout({Run{std::string(text), style}}, room)
{
}

TextLayout::TextLayout(std::vector<Run> runs, const TextRoom &room) : parts(std::move(runs))
{
    Characters all;
    // A picture run counts as a single character, whatever its text says.
    for (std::size_t i = 0; i < parts.size(); ++i)
        all.add(parts[i].picture ? std::u32string{PictureMark} : readable(parts[i].text), int(i));
    arrange(all, room);
    if (room.lines > 0 && int(rows.size()) > room.lines)
        cut(all, room);
    finish(room);
}

void TextLayout::cut(const Characters &all, const TextRoom &room)
{
    // Arranges the first count characters with the dots behind them and tells whether the lines
    // suffice. It first steps back from a place that would part an accent from its letter or leave
    // a blank before the dots. The dots look like the last character that stays.
    const auto keep = [&](int count) {
        while (count > 0 &&
               (isAttached(all.text[std::size_t(count)]) || isBlank(all.text[std::size_t(count) - 1])))
            --count;
        Characters some{all.text.substr(0, std::size_t(count)), {all.run.begin(), all.run.begin() + count}};
        some.add(Omission, all.run[std::size_t(std::max(0, count - 1))]);
        arrange(some, room);
        return int(rows.size()) <= room.lines;
    };
    // As many characters as there is room for.
    int fitting = rows[std::size_t(room.lines) - 1].from, tooMany = rows[std::size_t(room.lines)].to;
    // Halves the range between the start of the last allowed line and the end of the one after it.
    // With two lines allowed and ten characters in each, it lies between 10 and 30: 20 is tried
    // first, then 15 or 25.
    while (tooMany - fitting > 1) {
        const int middle = (fitting + tooMany) / 2;
        (keep(middle) ? fitting : tooMany) = middle;
    }
    // The last try may have been one that was too long, so the best is arranged once more.
    if (!keep(fitting)) {
        // Not even the dots fit.
        rows.resize(std::size_t(room.lines));
        placed.resize(rows.back().glyphsEnd);
    }
    shortened = true;
}

void TextLayout::arrange(const Characters &all, const TextRoom &room)
{
    shown = all.text;
    placed.clear();
    rows.clear();
    // No run, no style to measure a line by: there are no lines at all, which caret(), caretAt()
    // and runAt() check first.
    if (parts.empty())
        return;
    // Going on while from equals the size gives an empty text one line, and "a\n" a second, empty
    // one, where the caret can stand.
    for (std::size_t from = 0; from <= all.text.size();) {
        const std::size_t to = std::min(all.text.find(U'\n', from), all.text.size());
        // An empty line is as high as the text before it.
        const int run = all.run.empty() ? 0 : all.run[from < to ? from : std::max<std::size_t>(from, 1) - 1];
        arrangeParagraph(std::u32string_view(all.text).substr(from, to - from), all.run.data() + from, run,
                         int(from), room);
        from = to + 1;
    }
}

void TextLayout::arrangeParagraph(std::u32string_view text, const int *runNumbers, int firstRun, int offset,
                                  const TextRoom &room)
{
    // Shaping sees the whole paragraph before it is wrapped, so its character numbers start at 0
    // here; offset turns them into those of the text.
    const ShapedParagraph shaped = shapeParagraph(text, runNumbers, parts);
    // An empty text as the last run switches keepCompany() off.
    const bool isBeingWritten =
        !parts.back().picture && parts.back().text.empty(); // its words stay where they are
    std::size_t start = 0;
    for (const std::size_t end : lineEnds(shaped, text, room.width, isBeingWritten)) {
        // Blanks hang over the end of a wrapped line.
        std::size_t visible = end;
        // Only wrapped lines lose their blanks; those at the paragraph's end keep their width, so
        // the caret moves on when one is typed.
        while (end < text.size() && visible > start && isBlank(text[visible - 1]))
            --visible;
        placeLine(shaped, int(start), int(visible), firstRun, offset);
        // The hanging blanks still belong to this line: it ends where the next one begins, and
        // caretAt() knows a wrapped line by that.
        rows.back().to = offset + int(end);
        start = end;
    }
}

void TextLayout::placeLine(const ShapedParagraph &shaped, int from, int to, int firstRun, int offset)
{
    std::vector<const ShapedParagraph::Item *> order;
    int highest = 0;
    for (const ShapedParagraph::Item &item : shaped.items)
        if (item.from < to && item.to > from) {
            order.push_back(&item);
            highest = std::max(highest, item.level);
        }
    // From reading order to the order on the screen.
    for (int level = highest; level > 0; --level)
        for (auto i = order.begin(); i != order.end();) {
            const auto first = std::find_if(i, order.end(), [&](const auto *o) { return o->level >= level; });
            i = std::find_if(first, order.end(), [&](const auto *o) { return o->level < level; });
            std::reverse(first, i);
        }

    double x = 0, above = 0, below = 0;
    // Makes the line high enough for a run and returns how far its foot lies from the baseline. A
    // style's own line height is shared out evenly above and below. A picture is centred on the
    // capital letters: with capitals 14 high and a picture of 28, the foot is at -7, and the line
    // needs 21 above and 7 below.
    const auto reserve = [&](const Run &run) {
        const double size = run.style.size, height = run.style.lineHeight;
        const double more = height > 0 ? (height - size * Fonts::LineHeight) / 2 : 0;
        above = std::max(above, size * Fonts::Ascent + more);
        below = std::max(below, size * Fonts::Descent + more);
        if (!run.picture)
            return 0.0;
        const double middle = size * Fonts::CapHeight / 2;
        const double half = run.picture->size.height * run.pictureScale() / 2;
        above = std::max(above, middle + half);
        below = std::max(below, half - middle);
        return middle - half;
    };
    // An empty line has no items but still needs a height, for the caret and the lines around it.
    if (order.empty())
        reserve(parts[std::size_t(firstRun)]);
    const std::size_t first = placed.size();
    for (const ShapedParagraph::Item *item : order) {
        const double foot = reserve(parts[std::size_t(item->run)]);
        for (const ShapedParagraph::Glyph &glyph : item->glyphs) {
            // An item may go on over several lines; each takes only its own glyphs.
            if (glyph.character < from || glyph.character >= to)
                continue;
            // The pen's place includes the glyph's shift, while left and advance don't: they
            // divide the line without gaps for carets and taps. Odd levels run from right to left.
            placed.push_back({glyph.number,
                              item->font,
                              item->run,
                              offset + glyph.character,
                              glyph.count,
                              {x + glyph.shift.x, foot + glyph.shift.y},
                              x,
                              glyph.advance,
                              item->level % 2 == 1});
            x += glyph.advance;
        }
    }
    // left and bottom are still 0 and the baseline counts from the line's top, until finish()
    // knows the whole size.
    rows.push_back(
        {offset + from, offset + to, first, placed.size(), 0, x, above, 0, above + below, shaped.leftwards});
}

void TextLayout::finish(const TextRoom &room)
{
    for (const Line &line : rows) {
        extent.width = std::max(extent.width, line.width);
        extent.height += line.height;
    }
    // Lines are aligned to the widest one, not to the room; TextNode places the whole block in its
    // box.
    const TextAlign side = sideOf(room.align);
    double top = extent.height;
    for (Line &line : rows) {
        const double free = extent.width - line.width;
        line.left = side == TextAlign::Center ? free / 2 : side == TextAlign::Right ? free : 0;
        line.baseline = top - line.baseline; // until now from the line's top
        top -= line.height;
        line.bottom = top;
        for (std::size_t i = line.glyphs; i < line.glyphsEnd; ++i) {
            placed[i].at += {line.left, line.baseline};
            placed[i].left += line.left;
        }
    }
    // A text without glyphs takes no room, but its lines keep their height for the caret.
    if (placed.empty())
        extent = {};
}

std::string TextLayout::shownText() const
{
    return encodeUtf8(shown);
}

TextLayout::Caret TextLayout::caret(int character) const
{
    if (rows.empty())
        return {};
    // The last line that starts at or before the character: at a wrap, the caret stands at the
    // start of the lower line.
    const Line *line = &rows.front();
    for (const Line &next : rows)
        if (next.from <= character)
            line = &next;
    // The nearest glyph at or before a character, by reading order and not by place on the screen.
    // Accents without a width of their own are passed over, so the caret goes by their letter.
    const auto lastUpTo = [&](int most) {
        const Glyph *last = nullptr;
        for (std::size_t i = line->glyphs; i < line->glyphsEnd; ++i)
            if (const Glyph &glyph = placed[i]; glyph.character <= most && glyph.advance > 0)
                last = last && last->character > glyph.character ? last : &glyph;
        return last;
    };
    // Where a name runs against the line, the next letter in front of it comes beside the one before.
    const Glyph *before = lastUpTo(character - 1);
    const Glyph *glyph = before && before->leftwards == line->leftwards ? before : lastUpTo(character);
    if (!glyph) // at the side where the line's first one will stand
        return {{line->left + (line->leftwards ? line->width : 0), line->bottom}, line->height};
    // A glyph may show several characters. In one that shows three from 4 on, the caret before 5
    // stands a third of the way in; behind its last character it stops at the edge.
    const double part = std::min(1.0, double(character - glyph->character) / glyph->count);
    return {{glyph->left + glyph->advance * (glyph->leftwards ? 1 - part : part), line->bottom},
            line->height};
}

std::size_t TextLayout::lineAt(double y) const
{
    // Above the first line it is the first, below the last the last. The callers make sure that
    // there is one.
    std::size_t line = 0;
    while (line + 1 < rows.size() && y < rows[line].bottom)
        ++line;
    return line;
}

int TextLayout::caretAt(Vec2 point) const
{
    if (rows.empty())
        return 0;
    const std::size_t number = lineAt(point.y);
    const Line &line = rows[number];
    int result = line.from;
    double distance = 1e9;
    for (std::size_t i = line.glyphs; i < line.glyphsEnd; ++i) {
        const Glyph &glyph = placed[i];
        if (glyph.advance <= 0)
            continue;
        // How far into the glyph the point is, from 0 to 1; beside it, the nearer edge counts and
        // away tells the distance.
        const double inside = std::clamp((point.x - glyph.left) / glyph.advance, 0.0, 1.0);
        const double away = std::abs(point.x - glyph.left - inside * glyph.advance);
        if (away >= distance)
            continue;
        distance = away;
        // Rounds to the nearest place between characters. In a glyph for two, 0.3 gives int(1.1),
        // the place between them, and 0.8 gives int(2.1), the one behind both.
        result = glyph.character + int((glyph.leftwards ? 1 - inside : inside) * glyph.count + 0.5);
    }
    // Where a line was wrapped, the place behind it is the next one's first.
    const bool wrapped = number + 1 < rows.size() && rows[number + 1].from == line.to;
    // caret() would show that place on the line below, away from the finger, so the last one on
    // this line is taken. After a "\n" the next line starts one later, and the end can be had.
    return wrapped ? std::min(result, std::max(line.from, line.to - 1)) : result;
}

int TextLayout::runAt(Vec2 point) const
{
    // Unlike caretAt(), a point beside the text finds nothing, so that a tap there hits no link.
    if (rows.empty() || point.y < 0 || point.y > extent.height)
        return -1;
    const Line &line = rows[lineAt(point.y)];
    // The right edge belongs to the neighbour, so no two glyphs share a point.
    for (std::size_t i = line.glyphs; i < line.glyphsEnd; ++i)
        if (point.x >= placed[i].left && point.x < placed[i].left + placed[i].advance)
            return placed[i].run;
    return -1;
}
