#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/screens/chat/bubbles/ChatBubble.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include <functional>
#include <string>

// A row of the chat: who speaks, his bubble, and how long ago he spoke.
class DialogCell : public LayoutNode
{
public:
    const ChatMessage line;

    void setData() { bubble->setData(); }
    // The server has confirmed the line.
    virtual void setQuanquanRemove() {}

protected:
    DialogCell(const ChatMessage &, bool own, PlayAudioView &);

    // The row becomes as high as its bubble.
    void fit();

    const Ref<ChatBubble> bubble;

private:
    void setBaseMessage();
    void showOfficial(const char *key);
    void showPlayer();
    void closeUpSpeaker();
    void followTime();
    void playSkin();

    const bool own;
    Part<Node> panel_bk{this, "panel_bk"}, panel_speaker{this, "panel_speaker"};
    Part<Label> lab_name{this, "lab_name"}, labshowTime{this, "labshowTime"};
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Sprite> img_vip{this, "img_vip"}, img_pos{this, "img_pos"};
};

// The player's own. A wheel turns beside a line that the server hasn't confirmed yet.
class DialogOwnCell : public DialogCell
{
public:
    DialogOwnCell(const ChatMessage &, PlayAudioView &, bool cacheValue);
    void setQuanquanRemove() override;
};

// Anybody else's: his portrait opens his card, and his words can be translated.
class DialogOtherCell : public DialogCell
{
public:
    // A translation may be longer than what was said: `resized` hears of it.
    DialogOtherCell(const ChatMessage &, PlayAudioView &, std::function<void(const DialogCell &)> resized);

private:
    void Translate();
    void say(const std::string &);
    void infoCallBack();
    void onCleanup() override;

    const std::function<void(const DialogCell &)> resized;
    std::string said;
    bool translated = false;
    Subscription translation, profile;
};
