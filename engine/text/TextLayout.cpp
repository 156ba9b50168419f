#include "engine/text/TextLayout.h"
#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"
#include <algorithm>
#include <fribidi.h>
#include <hb.h>
#include <linebreak.h>

namespace
{

constexpr char32_t PictureMark = 0xFFFC, JoinNothing = 0x2060;
constexpr std::u32string_view Omission = U" ...";

bool isBlank(char32_t c)
{
    return c == ' ' || c == 0x3000 || c == 0x200B;
}

// Whether the character belongs to the one before it, as an accent does.
bool isAttached(char32_t c)
{
    constexpr char32_t joiner = 0x200D, lightestSkin = 0x1F3FB, darkestSkin = 0x1F3FF;
    return c == joiner || (c >= lightestSkin && c <= darkestSkin) ||
           fribidi_get_bidi_type(c) == FRIBIDI_TYPE_NSM;
}

double roomAbove(const TextStyle &s)
{
    return s.size * Fonts::Ascent + (s.lineHeight > 0 ? (s.lineHeight - s.size * Fonts::LineHeight) / 2 : 0);
}

double roomBelow(const TextStyle &s)
{
    return s.size * Fonts::Descent + (s.lineHeight > 0 ? (s.lineHeight - s.size * Fonts::LineHeight) / 2 : 0);
}

}

// The text as single characters, and each one's run.
struct TextLayout::Characters {
    std::u32string text;
    std::vector<int> run;

    void add(std::u32string_view more, int number)
    {
        text += more;
        run.resize(text.size(), number);
    }
};

// Characters of one look, face and direction, which are shaped together.
struct TextLayout::Item {
    struct Shape {
        std::uint32_t number;
        int character;
        double advance;
        Vec2 shift;
    };
    int from, to, font, run;
    int level; // odd ones run from right to left
    std::vector<Shape> shapes;
};

TextLayout::TextLayout(std::string_view text, const TextStyle &style, const TextRoom &room)
    : TextLayout({Run{std::string(text), style, nullptr}}, room)
{
}

TextLayout::TextLayout(std::vector<Run> runs, const TextRoom &room) : parts(std::move(runs))
{
    Characters all;
    for (std::size_t i = 0; i < parts.size(); ++i) {
        if (parts[i].picture) {
            all.add(std::u32string_view(&PictureMark, 1), int(i));
            continue;
        }
        std::u32string text = decodeUtf8(parts[i].text);
        for (char32_t &c : text)
            if (c == '\t')
                c = ' ';
            else if (c == 0x85 || c == 0x2028 || c == 0x2029)
                c = '\n';
            else if ((c < ' ' && c != '\n') || c == 0x7F || c == PictureMark)
                c = JoinNothing;
        all.add(text, int(i));
    }
    arrange(all, room);
    if (room.lines > 0 && int(rows.size()) > room.lines)
        cut(all, room);
    finish(room);
}

void TextLayout::cut(const Characters &all, const TextRoom &room)
{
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
    int fits = rows[std::size_t(room.lines) - 1].from, toomany = rows[std::size_t(room.lines)].to;
    while (toomany - fits > 1) {
        const int middle = (fits + toomany) / 2;
        (keep(middle) ? fits : toomany) = middle;
    }
    keep(fits);
    shortened = true;
}

void TextLayout::arrange(const Characters &all, const TextRoom &room)
{
    placed.clear();
    rows.clear();
    const int count = int(all.text.size());
    for (int from = 0; from <= count;) {
        int to = from;
        while (to < count && all.text[std::size_t(to)] != '\n')
            ++to;
        arrangeParagraph(all, from, to, room);
        from = to + 1;
    }
}

