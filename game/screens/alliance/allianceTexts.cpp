/*
 * Builds the short lines of text that several alliance screens share, so that they read alike. The
 * wording comes from i18n and the number formats from the common phrases.
 */
#include "game/screens/alliance/allianceTexts.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/phrases.h"
#include "game/rules/alliance/AllianceRights.h"

std::string nameWithSign(const std::string &sign, const std::string &name)
{
    return i18n("alliance_player", {{"alliance", sign}, {"name", name}});
}

std::string factLine(std::string_view key, const std::string &value)
{
    return labelled(i18n(key), value);
}

std::string headCountText(int headCount)
{
    // The upper number is the fixed limit from the rules, the same for each alliance.
    return outOf(headCount, AllianceRights::HeadCount);
}

std::string languageLine(std::optional<int> language)
{
    // The range test must come before the lookup, as the value is used as an index: a negative one
    // cast to size_t would point far beyond the list.
    if (!language || !AllianceRights::language_range.holds(*language))
        return "";
    return labelled(i18n("alliance_language"), getAllianceLanguage()[std::size_t(*language)]);
}
