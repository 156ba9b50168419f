#pragma once
#include "game/core/TimerItem.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "proto/AllianceWelfarePB.fwd.h"
#include <memory>
#include <vector>

struct GiftBox {
    int index = 0;
    std::int64_t item = 0; // the first thing in it, which names it
    std::shared_ptr<const TimeInfo> timeInfo;
};

inline constexpr ViewEvent<> event_refresh_alliance_giftlist;

// The boxes that every member gets when one of them buys gold. Each can be opened for some time.
class AllianceGifts : public CmdHandler
{
public:
    // event_refresh_alliance_giftlist
    void ReqAllianceGiftList();
    const std::vector<GiftBox> &GetAllianceGiftList() const { return giftList; }
    // The answer ends the veil; the box goes with the next list.
    void ReqGetAllianceGift(int index);

protected:
    AllianceGifts();
    void forget();

private:
    void listArrived(const tutorial::AllianceGiftListPB &);

    std::vector<GiftBox> giftList;
    TimerItem firstToExpire;
};
