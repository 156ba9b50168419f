#include "game/core/net/answers.h"
#include "proto/globalcmd.h"
#include <algorithm>
#include <iterator>

namespace
{
constexpr int Nobody = 0;

// A request is answered by the action after its own, but for these.
constexpr struct {
    int module, action, answer;
} others[] = {
    {CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_ACCEPT_HELP, STC_GET_ALLIANCE_HELP_LIST_BACK},
    {CMD_BUFF_MODULE, CTS_DEL_FREEWAR, STC_REQUEST_BUFF_PROPERTY_LIST_BACK},
    {CMD_CITY_MODULE, CTS_EMBASSY_CALLBACK_ARMY, STC_EMBASSY_CALLBACK_ARMY_BACK},
    {CMD_CITY_MODULE, CTS_EMBASSY_REQUEST_CALLBACK_ARMY, Nobody},
    {CMD_EVENT_MODULE, CTS_REQUEST_COMMENT_STAR_REWARD, Nobody}, // the second time
    {CMD_GAME_ALLIANCE, CTS_ALLIANCE_GET_RECOMMEND, Nobody},     // asked twice, answered once
    {CMD_GAME_CHAT, CTS_USER_CHAT, Nobody}, // all hear the line, and the phone knows its own by its words
    {CMD_GAME_GUILD, CTS_COURSE_CLIAM_REWARD, STC_COURSE_UPDATE_STEP_BACK},
    {CMD_GAME_GUILD, CTS_COURSE_FINISH_STEP, STC_COURSE_UPDATE_STEP_BACK},
    {CMD_GAME_GUILD, CTS_GUILD_FINISH_STEP, Nobody},
    {CMD_GAME_INIT, CTS_CHECK_PUSHGIFT, Nobody},
    {CMD_GAME_INIT, CTS_SAVE_GAMETYPE, Nobody},
    {CMD_NOTITY_MODULE, CTS_SAVE_TOKEN, Nobody},
    {CMD_WORLD_MAP_MODULE, CTS_INVESTIGATE_THRONE_ARMY_INFO, STC_GET_THRONE_ARMY_INFO_BACK},
};
}

int answerTo(int module, int action)
{
    const auto other = std::ranges::find_if(
        others, [&](const auto &row) { return row.module == module && row.action == action; });
    return other == std::end(others) ? action + 1 : other->answer;
}

bool isLogin(int module)
{
    return module == CMD_GAME_LOGIN || module == CMD_QEL_GAME_PLAYER_CHECK;
}
