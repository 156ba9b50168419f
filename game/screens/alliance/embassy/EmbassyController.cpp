/*
 * Builds the embassy's page as one table with two sections, received reinforcements and sent ones,
 * both drawn from the same list of details. Loading picks a layout by alliance membership, sets
 * the row source, subscribes to changes and then requests the data. Each later change only
 * refreshes the list, which calls GetAllResourceCell to build all rows anew from the managers'
 * current data.
 */
#include "game/screens/alliance/embassy/EmbassyController.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/embassy/EmbassyCellLayer.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/SubTitle.h"

namespace
{
// Stands in for a section's rows.
class Note : public LayoutNode
{
public:
    Note() { UseCSBFile("alliance_embassy_note.csb"); }
    void setData(const std::string &text) { lab_note->setText(text); }

private:
    Part<Label> lab_note{this, "lab_note"};
};

// The received flag selects the details that belong to the section; whenEmpty is the text shown if
// there are none.
struct Section {
    std::string title, whenEmpty;
    bool received;
};

// Appends a section to the rows: its head, then its entries or a single note. With two received
// and none sent, the two calls give head, entry, entry, head, note.
void add(const Section &section, const EmbassyData &embassy, TableViewController::Rows &rows)
{
    constexpr TableRow::Options AsHead{.cellHeight = 66}, AsEntry{.cellHeight = EmbassyCellLayer::Height};
    rows.push_back(tableRow<SubTitleBase>(section.title, AsHead));
    // The size just after the head; if it is unchanged after the loop, no detail matched.
    const std::size_t withHead = rows.size();
    for (const EmbassyDetail &detail : embassy.embassyDetailList)
        if (detail.isReceived() == section.received)
            rows.push_back(tableRow<EmbassyCellLayer>(detail, AsEntry));
    // The note takes the height of an entry, so an empty section is as tall as one with a single
    // row.
    if (rows.size() == withHead)
        rows.push_back(tableRow<Note>(section.whenEmpty, AsEntry));
}
}

void EmbassyController::loadView()
{
    // Players without an alliance get a layout whose bottom button leads to the page for joining
    // one.
    if (AllianceLogic::CheckCurrPlayerInAlliance())
        load("alliance_embassy_page.csb");
    else
        load("alliance_embassy_alone.csb")
            .part<CommonBottomLayer>("bottom")
            .setButtons({{i18n("join_alliance"), [] { pushPage(AllianceCreatePage); }}});
    list->setDelegateClass([this] { return GetAllResourceCell(); });

    embassyMgr().addModuleEventListener(this, [this](const EmbassyChange &change) {
        // Changes in the embassy of another city don't concern this page.
        if (change.cityid == cityMgr().GetCurrentCityID())
            list->refreshWithLine();
    });
    gViewEvent().on(this, event_enter_alliance, [this] { refreshView(); });
    embassyMgr().RequestEmbassyList();
    startGuide(op_Embassy);
}

// Runs on entering an alliance, too: the texts for empty sections depend on membership, so the
// rows must be built again.
void EmbassyController::refreshView()
{
    BuildingBaseController::refreshView();
    list->refreshWithLine();
}

TableViewController::Rows EmbassyController::GetAllResourceCell() const
{
    const EmbassyData *embassy = embassyMgr().GetCurrentEmbassyData();
    const CityItem *city = cityMgr().GetCurrentCityItem();
    // Until both the embassy's data and the city are known, the table has no rows, not even heads.
    if (!embassy || !city)
        return {};
    const std::int64_t room = city->GetMarchSize(Build_Cate::Build_Embassy);
    // Only the wording for empty sections depends on this; details are listed either way.
    const bool member = AllianceLogic::CheckCurrPlayerInAlliance();

    TableViewController::Rows rows;
    add({i18n("embassy_capacity", {{"count", embassy->count}, {"maxCount", room}}),
         member ? i18n("bereinforced_title") : i18n("not_join_bereinforced_title"), true},
        *embassy, rows);
    add({i18n("reinforcements"), member ? i18n("reinforced_title") : i18n("not_join_reinforced_title"),
         false},
        *embassy, rows);
    return rows;
}
