/*
 * Turns the server's mail into the fields that the game works with. The constructor copies the
 * plain values and keeps the whole message, from which words and battle report are made later.
 */
#include "game/model/mail/MailItem.h"
#include "game/core/text/TextRules.h"
#include "game/model/mail/mailTexts.h"
#include "game/model/reports/BattleReport.h"
#include "game/rules/player/PlayerLT.h"
#include "proto/MailPB.pb.h"

MailItem::MailItem(const tutorial::Mail &mail)
    : mailID(mail.mailid()),
      sender(mail.sender()),
      mailType(MailType(mail.mailtype())),
      messageType(MessageType(mail.messagetype())),
      mailStatus(MailStatus(mail.mailstatus())),
      attachmentStatus(AttachmentStatus(mail.attachmentstatus())),
      title(filterEmoji(mail.title())),
      sendTime(mail.sendtime()),
      sent(std::make_shared<tutorial::Mail>(mail))
{
}

// Until this has run, the tab titles and the content are empty.
void MailItem::setExtProperty()
{
    if (isLetter(messageType))
        title = PlayerLT::maskLeachKeyWord(title);
    MailTexts texts = mailTexts(*this);
    tabTitle = std::move(texts.title);
    tabSubTitle = std::move(texts.subtitle);
    // Without a text of its own, the mail shows what the server wrote.
    content = texts.content ? std::move(*texts.content) : filterEmoji(sent->content());
    point = texts.point;
}

std::shared_ptr<const BattleReport> MailItem::battleResult() const
{
    // Built at the first call and then shared, as the message behind it doesn't change.
    if (!battle && isBattleMail(messageType)) {
        auto report = std::make_shared<BattleReport>(*sent);
        report->putOwnDefendersFirst();
        battle = std::move(report);
    }
    return battle;
}