void TextLayout::arrangeParagraph(const Characters &all, int from, int to, const TextRoom &room)
{
    const std::size_t length = std::size_t(to - from);
    const char32_t *text = all.text.data() + from;

    // Directions. In a language that runs from right to left, so does every text with a word of it, even
    // behind a foreign name; otherwise the first letter decides.
    std::vector<FriBidiCharType> types(length);
    std::vector<FriBidiBracketType> brackets(length);
    std::vector<FriBidiLevel> levels(length);
    const auto *letters = reinterpret_cast<const FriBidiChar *>(text);
    if (length > 0) {
        fribidi_get_bidi_types(letters, int(length), types.data());
        fribidi_get_bracket_types(letters, int(length), types.data(), brackets.data());
        FriBidiParType base = fribidi_get_par_direction(types.data(), int(length));
        if (fonts().rightToLeft() &&
            std::ranges::any_of(types, [](auto t) { return FRIBIDI_IS_STRONG(t) && FRIBIDI_IS_RTL(t); }))
            base = FRIBIDI_PAR_RTL;
        else if (base != FRIBIDI_PAR_RTL)
            base = FRIBIDI_PAR_LTR;
        if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), int(length), &base,
                                                 levels.data()))
            std::ranges::fill(levels, 0);
        for (std::size_t i = length; i > 0 && isBlank(text[i - 1]); --i)
            levels[i - 1] = base == FRIBIDI_PAR_RTL;
    }

    // Items and their glyphs.
    static hb_buffer_t *const buffer = hb_buffer_create();
    std::vector<Item> items;
    std::vector<double> widths(length, 0);
    std::vector<bool> starts(length, false);
    int font = -1;
    for (std::size_t i = 0; i < length; ++i) {
        const int run = all.run[std::size_t(from) + i];
        const Run &part = parts[std::size_t(run)];
        font = part.picture ? -1 : fonts().choose(text[i], part.style.bold, font);
        if (items.empty() || items.back().run != run || items.back().font != font ||
            items.back().level != levels[i])
            items.push_back({from + int(i), 0, font, run, levels[i], {}});
        items.back().to = from + int(i) + 1;
    }
    for (Item &item : items) {
        const Run &part = parts[std::size_t(item.run)];
        if (part.picture) {
            item.shapes.push_back({0, item.from, part.picture->size.width, {}});
        } else {
            const Font &face = fonts()[item.font];
            if (!face.usable())
                continue;
            const bool spaced = part.style.letterSpacing != 0 && !Fonts::joinsLetters(item.font);
            const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)};
            hb_buffer_clear_contents(buffer);
            hb_buffer_add_codepoints(buffer, reinterpret_cast<const hb_codepoint_t *>(text), int(length),
                                     unsigned(item.from - from), item.to - item.from);
            hb_buffer_set_direction(buffer, item.level % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
            hb_buffer_guess_segment_properties(buffer);
            hb_shape(face.shaper(), buffer, &noLigatures, spaced);
            unsigned count = 0;
            const hb_glyph_info_t *infos = hb_buffer_get_glyph_infos(buffer, &count);
            const hb_glyph_position_t *places = hb_buffer_get_glyph_positions(buffer, nullptr);
            const double unit = face.unit() * part.style.size;
            for (unsigned i = 0; i < count; ++i) {
                const bool last = i + 1 == count || infos[i + 1].cluster != infos[i].cluster;
                item.shapes.push_back(
                    {infos[i].codepoint,
                     from + int(infos[i].cluster),
                     places[i].x_advance * unit + (spaced && last ? part.style.letterSpacing : 0),
                     {places[i].x_offset * unit, places[i].y_offset * unit}});
            }
        }
        for (const Item::Shape &shape : item.shapes) {
            widths[std::size_t(shape.character - from)] += shape.advance;
            starts[std::size_t(shape.character - from)] = true;
        }
    }
    if (room.width <= 0 || length == 0) {
        placeLine(items, all, from, to);
        return;
    }

    // Lines.
    static const bool ready = (init_linebreak(), true);
    std::vector<char> breaks(length + std::size_t(!ready));
    set_linebreaks_utf32(reinterpret_cast<const utf32_t *>(text), length, fonts().language().c_str(),
                         breaks.data());
    std::size_t start = 0, chance = 0;
    double width = 0;
    for (std::size_t i = 0; i < length; ++i) {
        width += widths[i];
        if (width > room.width + 0.01 && i > start && !isBlank(text[i])) {
            std::size_t end = chance > start ? chance : i;
            while (end > start + 1 && end != chance && !starts[end])
                --end;
            placeLine(items, all, from + int(start), from + int(end));
            start = end;
            i = end - 1;
            width = 0;
        } else if (breaks[i] == LINEBREAK_ALLOWBREAK) {
            chance = i + 1;
        }
    }
    placeLine(items, all, from + int(start), to);
}

