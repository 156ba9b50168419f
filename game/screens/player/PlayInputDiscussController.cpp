#include "game/screens/player/PlayInputDiscussController.h"
#include "engine/widget/Button.h"
#include "game/core/ErrHandle.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/PlayerLT.h"
#include "game/ui/UINavigationController.h"

namespace
{
constexpr std::size_t LongestComment = 100; // letters; others count twice
}

PlayInputDiscussController::PlayInputDiscussController(std::int64_t playerID) : playerID(playerID)
{
    setTitle(i18n("input_discuss"));
}

void PlayInputDiscussController::viewDidLoad()
{
    load("input.csb");
    edit_comment->onEvent([this](TextEvent event) {
        if (event == TextEvent::Inserted)
            inserted();
        if (event == TextEvent::Inserted || event == TextEvent::Deleted)
            mask();
        if (event == TextEvent::Changed || event == TextEvent::Ended)
            update();
    });
    bottom->setButtons({{i18n("alliance_discuss_review"), [this] { post(); }}});
    update();
}

void PlayInputDiscussController::inserted()
{
    if (haveEmoji(edit_comment->text()))
        edit_comment->setText(withoutEmoji);
    else
        withoutEmoji = edit_comment->text();
}

void PlayInputDiscussController::mask()
{
    const std::string masked = PlayerLT::maskLeachKeyWord(edit_comment->text());
    if (masked != edit_comment->text())
        edit_comment->setText(masked);
}

void PlayInputDiscussController::update()
{
    const std::size_t width = getStringByByteNum(edit_comment->text());
    lab_count->setText(std::to_string(std::min(width, LongestComment)) + "/" +
                       std::to_string(LongestComment));
    if (width <= LongestComment)
        accepted = edit_comment->text();
    else
        edit_comment->setText(accepted);
    const bool empty =
        std::ranges::all_of(edit_comment->text(), [](unsigned char letter) { return std::isspace(letter); });
    bottom->button(1).setEnabled(!empty);
}

void PlayInputDiscussController::post()
{
    if (PlayerLT::CheckLeachKeyWord(edit_comment->text()))
        return ErrHandle::PopupTip(
            {.title = i18n("tip_error_title"), .content = i18n("reenter_because_of_shielded")});
    commentMgr().Comment(playerID, edit_comment->text());
    gNavigationController()->popViewController();
}
