#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/TextField.h"
#include "game/screens/chat/ChatExpressionView.h"
#include <string>

// The foot of the chat's page, where the player writes. It slides up to show the emoticons.
class InputFieldLayer : public LayoutNode
{
public:
    InputFieldLayer();

    void setChannel(ChatType wanted) { channel = wanted; }
    void setText(const std::string &text) { editbox_name->setText(text); }
    void toggleExpressions();

private:
    bool isCooling() const;
    void send();
    void slide(bool up);

    ChatType channel = COUNTRY_CHAT;
    double nextSendTime = 0;
    Ref<ChatExpressionView> expressions;
    Vec2 rest;
    bool isUp = false;
    Part<TextField> editbox_name{this, "editbox_name"};
    Part<Button> btn_send{this, "btn_send"}, btn_smile{this, "btn_smile"};
};
