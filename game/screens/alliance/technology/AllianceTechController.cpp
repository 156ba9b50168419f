/*
 * Lists the alliance's technologies in two sections, each under a heading that opens the rules.
 * The rows carry only an ID, and each AllianceTechcell looks up the rest when it is given its
 * data. Donation, time and buff events therefore only need to refresh the list's data.
 */
#include "game/screens/alliance/technology/AllianceTechController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/screens/alliance/technology/AllianceTechRuleLayer.h"
#include "game/screens/alliance/technology/AllianceTechcell.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/SubTitle.h"

namespace
{
// Makes a heading from its title alone, as tableRow passes a row a single piece of data, and gives
// both headings the same tap.
class SectionHead : public SubTitleBase
{
public:
    void setData(const std::string &title)
    {
        SubTitleBase::setData(title, [] { openOver<AllianceTechRuleLayer>(); });
    }
};

TableViewController::Rows technologies()
{
    TableViewController::Rows rows;
    // The heading is added before the loop, so a section without technologies still shows its
    // title.
    const auto addSection = [&rows](const std::string &title, const std::vector<std::int64_t> &ids) {
        rows.push_back(tableRow<SectionHead>(title, {.cellHeight = 66}));
        for (const std::int64_t id : ids)
            rows.push_back(tableRow<AllianceTechcell>(id, {.cellHeight = AllianceTechcell::Height}));
    };
    const auto [base, add] = AllianceTechLT::GetBaseAndAddTech();
    addSection(i18n("alliance_tech_base"), base);
    addSection(i18n("alliance_tech_add"), add);
    return rows;
}
}

void AllianceTechController::loadView()
{
    setTitle(i18n("allianceTech"));
    load("list_page.csb");
    list->setDelegateClass(technologies);
    gViewEvent().on(this, {event_alliance_science_donate_refresh, event_alliance_science_time_refresh},
                    [this] { list->refreshData(); });
    buffMgr().addModuleEventListener(this, [this](auto &) { list->refreshData(); });
}
