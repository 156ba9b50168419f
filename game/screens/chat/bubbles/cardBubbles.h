#pragma once
#include "game/screens/chat/bubbles/ChatBubble.h"

// The bubbles with a picture and a few words, which lead somewhere.

// A tap takes a share; who has his sees who else has.
class RedPacketBubble : public ChatBubble
{
public:
    RedPacketBubble(const ChatMessage &, bool own);
    void setData() override;

private:
    void btnOpenRedReward();

    const std::int64_t packetID;
    const Color color;
    bool grabbed = false;
};

// A battle report that somebody has shared.
class ReportBubble : public ChatBubble
{
public:
    ReportBubble(const ChatMessage &, bool own);
    Label *translatable() const override { return words; }

private:
    void btnOpenMailBattle(std::int64_t sender, std::int64_t mailID);

    Label *words;
    Subscription awaited;
};

// A call to a rally, which leads to the war hall.
class RallyBubble : public ChatBubble
{
public:
    RallyBubble(const ChatMessage &, bool own);
};
