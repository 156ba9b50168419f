/*
 * Supplies the gallery's pages for battle reports, from the result mail to army details, bonuses,
 * replays and popups. Sample mails are turned into BattleReport objects, which the screens receive
 * as shared pointers, as parts or by reference. Nothing is kept between pages: a new report is
 * made whenever one is asked for.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleBattles.h"
#include "game/core/constants/tiles.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/reports/BattlefieldReportController.h"
#include "game/screens/reports/LoseReportLayer.h"
#include "game/screens/reports/MailArmyDetailsWin.h"
#include "game/screens/reports/MailBattleResultController.h"
#include "game/screens/reports/MailCombatContrast.h"
#include "game/screens/reports/MailThroneArmyDetailsWin.h"
#include "game/screens/reports/WinReportLayer.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include <memory>

namespace
{
BattleReportPtr battle(bool win)
{
    return std::make_shared<BattleReport>(sampleBattle(MAIL_BATTLE_RESULT, win, 1, 3));
}

BattleReportPtr throneBattle()
{
    return std::make_shared<BattleReport>(sampleBattle(MAIL_THRONE_BATTLE_RESULT, true, 5, 2));
}

// The lost battle is used because its first attacker is the sample player. With three defenders
// that army has number 3, which is odd, so its resource list keeps all four kinds; without robbed
// an empty list is passed instead.
template <bool robbed>
void details()
{
    const BattleReportPtr lost = battle(false);
    push(make<MailArmyDetailsWin>(lost->atkArmyList[0].totalTroops,
                                  robbed ? lost->resourceList : ObjectCounts(), false));
}

void bonuses()
{
    const BattleReportPtr won = battle(true);
    push(make<MailCombatContrast>(won->atkArmyList[0], won->defArmyList[0]));
}

void replay()
{
    const auto page = make<BattlefieldReportController>(battle(true), ThisFightAllData(sampleReplay(3)));
    push(page);
    // The button is worked from code, and only after the push, when the page is already on the
    // navigation stack.
    page->mainButton();
}

BattleReportPtr hunt(bool win)
{
    tutorial::Mail mail = sampleBattle(MAIL_BATTLE_RESULT, win);
    // The mail is changed before the report is built from it. Only the id in the defender's
    // summary becomes the Wolf; the army in the list keeps its player's id and name.
    mail.mutable_battleresult()->set_isnpc(true);
    mail.mutable_battleresult()->mutable_definfo()->set_id(Wolf);
    return std::make_shared<BattleReport>(mail);
}

// The hunt is a won one, unlike that of report_monster, because in the sample replay the attacker
// wins.
void replayOfMonster()
{
    const auto page = make<BattlefieldReportController>(hunt(true), ThisFightAllData(sampleReplay(3)));
    push(page);
    page->mainButton();
}

template <class Popup, bool won>
void popup()
{
    // The popup is laid over the current window, so a page has to be there first.
    pushPage(MailMenuPage);
    // The report belongs to a temporary pointer that ends with this statement, so a Popup must not
    // keep a reference to it.
    addWidgetToCurWindow(make<Popup>(*battle(won)), Layer::Windows);
}
}

Samples reportsSamples()
{
    return {nullptr,
            {
                {"report_victory", [] { push(make<MailBattleResultController>(battle(true))); }},
                {"report_defeat", [] { push(make<MailBattleResultController>(battle(false), true)); }},
                {"report_monster", [] { push(make<MailBattleResultController>(hunt(false))); }},
                {"report_throne", [] { push(make<MailBattleResultController>(throneBattle())); }},
                {"report_throne_players",
                 [] { push(make<MailThroneArmyDetailsWin>(throneBattle()->atkArmyList)); }},
                {"report_details", details<true>},
                {"report_details_troops", details<false>},
                {"report_bonuses", bonuses},
                {"report_replay", replay},
                {"report_replay_monster", replayOfMonster},
                {"report_won", popup<WinReportLayer, true>},
                {"report_lost", popup<LoseReportLayer, false>},
            }};
}
