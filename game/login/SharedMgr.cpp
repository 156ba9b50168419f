/*
 * Asks the web service about the reward for a bound e-mail address, and claims it. Both requests
 * share one enciphered address format and name the current server and player, so these must be
 * known beforehand. The first answer fills the status and reward list and is announced by an
 * event; the claim's answer only becomes a popup and leaves the stored status as it was.
 */
#include "game/login/SharedMgr.h"
#include "engine/files/Json.h"
#include "engine/net/Http.h"
#include "engine/phone/Cipher.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/launcher/Launcher.h"
#include "game/login/ServerMgr.h"
#include "game/player/PlayerMgr.h"
#include "game/text/I18n.h"
#include "game/text/Language.h"
#include <nlohmann/json.hpp>

namespace
{

std::string emailAddress(const std::string &action, const std::string &more = "")
{
    // For server 12 and player 345, "get" yields 1_get_12_345, and "receive" with "_en" yields
    // 1_receive_12_345_en.
    const std::string request = "1_" + action + "_" + std::to_string(serverMgr().GetCurrentServerID()) + "_" +
                                std::to_string(playerMgr().GetPlayerid()) + more;
    return gNetAddress::REQUEST_BUNDING_EMAIL(Launcher.DefaultDomain, encipher(request));
}

// "id,count,id,count": an id without its count is left out.
PairList readRewards(std::string_view text)
{
    PairList rewards;
    while (!text.empty()) {
        IdValue reward;
        // The count is cut off even when the id is bad, so the pairs stay in step: "x,5,7,2"
        // leaves only 7 with 2.
        const bool known = readCell(cutAt(text, ','), reward.id);
        if (readCell(cutAt(text, ','), reward.value) && known)
            rewards.push_back(reward);
    }
    return rewards;
}

void tellOfClaim(std::int64_t status)
{
    struct {
        int status;
        const char *title, *text;
    } constexpr answers[] = {
        {0, "tip_condition_insufficient", "tip_get_invite_reward_condition"},
        {2, "tip_get_success", "tip_send_invite_code_success"},
        {3, "tip_repeat_get", "tip_repeat_get_invite_reward"},
        {1, "tip_unknow_error", "tip_unknow_error_use_code"},
        {99, "tip_unknow_error", "tip_unknow_error_use_code"},
    };
    // A status that isn't in the table shows nothing, and that includes the -1 which stands for a
    // reply without one.
    for (const auto &answer : answers)
        if (answer.status == status)
            ErrHandle::PopupTip({.title = i18n(answer.title), .content = i18n(answer.text)});
}

}

SharedMgr &shareMgr()
{
    return sharedMgr<SharedMgr>();
}

void SharedMgr::Refresh()
{
    // Ended before the fields are cleared, so that a late answer can't fill them with the former
    // login's data.
    state.end();
    claim.end();
    bundingEmailStatus = NotBound;
    bundingEmailRewardList.clear();
    answered = false;
}

void SharedMgr::requestBundingEmailRewardList()
{
    state = httpPost(emailAddress("get"), {}, [this](const HttpResponse &response) {
        // A failed or unreadable answer changes nothing and sends no event.
        const auto reply = parseJson(response.body);
        if (!response.ok() || !reply || !reply->is_object())
            return;
        bundingEmailStatus = int(jsonInteger(*reply, "status"));
        bundingEmailRewardList = readRewards(jsonText(*reply, "reward"));
        answered = true;
        gViewEvent().dispatch(event_request_bunding_email_data_success);
    });
}

void SharedMgr::getBundingEmailReward()
{
    const std::string language = webLanguage(savedLanguage());
    claim = httpPost(emailAddress("receive", "_" + (language.empty() ? "en" : language)), {},
                     [](const HttpResponse &response) {
                         const auto reply = parseJson(response.body);
                         if (!response.ok() || !reply || !reply->is_object())
                             return;
                         screens().stopWaiting();
                         tellOfClaim(jsonInteger(*reply, "status", -1));
                     });
}
