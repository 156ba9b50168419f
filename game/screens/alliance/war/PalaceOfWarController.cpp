/*
 * Lists wars on two tabs, with battle_type as the state that ties them together: it picks the list
 * the rows come from, goes into each WarRow so that the cell knows its side, and chooses the text
 * for an empty list. What AllianceExtLogic already holds can be shown first; the request at the
 * end of showWars() asks for fresh data, and event_declaredata_back draws the rows and the numbers
 * on the tabs again. A player without an alliance gets none of this, just a notice with a way to
 * join one.
 */
#include "game/screens/alliance/war/PalaceOfWarController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

void PalaceOfWarController::loadView()
{
    load("alliance_war_hall.csb");
    if (AllianceLogic::CheckCurrPlayerInAlliance()) {
        showWars();
    } else {
        tabs->setVisible(false);
        nothing->setContents(
            {i18n("empty_tip_no_alliance"), [] { pushPage(AllianceCreatePage); }, i18n("join_alliance")});
    }
    startGuide(op_PalaceOfWar);
}

void PalaceOfWarController::showWars()
{
    // The tag is cast straight to WarSide, so the values 1 and 2 of that enum have to stay the
    // tags of the tabs. battle_type is set first, since both the rows and the notice read it.
    tabs->setTitle({i18n("war_atk"), i18n("war_def")}, [this](int tag) {
        battle_type = WarSide(tag);
        list->refreshView();
        refreshNotice();
    });
    list->setDelegateClass([this] {
        return rowsOf<PalaceOfWarCell>(battle_type == WarSide::attack ? AllianceExtLogic::GetDeclareList()
                                                                      : AllianceExtLogic::GetBeDeclareList(),
                                       [this](const auto &war) {
                                           return WarRow{war, battle_type};
                                       });
    });
    list->setWhenEmpty(*nothing);
    refreshNotice();
    gViewEvent().on(this, event_declaredata_back, [this] {
        list->refreshWithLine();
        refreshNotice();
    });
    // Asked for last, when the listener for the answer is already in place.
    allianceExtMgr().AllianceDeclareBattleData();
}

void PalaceOfWarController::refreshNotice()
{
    // Both tabs get their number whichever is open. The text for an empty list follows the open
    // one, and the button that leads to the map is offered for attacks alone, as a defence isn't
    // something the player can start.
    tabs->setNotice(int(WarSide::attack), AllianceExtLogic::GetDeclareSize());
    tabs->setNotice(int(WarSide::defence), AllianceExtLogic::GetBeDeclareSize());
    if (battle_type == WarSide::defence)
        return nothing->setContents({i18n("empty_tip_bedeclare")});
    nothing->setContents({i18n("empty_tip_declare"), jumpToMap, i18n("start_a_war")});
}
