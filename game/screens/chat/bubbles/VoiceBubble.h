#pragma once
#include "game/screens/chat/bubbles/ChatBubble.h"

// A voice message: how long it is, and a loudspeaker that plays and stops it.
class VoiceBubble : public ChatBubble
{
public:
    VoiceBubble(const ChatMessage &, bool own, PlayAudioView &);

    void showPlaying(bool);
};
