#pragma once
#include "game/core/constants/mail.h"
#include "game/screens/mail/LoftPage.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TableViewController.h"
#include <set>

// The mails of one sort, the newest first. While any is ticked, a bar offers to delete those, or all.
class MailController : public LoftPage
{
public:
    explicit MailController(MailSortType sort) : sort(sort) {}

private:
    void loadView() override;
    void listen();
    TableViewController::Rows GetAllResourceCell();
    // Mails whose goods wait to be taken can't be deleted.
    void tellWhatStays(const std::set<std::int64_t> &meant);
    void CheckMail(std::int64_t mailID, bool ticked);
    // Makes room for the bar or takes it back, and reads the rows again.
    void updateMail();

    const MailSortType sort;
    std::set<std::int64_t> selected;
    Part<TableViewController> list{this, "list"};
    Part<Node> nothing{this, "nothing"};
    Part<CommonBottomLayer> clearLayer{this, "clearLayer"};
    double listTop = 0, listFoot = 0;
};
