/*
 * Shows one letter: its sender, its kind, its text and the attachments under it. The text stands
 * on a sheet that is replaced whenever the text changes, as when a translation is asked for,
 * arrives or is put away. Sender and translation may come late, so the page draws what it has and
 * listens for the rest. Subject and text pass through the word mask before they are shown.
 */
#include "game/screens/mail/MailMessageController.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/screens/mail/MailSendController.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/pages.h"

void MailMessageController::loadView()
{
    load("mail_message.csb");
    showSender();
    showKind();
    lab_theme->setText(labelled(i18n("mail_theme"), PlayerLT::maskLeachKeyWord(mail->title)));
    lab_time->setText(mail->sendTime);
    showText(PlayerLT::maskLeachKeyWord(mail->content));
    addLines(attachmentLines(*mail));
    addMailButton({{i18n("btn_reply_mail"), [this] { btnReplyClick(); }, "btn_quiet.png"}});

    btn_head->onTap([sender = mail->sender] { pushPage(PlayerInfoPage, PlayerNo(sender)); });
    btn_translate->onTap([this] { Translate(); });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        // Other players' data arrives here too; only the sender's matters.
        if (change.PlayerID == mail->sender)
            showSender();
    });
    gViewEvent().on(this, event_chat_message_translate_refresh, [this](const Translation &translation) {
        // Answers are told apart by the text they translate. One that comes after the player has
        // gone back to the original is dropped, so it can't replace the text being read.
        if (!untranslated && translation.realContent == mail->content)
            showText(translation.text);
    });
}

void MailMessageController::showSender()
{
    // A sender who isn't known yet gets the values of an empty PlayerData, until the listener in
    // loadView() calls this again.
    const PlayerData *known = otherMgr().GetPlayerData(mail->sender);
    const PlayerData sender = known ? *known : PlayerData();
    lab_name->setText(otherMgr().nameOf(mail->sender));
    portrait->setPlayer(mail->sender);
    lab_vip->setText("VIP " + std::to_string(sender.vipLv));
    img_vip->setGrey(!sender.vipBuff);
}

void MailMessageController::showKind()
{
    const bool toAlliance = mail->mailType == MASS_MAIL;
    btn_kind->setVisible(toAlliance || mail->mailType == NOTICE_MAIL);
    btn_kind->setPicture(toAlliance ? "btn_alliance_noraml.png" : "45028.png");
    btn_kind->onTap([toAlliance] { popUnlockTip(i18n(toAlliance ? "alliance_mail" : "announce_mail")); });
}

void MailMessageController::showText(const std::string &text)
{
    constexpr double Width = 620, TextWidth = 560, Margins = 52, Lowest = 260;
    const auto measure = make<Label>(text, "message");
    // This label is made just to learn the height at the sheet's text width. A text 300 high gives
    // a sheet of 352; one of 100 would give 152 and gets the lowest, 260.
    measure->setWidth(TextWidth);
    if (paper)
        list->removeItem(*paper);
    paper = layouts().make("mail_letter.csb", Size{Width, std::max(Lowest, measure->height() + Margins)});
    paper->part<Label>("lab_content").setText(text);
    // Place 0 keeps the sheet above the attachment lines, also when it is changed later.
    list->addItem(paper, 0);
    list->jumpToTop();
}

void MailMessageController::Translate()
{
    // The flag turns before the request, because the listener takes a translation only while it is
    // false.
    untranslated = !untranslated;
    if (untranslated)
        return showText(PlayerLT::maskLeachKeyWord(mail->content));
    showText(i18n("chat_translate"));
    // The unmasked text goes out, the same that the listener compares with the answer.
    chatMgr().requestTranslate(mail->content);
}

void MailMessageController::btnReplyClick()
{
    writeMail({.title = i18n("btn_reply_mail"), .receiveList = {mail->sender}});
}
