/*
 * Shows the length of a voice message and hands taps on its button to the shared PlayAudioView,
 * which calls showPlaying back to swap the silent and the playing picture.
 */
#include "game/screens/chat/bubbles/VoiceBubble.h"
#include "engine/widget/Button.h"
#include "game/screens/chat/PlayAudioView.h"
#include "game/screens/chat/bubbles/bubbleLooks.h"

VoiceBubble::VoiceBubble(const ChatMessage &line, bool own, PlayAudioView &voices)
    : ChatBubble("chat_voice.csb", sided(skinOf(line).diaImg, own), {Usual.width, 96})
{
    const VoiceNote note = ChatLogic::voiceOf(line);
    Label &length = part<Label>("lab_seconds");
    length.setText(note.seconds ? std::to_string(*note.seconds) + "\"" : "");
    length.setColor(skinOf(line).diaWordColor);
    // The bubble holds the player by Ref, and the player holds the bubble only weakly, so they
    // don't keep each other alive.
    part<Button>("btn_downLoad").onTap([this, note, voices = Ref(&voices)] {
        voices->playAudioCallBack(*this, note);
    });
}

void VoiceBubble::showPlaying(bool playing)
{
    part("img_silent").setVisible(!playing);
    part("ani_playing").setVisible(playing);
}
