/*
 * Measures opening a full mailbox and opening the report of one large battle. The mails are built
 * beforehand, and the mailbox gets its own through the answer to a list request.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleBattles.h"
#include "game/model/mail/MailMgr.h"
#include "game/screens/mail/MailController.h"
#include "game/screens/reports/MailBattleResultController.h"
#include "proto/globalcmd.h"
#include "tools/benchmark/measure.h"
#include <memory>

// All of them are battle reports, whose rows say the most.
static void openABoxOf2000Mails(benchmark::State &state)
{
    showSample();
    tutorial::MailList box;
    // The flag changes from mail to mail, and the ids run from 10001 to 12000.
    for (int id = 1; id <= 2000; ++id)
        (*box.add_mail() = sampleBattle(MAIL_BATTLE_RESULT, id % 2)).set_mailid(10000 + id);
    mailMgr().ReqMailList(box.mail_size(), 1);
    hear(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_LIST_BACK, box);
    measureOpening(state, [] { push(make<MailController>(MailSortType::BattleReport)); });
}
BENCHMARK(openABoxOf2000Mails)->Unit(benchmark::kMillisecond);

static void openTheReportOfARallyOf50(benchmark::State &state)
{
    showSample();
    const tutorial::Mail mail = sampleBattle(MAIL_BATTLE_RESULT, true, 50, 10);
    // The report is made from the mail within the opening, so that work belongs to it.
    measureOpening(state,
                   [&] { push(make<MailBattleResultController>(std::make_shared<BattleReport>(mail))); });
}
BENCHMARK(openTheReportOfARallyOf50)->Unit(benchmark::kMillisecond);
