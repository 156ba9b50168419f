/*
 * Turns the bonus tables into the words that the research screens show. levelText writes out one
 * level in full and serves both the description and the rows of the information window, while
 * technologyShare gives just the number. An empty string means that there is no bonus, and
 * levelText's callers put the technology's description or name in its place.
 */
#include "game/screens/research/technologyTexts.h"
#include "game/core/constants/map.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/MoreInfoDescLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/rules/research/TechnologyLT.h"
#include "game/ui/widgets/MoreInformation.h"

namespace
{
// "Infantry attack: +4%"; "" when the level gives no bonus.
std::string levelText(std::int64_t id, int lv)
{
    // This technology takes its sentence from the table of information rows instead of a bonus
    // value; the first row with the level wins.
    if (id == InvestigateTec) {
        for (const MoreInfoDescLT::Row &row : MoreInfoDescLT::MoreInfoList(id))
            if (row.Lv == lv)
                return row.Desc;
        return "";
    }
    // One line for each bonus, with a break before all but the first.
    std::string text;
    for (const IdValue &bonus : TechnologyLT::GetResult(id, lv))
        text += (text.empty() ? "" : "\n") +
                i18n("text_moreinfo_key_value",
                     {{"key", DescriptionLT::GetName(bonus.id)}, {"value", convertPercent(bonus.value)}});
    return text;
}
}

std::string technologyText(std::int64_t id)
{
    const int lv = researchInstituteMgr().GetTechnologyLevel(id);
    const std::string text = lv > 0 ? levelText(id, lv) : "";
    return text.empty() ? DescriptionLT::GetDes(id) : text;
}

std::string technologyShare(std::int64_t id, int lv)
{
    const PairList &bonuses = TechnologyLT::GetResult(id, lv);
    // With several bonuses the last one stands for the level. back() needs at least one, hence the
    // test.
    return bonuses.empty() ? "" : convertPercent(bonuses.back().value);
}

std::vector<InfoSection> GetTechnologyMoreInfo(std::int64_t id)
{
    const std::string name = DescriptionLT::GetName(id);
    InfoSection section{.desc = DescriptionLT::GetDes(id),
                        .tbHead = {i18n("level"), i18n("text_moreinfo_technology_ability")},
                        .currLv = researchInstituteMgr().GetTechnologyLevel(id)};
    // Rows count from level 1, so a currLv of 0 matches none of them.
    for (int lv = 1; lv <= TechnologyLT::GetTechnologyMaxLevel(id); ++lv) {
        const std::string text = levelText(id, lv);
        section.tbData.push_back({lv, text.empty() ? name : text});
    }
    return {section};
}

void showTechnologyInfo(std::int64_t id)
{
    make<MoreInformation>(MoreInformation::Contents{.frame = {.title = DescriptionLT::GetName(id)},
                                                    .info = GetTechnologyMoreInfo(id)})
        ->open(Layer::UpperWindows);
}
