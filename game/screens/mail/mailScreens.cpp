/*
 * Ties the mail page names to the functions that build them. Three of these give the same letter
 * page a different draft: one receiver, a list of alliance members, or a letter to the kingdom.
 * mailScreens registers them all and also has the gift manager's event open the gift dialogue.
 */
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/mail/GiftMgr.h"
#include "game/screens/mail/GiftDialogue.h"
#include "game/screens/mail/MailMenuLayer.h"
#include "game/screens/mail/MailSendController.h"
#include "game/screens/mail/mailPages.h"
#include "game/ui/pages.h"

namespace
{
Ref<UIViewController> toPlayer(PlayerNo player)
{
    return make<MailSendController>(MailDraft{.receiveList = {std::int64_t(player)}});
}

Ref<UIViewController> toAlliance(Nothing)
{
    MailDraft draft{.toAll = true};
    // The receivers are fixed here: a member who joins while the page is open is not among them.
    for (const auto &member : AllianceLogic::GetAllianceMemberList())
        draft.receiveList.push_back(member->pid);
    return make<MailSendController>(std::move(draft));
}

Ref<UIViewController> toKingdom(Nothing)
{
    return make<MailSendController>(MailDraft{.title = i18n("btn_starmail"), .isBattleType = true});
}
}

void mailScreens()
{
    addPages({
        {MailMenuPage, plainPage<MailMenuLayer>},
        {MailSendPage, toPlayer},
        {MailToAlliancePage, toAlliance},
        {MailToKingdomPage, toKingdom},
    });
    giftMgr().addModuleEventListener([](auto &) { GiftDialogue::open(); }).detach();
}
