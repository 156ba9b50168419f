/*
 * Fetches the notices in the saved language, keeps them newest first, and stores in the
 * preferences the newest id the player has seen, so that only a newer one pops up.
 */
#include "game/model/events/GameNotices.h"
#include "engine/files/Preferences.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/Language.h"
#include "proto/GMNoticePB.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{
constexpr const char *NewestSeen = "gameNoticePop";
}

GameNotices::GameNotices()
{
    on(CMD_EVENT_MODULE, STC_REQUEST_GMNOTICEDATA_BACK, &GameNotices::RequestGameNoticeRsp);
    on(CMD_EVENT_MODULE, STC_REQUEST_MARQUEEDATA_BACK, &GameNotices::MarqueeRsp);
}

void GameNotices::requestGameNotice()
{
    tutorial::GMNoticeDataPB request;
    request.set_language(int(savedLanguage()));
    fetch(CMD_EVENT_MODULE, CTS_REQUEST_GMNOTICEDATA, request);
}

void GameNotices::RequestGameNoticeRsp(const tutorial::GMNoticeDataListPB &reply)
{
    noticeList.clear();
    // A refused reply still empties the list, as none of its notices passes the check here.
    for (const auto &sent : reply.gmnoticedata())
        if (reply.err() == Err_None && sent.language() == int(savedLanguage()))
            noticeList.push_back({sent.title(), sent.content(), sent.tag(), sent.status(), sent.notice_id()});
    std::ranges::sort(noticeList, std::greater(), &GameNotice::notice_id);
    // With 7 saved and 9 at the front the notice pops up; with 9 saved it doesn't.
    popNotcieView = !noticeList.empty() && preferences().integer(NewestSeen) < noticeList.front().notice_id;
    gViewEvent().dispatch(event_GameNotice_Back);
}

void GameNotices::setPopNoticeSwitchOff()
{
    popNotcieView = false;
    if (noticeList.empty())
        return;
    // The list is sorted, so the front has the highest id and covers the older ones too.
    preferences().set(NewestSeen, std::int64_t(noticeList.front().notice_id));
    preferences().flush();
}
