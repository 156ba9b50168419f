/*
 * Lets the player write a letter from a draft and sends it. The draft decides the layout, the
 * receivers' line, the usual subject and the way it is sent. Each change of either field runs
 * updateInputLen(), which also decides whether the send button works. The page closes when the
 * sending is granted, and stays with its text until then.
 */
#include "game/screens/mail/MailSendController.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/screens/goods/SelectPresentController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/guardTyping.h"
#include <algorithm>

namespace
{
bool isBlank(const std::string &text)
{
    // An empty text counts as blank, since all_of holds for no letters at all. The unsigned type
    // matters: bytes of UTF-8 beyond 127 could be negative as char, which isspace() doesn't allow.
    return std::ranges::all_of(text, [](unsigned char letter) { return std::isspace(letter); });
}

// Who has never logged in, as the settlers of the map, would never open it.
bool takesPresents(std::int64_t player)
{
    const PlayerData *receiver = otherMgr().GetPlayerData(player);
    // A player whose data hasn't come is given the benefit of the doubt.
    return !receiver || !receiver->loginTime.empty();
}
}

void writeMail(MailDraft draft)
{
    openOver<MailSendController>(std::move(draft));
}

void MailSendController::loadView()
{
    setTitle(draft.title.empty() ? i18n("mail_tittle") : draft.title);
    const auto pigeons = std::int64_t(bagMgr().GetCountByOID(CARRIER_PIGEON));
    // A present needs a pigeon in the bag and a letter to named players who all can take it; one
    // who can't rules it out for the whole letter.
    const bool withPresent = pigeons >= 1 && !draft.toAll && !draft.isBattleType &&
                             std::ranges::all_of(draft.receiveList, takesPresents);
    load(withPresent ? "mail_with_present.csb" : "you_jian_1.csb");
    // The parts that offerPresent() looks for are asked for with this layout alone.
    if (withPresent)
        offerPresent(pigeons);
    lab_receivers->setText(getReceiveStr());
    lab_theme->setText(labelled(i18n("mail_theme")));
    bottom->setButtons({{i18n("btn_send_mail"), [this] { btnSendClick(); }}});

    edit_subject->setMaxLength(LongestMailSubject);
    edit_subject->setPlaceholder(usualSubject());
    edit_subject->setText(draft.mailTittle);
    guardTyping(*edit_subject, {.tidy = withoutPercent}, [this] { updateInputLen(); });

    edit_text->setMaxLength(LongestMailText);
    edit_text->setText(draft.mailContent);
    guardTyping(*edit_text, {}, [this] { updateInputLen(); });
    // Waits until both fields have their text, because it reads both. A draft with content can
    // thus be sent at once.
    updateInputLen();
}

std::string MailSendController::getReceiveStr() const
{
    // A battle mail names no players; its receivers' line is a fixed title.
    if (draft.isBattleType)
        return i18n("throne_mail_title");
    std::vector<std::string> names;
    for (const std::int64_t player : draft.receiveList)
        names.push_back(otherMgr().nameOf(player));
    return listed(names);
}

std::string MailSendController::usualSubject() const
{
    return i18n(draft.toAll ? "alliance_mail" : draft.isBattleType ? "announce_mail" : "personal_mail");
}

void MailSendController::offerPresent(std::int64_t pigeons)
{
    part<Label>("lab_condition").setText(i18n("select_condition", {{"num", pigeons}}));
    // Runs when the player has picked an item. It is remembered for btnSendClick() and shown on
    // the page; picking again replaces it.
    const auto chosen = [this](std::int64_t item) {
        present = item;
        part<Sprite>("img_present").setPicture(DescriptionLT::GetIcon(item));
    };
    part<Button>("btn_add").onTap([chosen] { openOver<SelectPresentController>(chosen); });
}

void MailSendController::updateInputLen()
{
    // Counts letters, not bytes: two Chinese letters take six bytes in UTF-8 but count as 2.
    lab_subject_count->setText(outOf(utf8len(edit_subject->text()), LongestMailSubject));
    lab_count->setText(outOf(utf8len(edit_text->text()), LongestMailText));
    bottom->button(1).setEnabled(!isBlank(edit_text->text()));
}

void MailSendController::btnSendClick()
{
    // A text with a forbidden word isn't sent; the page stays as it is, so the player can change
    // the words.
    if (PlayerLT::CheckLeachKeyWord(edit_text->text()))
        return say(i18n("tip_error_title"), i18n("reenter_because_of_shielded"));
    // An empty subject is replaced by the usual one, the same that the field shows as its
    // placeholder, so the receiver gets what the writer saw.
    const Letter letter{.title = edit_subject->text().empty() ? usualSubject() : edit_subject->text(),
                        .content = edit_text->text(),
                        .receivers = draft.receiveList,
                        .mailType = draft.toAll ? MASS_MAIL : PERSON_MAIL,
                        .gift = present};
    WaitingView::startWaiting(&bottom->button(1));
    if (draft.isBattleType)
        mailMgr().SendBattleMail(letter);
    else
        mailMgr().SendMail(letter);
    // Not before: should the line fall, the letter is still here.
    whenGranted(this, [this] { closePage(*this); });
}
