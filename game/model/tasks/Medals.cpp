/*
 * Keeps the player's medals and those of others who were looked up, and tells the views when
 * bonuses may have changed. The list from the server, a notice about one medal and the end of an
 * activation all lead to ownChanged, which sets the timer anew and sends the events. Wearing
 * another medal changes only the marks and leaves the timer alone. Requests change nothing here;
 * the replies do.
 */
#include "game/model/tasks/Medals.h"
#include "game/core/Manager.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/core/net/questions.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/rules/tasks/AchievementLT.h"
#include "proto/GameTask.pb.h"
#include "proto/globalcmd.h"
#include <ranges>

namespace
{
Medal medalOf(const tutorial::AchievementMedalPB &record)
{
    // The server sends the seconds left, which TimeInfo turns into a running time.
    return {record.achievementmedalid(), record.achievementmedallv(), record.islocked(), record.isselected(),
            TimeInfo(record.leftacsec())};
}

std::vector<Medal> medalsOf(const tutorial::AchievementMedalListPB &list)
{
    std::vector<Medal> medals;
    for (const tutorial::AchievementMedalPB &record : list.achievementlist())
        medals.push_back(medalOf(record));
    std::ranges::sort(medals, {}, &Medal::achievementMedalID);
    return medals;
}

// Taken by value: the filter works on a copy, and the stored medals stay whole.
std::vector<Medal> inUse(std::vector<Medal> medals)
{
    std::erase_if(medals, std::not_fn(&Medal::isInUse));
    return medals;
}

void sendAboutMedal(int medalID, int action)
{
    tutorial::AchievementMedalPB request;
    request.set_achievementmedalid(medalID);
    send(CMD_GAME_TASK, action, request);
}
}

Medals::Medals()
{
    // When an activation ends, its medal may drop out of use, and the timer has to move on to the
    // next one.
    activationEnds.addStopEventListener([this] { ownChanged(); });
    on<tutorial::AchievementMedalListPB>(CMD_GAME_TASK, STC_REQUEST_ACHIEVEMENT_MEDAL_LIST_BACK,
                                         [this](const auto &list) {
                                             if (takeOver(own, medalsOf(list)))
                                                 ownChanged();
                                         });
    onGranted(CMD_GAME_TASK, STC_LIGHT_ACHIEVEMENT_MEDAL_BACK, &Medals::getAchievementMedalBackRsp);
    onGranted<tutorial::AchievementMedalPB>(
        CMD_GAME_TASK, STC_ACTIVATE_ACHIEVEMENT_MEDAL_BACK, [](const auto &reply) {
            // Leaves the stored medals alone; the new time comes with an update notice or a new
            // list.
            gViewEvent().dispatch(event_AchievementMedal_success, MedalChoice{reply.achievementmedalid()});
        });
    on(CMD_GAME_TASK, STC_UPDATE_ACHIEVEMENT_MEDAL, &Medals::getUpdateAchievementMedalRsp);
}

void Medals::forget()
{
    own.clear();
    others.clear();
    // Otherwise the timer could still report the end of a medal that is no longer held.
    activationEnds.removeTime();
}

void Medals::reqAchievementMedalList()
{
    fetch(CMD_GAME_TASK, CTS_REQUEST_ACHIEVEMENT_MEDAL_LIST);
}

void Medals::reqAchievementMedal(int medalID)
{
    sendAboutMedal(medalID, CTS_LIGHT_ACHIEVEMENT_MEDAL);
}

void Medals::reqActivateAchievementMedal(int medalID)
{
    sendAboutMedal(medalID, CTS_ACTIVATE_ACHIEVEMENT_MEDAL);
}

void Medals::reqOtherAchievementMedal(std::int64_t playerID)
{
    tutorial::AchievementMedalPB request;
    // The id of the player travels in the err field of the request.
    request.set_err(playerID);
    fetch<tutorial::AchievementMedalListPB>(CMD_GAME_TASK, CTS_GET_OTHER_ACHIEVEMENT_MESSAGE, request,
                                            {.granted = [=, this](const auto &list) {
                                                others[playerID] = medalsOf(list);
                                                gViewEvent().dispatch(event_other_medal_back);
                                            }});
}

std::vector<Medal> Medals::getMyMedal() const
{
    return inUse(own);
}

std::vector<Medal> Medals::getOtherMedal(std::int64_t playerID) const
{
    return inUse(GetOtherWallMedal(playerID));
}

PairList Medals::GetMedalBuffList() const
{
    PairList bonuses;
    for (const Medal &medal : own) {
        if (!medal.isInUse())
            continue;
        // A medal that the table doesn't know at this level adds no bonus.
        if (const auto *row = AchievementLT::GetMedal(medal.achievementMedalID, medal.achievementMedalLv))
            bonuses.push_back(row->bonus(medal.isSelected));
    }
    return bonuses;
}

void Medals::ownChanged()
{
    const auto times = own | std::views::transform(&Medal::timer);
    // One timer serves all medals, so it is set again whenever one of their times may have
    // changed.
    activationEnds.startFirst({times.begin(), times.end()});
    gViewEvent().dispatch(event_medal_activate_back);
    gViewEvent().dispatch(event_call_buff_back);
}

void Medals::getAchievementMedalBackRsp(const tutorial::AchievementMedalPB &reply)
{
    const int worn = reply.achievementmedalid();
    // At most one medal is worn: marking the new one clears the others in the same pass. With 0
    // none matches, so the old one comes off, and the toast below is left out.
    for (Medal &medal : own)
        medal.isSelected = medal.achievementMedalID == worn;
    gViewEvent().dispatch(event_call_buff_back);
    if (worn)
        screens().showToast(i18n("wall_medal"),
                            i18n("wall_medal_wear_successful", {{"name", DescriptionLT::GetName(worn)}}));
    gViewEvent().dispatch(event_AchievementMedal_success, MedalChoice{worn});
}

void Medals::getUpdateAchievementMedalRsp(const tutorial::AchievementMedalPB &notice)
{
    if (notice.err() != Err_None)
        return;
    // The whole record is replaced, its time included, which is why ownChanged must follow. A
    // medal that isn't in the list isn't added, yet the events still go out.
    for (Medal &medal : own)
        if (medal.achievementMedalID == notice.achievementmedalid())
            medal = medalOf(notice);
    dispatchModuleEvent({.MedalID = notice.achievementmedalid()});
    ownChanged();
}
