// Thanks for a look at the game's page in the store. Stores allow no reward for a rating.
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "localserver/mail/mail.h"
#include "proto/MiracleEventPB.pb.h"

namespace
{
const PairList VisitReward{{GOLD, 200}};

// Reads the same saved flag as hasRated in rating.cpp, so thanks given there rule out a second
// gift here.
bool isThanked(const Player &player)
{
    return player.state<saved::Rating>().isrewarded();
}

void tellOffer(Player &player)
{
    tutorial::EventExistPB offer;
    write(*offer.mutable_reward(), VisitReward);
    // The gift is described even to someone already thanked; the code tells him that it is gone.
    player.answer(CMD_EVENT_MODULE, STC_REQUEST_COMMENT_STAR_DATA_BACK, offer,
                  isThanked(player) ? Err_Aready_Done : Err_None);
}

void rewardVisit(Player &player)
{
    // A repeated request ends here, with neither gift nor answer.
    if (isThanked(player))
        return;
    player.state<saved::Rating>().set_isrewarded(true);
    player.give(VisitReward);
    // Told again after the flag is set, so this answer carries Err_Aready_Done.
    tellOffer(player);
}
}

void storeVisitRules(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_DATA, tellOffer);
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_REWARD, rewardVisit);
}
