#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "proto/GMNoticePB.fwd.h"
#include <string>
#include <vector>

// A word of the operators to all players.
struct GameNotice {
    std::string title, content;
    int tag = 0;    // of the screen that it speaks of
    int status = 0; // 0 while that is open
    int notice_id = 0;
};

inline constexpr ViewEvent<> event_GameNotice_Back;

// What the operators have to say in the player's language. event_GameNotice_Back tells when it is there.
class GameNotices : public CmdHandler
{
public:
    GameNotices();

    // The newest first.
    const std::vector<GameNotice> &getGameNotice() const { return noticeList; }
    // The player hasn't seen the newest.
    bool isNeedPopNotice() const { return popNotcieView; }
    // Now he has.
    void setPopNoticeSwitchOff();

protected:
    void requestGameNotice();

private:
    void RequestGameNoticeRsp(const tutorial::GMNoticeDataListPB &);
    void MarqueeRsp() {} // the marquee has its lines from the chat

    std::vector<GameNotice> noticeList;
    bool popNotcieView = false;
};
