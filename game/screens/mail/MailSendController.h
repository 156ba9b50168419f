#pragma once
#include "engine/text/Label.h"
#include "engine/widget/TextField.h"
#include "game/screens/mail/LoftPage.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <string>
#include <vector>

// What a letter begins with.
struct MailDraft {
    std::string title; // of the page
    std::vector<std::int64_t> receiveList;
    std::string mailTittle, mailContent;
    bool toAll = false;        // to the whole alliance
    bool isBattleType = false; // from the king to the kingdom
};

// The player writes a letter. With a carrier pigeon, one to a player can take a present along.
class MailSendController : public LoftPage
{
public:
    explicit MailSendController(MailDraft draft) : draft(std::move(draft)) {}

private:
    void loadView() override;
    std::string getReceiveStr() const;
    std::string usualSubject() const;
    void offerPresent(std::int64_t pigeons);
    void updateInputLen();
    void btnSendClick();

    const MailDraft draft;
    std::int64_t present = 0;
    Part<Label> lab_receivers{this, "lab_receivers"}, lab_theme{this, "lab_theme"},
        lab_count{this, "lab_count"}, lab_subject_count{this, "lab_subject_count"};
    Part<TextField> edit_subject{this, "edit_subject"}, edit_text{this, "edit_text"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};

// Opens that page over those that are open.
void writeMail(MailDraft);
