#include "game/screens/chat/chatTyping.h"
#include "engine/widget/TextField.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/model/chat/ChatLogic.h"
#include "game/model/player/PlayerLT.h"

void guardTyping(TextField &field, std::function<void()> changed)
{
    const auto accepted = std::make_shared<std::string>();
    field.onEvent([&field, accepted, changed = std::move(changed)](TextEvent event) {
        if (event == TextEvent::Began)
            *accepted = field.text();
        if (event != TextEvent::Changed && event != TextEvent::Returned)
            return;
        const std::string typed = haveEmoji(field.text()) ? *accepted : field.text();
        *accepted = utf8sub(PlayerLT::maskLeachKeyWord(typed), 1, ChatLogic::LongestLine);
        if (*accepted != field.text())
            field.setText(*accepted);
        if (changed)
            changed();
    });
}

void refuseLine(const char *reason)
{
    say(i18n("tip_error_title"), i18n(reason));
}

void refuseHaste()
{
    say(i18n("chat_cooling_title"), i18n("chat_cooling_content"));
}
