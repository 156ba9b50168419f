#include "game/core/constants/ErrDefine.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "localserver/Handlers.h"
#include "localserver/events/calendar.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "localserver/mail/mail.h"
#include "proto/GMNoticePB.pb.h"
#include "proto/MiracleEventPB.pb.h"

namespace
{
const PairList RatingReward{{GOLD, 200}};

struct NoticeRow {
    int ID = 0, Language = 0, FromDay = 0;
    std::string Title, Content;

    void read(TableReader &cell)
    {
        cell("ID", ID)("Language", Language)("FromDay", FromDay)("Title", Title)("Content", Content);
    }
};
struct Notices {
    std::vector<NoticeRow> all = readTable<NoticeRow>("L_GameNotice");
};
const Lookup<Notices> notices;

void tellNotices(Player &player, const tutorial::GMNoticeDataPB &request)
{
    tutorial::GMNoticeDataListPB list;
    for (const NoticeRow &row : notices->all) {
        if (row.Language != request.language() || row.FromDay > kingdomDay(player.world))
            continue;
        auto &notice = *list.add_gmnoticedata();
        notice.set_notice_id(row.ID);
        notice.set_language(row.Language);
        notice.set_title(row.Title);
        notice.set_content(row.Content);
        notice.set_status(1); // it leads nowhere
    }
    player.send(CMD_EVENT_MODULE, STC_REQUEST_GMNOTICEDATA_BACK, list);
}

bool hasRated(const Player &player)
{
    return player.state<saved::Rating>().isrewarded();
}

void tellRatingOffer(Player &player)
{
    tutorial::EventExistPB offer;
    write(*offer.mutable_reward(), RatingReward);
    player.answer(CMD_EVENT_MODULE, STC_REQUEST_COMMENT_STAR_DATA_BACK, offer,
                  hasRated(player) ? Err_Aready_Done : Err_None);
}

void rewardRating(Player &player)
{
    if (hasRated(player))
        return;
    player.state<saved::Rating>().set_isrewarded(true);
    player.give(RatingReward);
    tellRatingOffer(player);
}
}

void tellTime(Player &player)
{
    tutorial::TimeInfoPB time;
    time.set_begintime(serverTimeText(player.world.now()));
    player.send(CMD_EVENT_MODULE, STC_REQUEST_SERVICETIME_BACK, time);
}

void gameNoticeRules(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_GMNOTICEDATA, tellNotices);
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_SERVICETIME, tellTime);
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_DATA, tellRatingOffer);
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_REWARD, rewardRating);
}
