#pragma once
#include "game/screens/mail/MailPage.h"

// Every mail without a page of its own: news of the game, of events, heroes and the throne, with their
// rewards.
class MailNoticeController : public MailReportPage
{
public:
    explicit MailNoticeController(MailPtr mail) : MailReportPage(std::move(mail), "notice") {}

private:
    void loadView() override;
    MailMessage message() const override;
    MailLines lines() const override { return noticeLines(*mail); }
    void linkerCallBack() const;
};
