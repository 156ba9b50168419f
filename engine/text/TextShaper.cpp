/*
 * Turns one paragraph into positioned glyphs with FriBidi and HarfBuzz. The paragraph as a whole
 * first gets a base direction and a level for each character. Neighbours that share run, font and
 * level are then gathered into items, and each item is shaped by itself. At last the glyphs'
 * advances are summed up by character. All indices, HarfBuzz's clusters too, count characters of
 * the paragraph's UTF-32 text.
 */
#include "engine/text/TextShaper.h"
#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"
#include <algorithm>
#include <fribidi.h>
#include <hb.h>

namespace
{

// In a language that runs from right to left, so does every text with a word of it, even behind a foreign
// name; otherwise the first letter decides. The values that a text was filled with stand isolated in it, and
// have a say only where it has no words of its own.
FriBidiParType baseDirection(const std::vector<FriBidiCharType> &types)
{
    // Counts the open isolates. A closing sign without an opening one leaves it at 0, so what
    // follows still counts as the paragraph's own.
    int depth = 0;
    bool words = false, leftwardsFirst = false, leftwards = false, leftwardsValue = false;
    for (const FriBidiCharType type : types)
        if (type == FRIBIDI_TYPE_PDI)
            depth = std::max(0, depth - 1);
        else if (FRIBIDI_IS_ISOLATE(type))
            ++depth;
        else if (FRIBIDI_IS_STRONG(type)) {
            const bool isLeftwards = FRIBIDI_IS_RTL(type);
            if (depth > 0) {
                leftwardsValue |= isLeftwards;
                continue;
            }
            // Has to stand before words is set: only the first strong letter outside the isolates
            // may decide here.
            leftwardsFirst |= !words && isLeftwards;
            leftwards |= isLeftwards;
            words = true;
        }
    // A Latin name followed by a Hebrew word gives right to left in a language of that direction,
    // and left to right in others. Without a strong letter of its own, a text in the latter also
    // runs left to right.
    const bool result = !fonts().rightToLeft() ? leftwardsFirst : words ? leftwards : leftwardsValue;
    return result ? FRIBIDI_PAR_RTL : FRIBIDI_PAR_LTR;
}

std::vector<FriBidiLevel> directions(std::u32string_view text, bool &leftwards)
{
    const int length = int(text.size());
    const auto *letters = reinterpret_cast<const FriBidiChar *>(text.data());
    std::vector<FriBidiCharType> types(text.size());
    std::vector<FriBidiBracketType> brackets(text.size());
    std::vector<FriBidiLevel> levels(text.size());
    fribidi_get_bidi_types(letters, length, types.data());
    fribidi_get_bracket_types(letters, length, types.data(), brackets.data());
    FriBidiParType base = baseDirection(types);
    leftwards = base == FRIBIDI_PAR_RTL;
    // A result of 0 means failure, and every character then counts as left to right. The call may
    // write to base, so leftwards was taken from it before.
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &base, levels.data()))
        std::ranges::fill(levels, 0);
    // Blanks at the end stand behind all words.
    for (std::size_t i = text.size(); i > 0 && isBlank(text[i - 1]); --i)
        levels[i - 1] = leftwards;
    return levels;
}

// Fills the item with glyphs. With an unusable face it gets none, and its characters keep the
// width 0.
void shape(ShapedParagraph::Item &item, std::u32string_view text, const TextStyle &style)
{
    const Font &face = fonts()[item.font];
    if (!face.usable())
        return;
    // One buffer serves all calls. Clearing it also drops the last item's direction and script,
    // which would otherwise hold for this one.
    static hb_buffer_t *const buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    // The whole text is handed over, with the item as a part of it: so HarfBuzz sees the letters
    // beside the item when it joins, and its clusters are indices into the paragraph.
    hb_buffer_add_codepoints(buffer, reinterpret_cast<const hb_codepoint_t *>(text.data()), int(text.size()),
                             unsigned(item.from), item.to - item.from);
    hb_buffer_set_direction(buffer, item.level % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    // Fills in only what is still unset, such as the script, so the direction has to be set
    // before.
    hb_buffer_guess_segment_properties(buffer);
    const bool joined = Fonts::joinsLetters(item.font);
    // Covers the whole buffer. The feature count passed below is 1 or 0, so fonts that join
    // letters keep their ligatures.
    const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, 0, unsigned(-1)};
    hb_shape(face.shaper(), buffer, &noLigatures, !joined);

    unsigned count = 0;
    const hb_glyph_info_t *infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t *places = hb_buffer_get_glyph_positions(buffer, nullptr);
    const double unit = face.unit() * style.size;
    for (unsigned i = 0; i < count; ++i) {
        // Spacing follows a cluster's last glyph only, so a letter drawn with a separate accent is
        // spaced once. Clusters fall from glyph to glyph when the text runs leftwards, hence the
        // test for a difference.
        const bool last = i + 1 == count || infos[i + 1].cluster != infos[i].cluster;
        item.glyphs.push_back({infos[i].codepoint,
                               int(infos[i].cluster),
                               1,
                               places[i].x_advance * unit + (!joined && last ? style.letterSpacing : 0),
                               {places[i].x_offset * unit, places[i].y_offset * unit}});
    }
}

}

ShapedParagraph shapeParagraph(std::u32string_view text, const int *runNumbers,
                               const std::vector<TextLayout::Run> &runs)
{
    ShapedParagraph result;
    result.widths.resize(text.size());
    result.starts.resize(text.size());
    // No letter can decide here, so the language does.
    if (text.empty()) {
        result.leftwards = fonts().rightToLeft();
        return result;
    }
    const std::vector<FriBidiLevel> levels = directions(text, result.leftwards);
    int font = -1;
    for (int i = 0; i < int(text.size()); ++i) {
        const int run = runNumbers[i], level = levels[std::size_t(i)];
        const TextLayout::Run &part = runs[std::size_t(run)];
        font = part.picture ? -1 : fonts().choose(text[std::size_t(i)], part.style.bold, font);
        // A new item begins wherever run, font or level changes: if characters 0 and 1 differ from
        // 2 in their run only, the items are 0 to 2 and 2 to 3, the end not included.
        if (result.items.empty() || result.items.back().run != run || result.items.back().font != font ||
            result.items.back().level != level)
            result.items.push_back({i, i, font, run, level, {}});
        result.items.back().to = i + 1;
    }
    for (ShapedParagraph::Item &item : result.items) {
        const TextLayout::Run &part = runs[std::size_t(item.run)];
        if (part.picture)
            item.glyphs = {{0, item.from, 1, part.picture->size.width * part.pictureScale(), {}}};
        else
            shape(item, text, part.style);
        for (const ShapedParagraph::Glyph &glyph : item.glyphs) {
            result.widths[std::size_t(glyph.character)] += glyph.advance;
            result.starts[std::size_t(glyph.character)] = true;
        }
        // Needs all starts of the item, so it can't join the loop above. With glyphs at 0 and 3 in
        // an item from 0 to 4, the first shows three characters and the second one.
        for (ShapedParagraph::Glyph &glyph : item.glyphs)
            while (glyph.character + glyph.count < item.to &&
                   !result.starts[std::size_t(glyph.character + glyph.count)])
                ++glyph.count;
    }
    return result;
}