void TextLayout::placeLine(const std::vector<Item> &items, const Characters &all, int from, int to)
{
    const int count = int(all.text.size());
    Line line{from, to, placed.size(), 0, 0, 0, 0, 0, 0};
    // Blanks at which a line was wrapped hang over its end; those that end the text count.
    int end = to;
    if (to < count && all.text[std::size_t(to)] != '\n')
        while (end > from && isBlank(all.text[std::size_t(end) - 1]))
            --end;

    std::vector<const Item *> order;
    int highest = 0;
    for (const Item &item : items)
        if (item.from < end && item.to > from) {
            order.push_back(&item);
            highest = std::max(highest, item.level);
        }
    for (int level = highest; level > 0; --level)
        for (auto i = order.begin(); i != order.end();) {
            const auto first = std::find_if(i, order.end(), [&](const Item *o) { return o->level >= level; });
            i = std::find_if(first, order.end(), [&](const Item *o) { return o->level < level; });
            std::reverse(first, i);
        }

    double x = 0, above = 0, below = 0;
    const auto reserve = [&](const Run &run) {
        double up = roomAbove(run.style), down = roomBelow(run.style);
        if (run.picture) {
            const double middle = run.style.size * Fonts::CapHeight / 2, half = run.picture->size.height / 2;
            up = std::max(up, middle + half);
            down = std::max(down, half - middle);
        }
        above = std::max(above, up);
        below = std::max(below, down);
    };
    for (const Item *item : order) {
        const Run &run = parts[std::size_t(item->run)];
        reserve(run);
        for (const Item::Shape &shape : item->shapes) {
            if (shape.character < from || shape.character >= end)
                continue;
            const double low =
                run.picture ? (run.style.size * Fonts::CapHeight - run.picture->size.height) / 2 : 0;
            placed.push_back({shape.number,
                              item->font,
                              item->run,
                              shape.character,
                              {x + shape.shift.x, low + shape.shift.y},
                              shape.advance,
                              item->level % 2 == 1});
            x += shape.advance;
        }
    }
    if (order.empty() && !parts.empty())
        reserve(parts[std::size_t(count == 0 ? 0 : all.run[std::size_t(std::min(from, count - 1))])]);
    line.glyphsEnd = placed.size();
    line.width = x;
    line.height = above + below;
    line.baseline = above; // from its top, until all lines are there
    rows.push_back(line);
}

void TextLayout::finish(const TextRoom &room)
{
    for (const Line &line : rows) {
        extent.width = std::max(extent.width, line.width);
        extent.height += line.height;
    }
    TextAlign align = room.align;
    if (align == TextAlign::Start || align == TextAlign::End)
        align = (align == TextAlign::End) != fonts().rightToLeft() ? TextAlign::Right : TextAlign::Left;
    double top = extent.height;
    for (Line &line : rows) {
        const double free = extent.width - line.width;
        line.left = align == TextAlign::Center ? free / 2 : align == TextAlign::Right ? free : 0;
        line.baseline = top - line.baseline;
        top -= line.height;
        line.bottom = top;
        for (std::size_t i = line.glyphs; i < line.glyphsEnd; ++i)
            placed[i].at += {line.left, line.baseline};
    }
    if (placed.empty())
        extent = {};
}
