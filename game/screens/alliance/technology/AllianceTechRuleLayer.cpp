/*
 * Builds the rules page as one scrolling list of titles, text panels and a small table. loadView
 * adds the items from top to bottom, so the order of its calls is the order on the screen. The
 * table is filled from the donation rules rather than from fixed text.
 */
#include "game/screens/alliance/technology/AllianceTechRuleLayer.h"
#include "engine/widget/ListView.h"
#include "game/core/constants/technologies.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/screens/alliance/technology/technologyLook.h"
#include "game/ui/widgets/TitleLayer.h"
#include "game/ui/widgets/textLabels.h"

namespace
{
// On a panel that is as high as it needs.
Ref<Node> sheet(const std::string &text)
{
    constexpr double Width = 620, Margin = 24;
    // The text gets the width without both margins, 620 - 2 * 24 = 572. Its height is known only
    // once it is wrapped, so the panel is sized afterwards: words 100 high give a panel of 148.
    const Ref<Label> words = paragraph(text, "ink", Width - 2 * Margin);
    auto panel = make<Panel>("panel_parchment.png");
    panel->setSize(Width, words->height() + 2 * Margin);
    words->setAnchor(0.5, 0.5);
    // The centre depends on the panel's size, so this has to follow setSize.
    words->setPosition(panel->size().center());
    panel->addChild(words);
    return panel;
}

void addSection(ListView &list, const std::string &title, const std::string &text)
{
    list.addItem(make<TitleLayer>(RowTexts{.title = title}));
    list.addItem(sheet(text));
}

// The figures are the same for all technologies.
void addTiers(ListView &list)
{
    list.addItem(
        make<TitleLayer>(RowTexts{i18n("title_type"), i18n("title_exp"), i18n("player_info_title_loyalty")}));
    for (int tier = 1; tier <= 3; ++tier) {
        const auto donation = AllianceTechLT::GetDonation(CommonGranaries, tier);
        list.addItem(make<ContentLayer>(RowTexts{tierName(tier), convertkDecimalStyle(donation.AcquireExp),
                                                 convertkDecimalStyle(std::int64_t(donation.Reward.value))}));
    }
}
}

void AllianceTechRuleLayer::loadView()
{
    setTitle(i18n("rule"));
    ListView &list = load("alliance_tech_rules.csb").part<ListView>("sections");
    addSection(list, i18n("allianceTech"), i18n("AllianceTech_ActivateTip"));
    addSection(list, i18n("allianceTech_upGrade"), i18n("allianceTech_upGradeTip"));
    // The table stands directly under the text about raising a technology, which it belongs to.
    addTiers(list);
    addSection(list, i18n("allianceTech_cdTime"), i18n("allianceTech_cdTimeTip"));
}
