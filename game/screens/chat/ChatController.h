#pragma once
#include "engine/widget/ListView.h"
#include "game/core/ViewEvent.h"
#include "game/model/chat/ChatMgr.h"
#include "game/screens/chat/InputFieldLayer.h"
#include "game/screens/chat/PlayAudioView.h"
#include "game/screens/chat/bubbles/DialogCell.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"

inline constexpr ViewEvent<> event_chat_switch_change;

// Where the player reads and writes in the kingdom's channel and in his alliance's. It begins with the newest
// lines; a pull past the top brings older ones.
class ChatController : public SimpleControllerBase
{
public:
    // The rows that stay while the player follows the newest lines.
    static constexpr std::size_t MostRows = 40;

    explicit ChatController(ChatType = COUNTRY_CHAT);

private:
    void viewDidLoad() override;
    void viewDidAppear() override;
    void onCleanup() override;
    void listen();

    void chooseChannel(ChatType);
    void showChannel();
    void lostAlliance();

    void changed(const ChatChange &);
    void append(const ChatMessage &, bool cacheValue);
    void insert(const ChatMessage &);
    void confirm(const ChatMessage &);
    Ref<DialogCell> rowFor(const ChatMessage &, bool cacheValue = false);
    void makeRoomFor(const DialogCell &);
    DialogCell *rowOfPacket(const ChatMessage &) const;
    DialogCell &row(std::size_t index) const;
    void dropBlocked();
    void dropOldRows(bool follows);
    void askForOlder();
    void jumpToNewest();

    ChatType channel;
    std::int64_t oldest = 0; // the number of the first line that was taken, with a row or without
    const Ref<PlayAudioView> voices = make<PlayAudioView>();
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<ListView> list{this, "list"};
    Part<InputFieldLayer> input{this, "input"};
    Part<Button> btn_news{this, "btn_news"}, btn_radio{this, "btn_radio"},
        btn_redPacket{this, "btn_redPacket"};
};
