/*
 * Shows the crown twice, with the levy and with the flag, and the other titles in a list. loadView
 * asks for the holders and paints at once with what is known; later answers arrive as events and
 * run show again. The rows look up the holders themselves, so show passes them no more than the
 * title and the kind.
 */
#include "game/screens/throne/TitleListController.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/widgets/SubTitle.h"

namespace
{
void explainTitles()
{
    say(i18n("Awarded_the_title"), i18n("tip_award"));
}
}

void TitleListController::loadView()
{
    throneWarMgr().ReqThroneWarTitleList();
    setTitle(i18n("StrField_btn_dynasty"));
    load("throne_dynasty.csb");
    part<SubTitleBase>("head_king").setData(DescriptionLT::GetName(ThroneWarMgr::King), explainCrown, true);
    part<SubTitleBase>("head_titles").setData(i18n("Awarded_the_title"), explainTitles, true);
    part("panel_levy").addChild(levyRow);
    part("panel_flag").addChild(flagRow);
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    show();

    gViewEvent().on(this, {event_throne_Title_refresh, event_other_city_data_receive}, [this] { show(); });
    // News of a player who holds no title changes nothing here, so it is dropped.
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (throneWarMgr().getTitleWithPlayId(change.PlayerID))
            show();
    });
}

TableViewController::Rows TitleListController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    // The crown is left out because the two rows outside the list carry it.
    for (const ThroneTitle &title : PlayerLT::getThroneTitleList())
        if (title.TitleID != ThroneWarMgr::King)
            rows.push_back(tableRow<TempleMeminfoCell>(
                TempleMeminfoCell::Row{.data = title, .otherPlayerID = otherPlayerID}));
    return rows;
}

void TitleListController::show()
{
    // Relies on the king's title being the first in the table, whereas the list tells it by its
    // id.
    const ThroneTitle &crown = PlayerLT::getThroneTitleList().front();
    levyRow->setData({crown, TempleMeminfoCell::Kind::Levy});
    flagRow->setData({crown, TempleMeminfoCell::Kind::Flag});
    list->refreshData();
}
