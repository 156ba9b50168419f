#pragma once
#include "game/core/constants/chat.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

// The emoticons under the input bar; a tap sends one. While it is open, a tap anywhere else closes it.
class ChatExpressionView : public LayoutNode
{
public:
    static constexpr double sliderUpHeight = 258;

    ChatExpressionView(ChatType, std::function<void()> close);

    void setCurChatChannel(ChatType wanted) { channel = wanted; }
    void setCloseTouchOpen(bool open) { setTouchEnabled(open); }
    bool covers(Vec2) const override { return true; }

private:
    void send(int emoticon);
    void close();

    ChatType channel;
    const std::function<void()> closeCallback;
    double coolsUntil = 0;
};
