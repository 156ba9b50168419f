// A present for whoever rates the game.
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "localserver/mail/mail.h"
#include "proto/MiracleEventPB.pb.h"

namespace
{
const PairList RatingReward{{GOLD, 200}};

// The saved flag is the one that storeVisit.cpp reads and sets too, so a player rewarded by either
// counts as rewarded in both.
bool hasRated(const Player &player)
{
    return player.state<saved::Rating>().isrewarded();
}

void tellRatingOffer(Player &player)
{
    tutorial::EventExistPB offer;
    write(*offer.mutable_reward(), RatingReward);
    // The reward is sent in both cases; the code alone tells whether it can still be had.
    player.answer(CMD_EVENT_MODULE, STC_REQUEST_COMMENT_STAR_DATA_BACK, offer,
                  hasRated(player) ? Err_Aready_Done : Err_None);
}

void rewardRating(Player &player)
{
    if (hasRated(player))
        return;
    // Set before the offer is told again, so that the last call reports it as done.
    player.state<saved::Rating>().set_isrewarded(true);
    player.give(RatingReward);
    tellRatingOffer(player);
}
}

void ratingRules(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_DATA, tellRatingOffer);
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_REWARD, rewardRating);
}
