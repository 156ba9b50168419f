/*
 * Holds what the pages of single mails share. The first button's text and deed both hang on one
 * flag, which is read again whenever the box changes. A report page puts its sheet at the top and
 * gives the list the room below; when players' or cities' names arrive, it works the mail's text
 * out again and replaces the sheet if the content differs. A derived page loads its layout before
 * it adds lines or buttons.
 */
#include "game/screens/mail/MailPage.h"
#include "engine/base/find.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/mail/MailResourceCell.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/TitleLayer.h"

namespace
{
// A text takes the room of the empty columns beside it.
Ref<Node> widened(Ref<TextRow> row)
{
    Label &left = *row->lab_left, &center = *row->lab_center;
    const double column = center.width();
    // With columns of 200, an empty centre lets the left text grow to 400 and move by 100 in
    // reading direction, which keeps its starting edge in place. With an empty left, the centre
    // grows to 600 where it stands.
    if (center.text().empty()) {
        left.setSize(2 * column, left.height());
        left.setPosition(left.position() + Vec2{layouts().isRightToLeft() ? -column / 2 : column / 2, 0});
    } else if (left.text().empty()) {
        center.setSize(3 * column, center.height());
    }
    return row;
}

Ref<Node> rowFor(const MailLine &line)
{
    const RowTexts texts{line.left, line.title, line.right};
    switch (line.kind) {
    case MailLine::Goods:
        return make<MailResourceCell>(line.key, line.right);
    case MailLine::Text:
        return widened(make<ContentLayer>(texts));
    default:
        return widened(make<MailTitleLayer>(texts, line.kind == MailLine::MarkedHead));
    }
}
}

MailPage::MailPage(MailPtr mail, const char *titleKey) : mail(std::move(mail))
{
    setTitle(i18n(titleKey));
}

void MailPage::addMailButton(std::vector<CommonBottomLayer::Entry> more)
{
    // Put in front of the others, so that button(1) is the take or delete button on every page,
    // whatever is added.
    more.insert(more.begin(), {"", [this] { btnClick(); }});
    bottom->setButtons(more);
    labelButton();
    mailMgr().addModuleEventListener(this, [this](auto &) { labelButton(); });
}

void MailPage::labelButton()
{
    const auto *now = findIn(mailMgr().mails(), mail->mailID); // the server may have sent it anew
    // If the mail has left the box, the page's own copy decides.
    takes = (now ? **now : *mail).attachmentStatus == UNPROCESSOR;
    bottom->button(1).setText(i18n(takes ? "btn_get_attachment" : "btn_delete_mail"));
    bottom->button(1).setPicture(takes ? "btn_green.png" : "btn_danger.png");
}

void MailPage::btnClick()
{
    // The flag is used rather than the mail's present state, so the button does what its text
    // says.
    if (!takes) {
        mailMgr().DeleteMail({mail->mailID});
        closePage(*this);
        return;
    }
    WaitingView::startWaiting();
    // The page stays open. When the box changes, labelButton() turns the button into the one that
    // deletes.
    mailMgr().GetItemMail(mail->mailID, mail->messageType);
    dataAnalysisMgr().getMailGift(mail->title);
}

void MailPage::addLines(const MailLines &lines)
{
    for (const MailLine &line : lines)
        list->addItem(rowFor(line));
    list->jumpToTop();
}

void MailReportPage::loadView()
{
    load("mail_page.csb");
    showMessage();
    addLines(lines());
    addMailButton();
    // The names go into a copy that then takes the mail's place, so whoever shares the old one
    // doesn't see it change.
    const auto nameCame = [this] {
        const auto named = std::make_shared<MailItem>(*mail); // the box may hold another one by now
        named->setExtProperty();
        mail = named;
        showMessage();
    };
    otherMgr().addModuleEventListener(this, [nameCame](auto &) { nameCame(); });
    gViewEvent().on(this, event_other_city_data_receive, nameCame);
}

MailMessage MailReportPage::message() const
{
    return {mail->tabTitle, labelled(mail->tabSubTitle, "\n" + mail->content), mail->sendTime};
}

void MailReportPage::showMessage()
{
    constexpr double Margin = 6;
    const MailMessage now = message();
    // These events also come for players who have nothing to do with this mail. With the same
    // content the sheet stays, and so does the place the player has scrolled to.
    if (block && now.content == shown)
        return;
    shown = now.content;
    if (block)
        block->removeFromParent();
    block = make<MailMessageLayere>(now);
    // In a room 1000 high a sheet of 300 has its foot at 700. A list that starts at 100 then gets
    // 700 - 6 - 100 = 594, so the two don't overlap.
    const double foot = room().height - block->height();
    block->setPosition((width() - block->width()) / 2, foot);
    list->parent()->addChild(block);
    list->setSize(list->width(), foot - Margin - list->position().y);
}
