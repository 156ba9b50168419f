#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/screens/mail/MailPage.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include <string>

// A letter from a player, from the alliance or from the king, and the present that came with it.
class MailMessageController : public MailPage
{
public:
    explicit MailMessageController(MailPtr mail) : MailPage(std::move(mail), "btn_title_message") {}

private:
    void loadView() override;
    void showSender();
    void showKind();
    // On paper that is as high as the text needs.
    void showText(const std::string &);
    void Translate();
    void btnReplyClick();

    bool untranslated = true;
    Ref<Node> paper;
    Part<Button> btn_head{this, "btn_head"}, btn_kind{this, "btn_kind"}, btn_translate{this, "btn_translate"};
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Sprite> img_vip{this, "img_vip"};
    Part<Label> lab_name{this, "lab_name"}, lab_vip{this, "lab_vip"}, lab_theme{this, "lab_theme"},
        lab_time{this, "lab_time"};
};
