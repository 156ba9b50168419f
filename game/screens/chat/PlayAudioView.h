#pragma once
#include "game/rules/chat/ChatLogic.h"
#include "game/screens/chat/bubbles/VoiceBubble.h"
#include <set>
#include <string>

// Plays the voice messages of a chat page, one at a time, and fetches those that aren't on the phone. The
// music is silent meanwhile.
class PlayAudioView : public Counted
{
public:
    // A second tap on the message that plays stops it.
    void playAudioCallBack(VoiceBubble &, const VoiceNote &);
    void stopPlaying();

private:
    void fetch();
    void fetched(const std::string &file, bool stored);
    void play();
    void beginCountdown();
    void endCountdown();

    Weak<VoiceBubble> bubble; // that was tapped last
    VoiceNote note;           // and what it wants to be heard
    std::set<std::string> loading;
    int sound = 0;
    Subscription countdown;
};
