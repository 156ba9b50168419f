#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Panel.h"
#include "game/rules/chat/ChatMessage.h"
#include <string>
#include <string_view>

class PlayAudioView;

// The speech bubble of a line. Each kind of line has its own, which knows what a tap means.
class ChatBubble : public Panel
{
public:
    static constexpr Size Usual{406, 140};

    // The words that can be translated, if it has any.
    virtual Label *translatable() const { return nullptr; }
    // Looks again at what may have changed since it was made.
    virtual void setData() {}
    // Becomes as high as its words.
    virtual void fit() {}

protected:
    ChatBubble(std::string_view layout, const std::string &picture, Size = Usual);

    // "spr9_chat_left.png", or the like for the player's own side.
    static std::string sided(const std::string &picture, bool own);
    Label &write(const std::string &text, Color);
};

Ref<ChatBubble> makeChatBubble(const ChatMessage &, bool own, PlayAudioView &);
