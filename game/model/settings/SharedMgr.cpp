/*
 * Talks to the web service about invitations and the e-mail binding, keeps what it answers and
 * announces it by events. Requests carry their action, server and player in one enciphered string,
 * made by emailAddress or inviteWords; replies are JSON whose form is checked before a field is
 * touched. The two list requests run without a wait, while sending a code or claiming a reward
 * holds a Wish until the answer and shows a popup for its status. Refresh drops both the data and
 * the requests under way.
 */
#include "game/model/settings/SharedMgr.h"
#include "engine/base/find.h"
#include "engine/files/Digest.h"
#include "engine/files/Json.h"
#include "engine/net/Http.h"
#include "engine/phone/Cipher.h"
#include "game/core/ErrHandle.h"
#include "game/core/Launcher.h"
#include "game/core/Wish.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/city/CityMgr.h"
#include "game/model/login/GameTop.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/PlayerMgr.h"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <span>

namespace
{
std::string emailAddress(const std::string &action, const std::string &more = "")
{
    // For server 5 and player 1001 the action "get" gives 1_get_5_1001 before it is enciphered;
    // more is appended as it stands, so it brings its own underscore.
    const std::string request = "1_" + action + "_" + std::to_string(serverMgr().GetCurrentServerID()) + "_" +
                                std::to_string(playerMgr().GetPlayerid()) + more;
    return gNetAddress::REQUEST_BUNDING_EMAIL(Launcher.DefaultDomain, encipher(request));
}

std::string inviteWords(const std::string &action, const std::string &more = "")
{
    // Server 0 leaves its place blank but keeps both underscores, as in get__1001, so the player's
    // id stays the third field.
    const int server = serverMgr().GetCurrentServerID();
    return encipher(action + "_" + (server ? std::to_string(server) : "") + "_" +
                    std::to_string(playerMgr().GetPlayerid()) + more);
}

std::string inviteAddress(const std::string &words)
{
    return gNetAddress::REQUEST_SHARE_REWARD(Launcher.DefaultDomain, words);
}

// "id,count,id,count": an id without its count is left out.
PairList readRewards(std::string_view text)
{
    PairList rewards;
    while (!text.empty()) {
        IdValue reward;
        // Both cells are cut in each round, even after an unreadable id, so the pairs stay in
        // step: "10,5,x,7,20,1" gives 10 with 5 and 20 with 1.
        const bool known = readCell(cutAt(text, ','), reward.id);
        if (readCell(cutAt(text, ','), reward.value) && known)
            rewards.push_back(reward);
    }
    return rewards;
}

struct WebAnswer {
    std::int64_t status;
    const char *title, *text;
};

void tell(std::int64_t status, std::span<const WebAnswer> answers)
{
    if (const WebAnswer *answer = findBy(answers, status, &WebAnswer::status))
        ErrHandle::PopupTip({.title = i18n(answer->title), .content = i18n(answer->text)});
}

void tellOfClaim(std::int64_t status)
{
    constexpr WebAnswer answers[] = {
        {0, "tip_condition_insufficient", "tip_get_invite_reward_condition"},
        {2, "tip_get_success", "tip_send_invite_code_success"},
        {3, "tip_repeat_get", "tip_repeat_get_invite_reward"},
        {1, "tip_unknow_error", "tip_unknow_error_use_code"},
        {99, "tip_unknow_error", "tip_unknow_error_use_code"},
    };
    tell(status, answers);
}

// The same numbers mean other things than in tellOfClaim: 3 is a reward already taken there, but
// an unmet condition here, so the tables can't be merged.
void tellOfCode(std::int64_t status)
{
    constexpr WebAnswer answers[] = {
        {0, "tip_invite_code_error", "tip_fill_out_code_error"},
        {1, "tip_invite_code_error", "tip_code_has_been_used"},
        {2, "tip_get_success", "tip_send_invite_code_success"},
        {3, "tip_condition_insufficient", "tip_use_code_condition"},
        {99, "tip_unknow_error", "tip_unknow_error_use_code"},
    };
    tell(status, answers);
}

// Each string of the array may hold several pairs, and they all go into one flat list: "1,2,3,4"
// and "5,6" give three rewards. What is no array gives an empty list.
PairList readRewardList(const nlohmann::json &list)
{
    PairList rewards;
    if (list.is_array())
        for (const auto &entry : list)
            if (entry.is_string())
                for (const IdValue &reward : readRewards(entry.get<std::string>()))
                    rewards.push_back(reward);
    return rewards;
}

// Whoever waits for an answer of the web waits on as for one of the game server.
std::shared_ptr<Wish> waitingWish()
{
    Wish::now()->add();
    return Wish::now();
}

HttpAnswer answerWith(void (*tell)(std::int64_t))
{
    // The wait begins when answerWith is called, before the request goes out, and the lambda keeps
    // the Wish alive until the answer. It is ended first, so that a failed or unreadable reply
    // can't leave the player waiting.
    return [tell, wish = waitingWish()](const HttpResponse &response) {
        wish->end(response.ok());
        const auto reply = parseJson(response.body);
        // A reply without a status becomes -1, which neither table knows, so no popup appears.
        if (response.ok() && reply && reply->is_object())
            tell(jsonInteger(*reply, "status", -1));
    };
}
}

void SharedMgr::requestRewardList()
{
    invitations = httpPost(inviteAddress(inviteWords("get")), {}, [this](const HttpResponse &response) {
        if (response.ok())
            invitationsArrived(response.body);
    });
}

void SharedMgr::invitationsArrived(const std::string &json)
{
    const auto reply = parseJson(json);
    // Any reply but a success leaves the earlier code and lists as they were.
    if (!reply || !reply->is_object() || jsonText(*reply, "result") != "success")
        return;
    inviteCode = jsonText(*reply, "code");
    inviteCount = jsonInteger(*reply, "invitecount");
    codeRewardList = readRewardList(reply->value("InviteLevel", nlohmann::json()));
    // Tiers are replaced only when the reply brings a list; codeRewardList is replaced either way.
    if (reply->contains("list")) {
        inviteRewardList.clear();
        for (const auto &tier : (*reply)["list"])
            if (tier.is_object())
                inviteRewardList.push_back(
                    {jsonInteger(tier, "num"), jsonText(tier, "name"), int(jsonInteger(tier, "status")),
                     readRewardList(
                         tier.value(tier.contains("reword") ? "reword" : "reward", nlohmann::json()))});
        std::ranges::stable_sort(inviteRewardList, {}, &InviteTier::num);
    }
    gViewEvent().dispatch(event_request_shared_data_success);
}

void SharedMgr::sendCode(const std::string &friends)
{
    if (friends.empty())
        return;
    const std::string words = inviteWords("send", "_" + std::to_string(cityMgr().castleLevel()) + "_" +
                                                      friends + "_" + webLanguage(savedLanguage()));
    // The proof covers the enciphered words followed by the validatekey, so it must be made from
    // the very string that goes into the address.
    code =
        httpPost(inviteAddress(words), {{"proof", sha256(words + std::to_string(gametop().validatekey()))}},
                 answerWith(tellOfCode));
}

void SharedMgr::getInviteReward(const std::string &tier)
{
    const std::string language = webLanguage(savedLanguage());
    if (!tier.empty())
        code = httpPost(
            inviteAddress(inviteWords("receive", "_" + tier + "_" + (language.empty() ? "en" : language))),
            {}, answerWith(tellOfClaim));
}

void SharedMgr::Refresh()
{
    // The answers to state, claim and invitations write into the fields below, so these requests
    // are ended along with the data; otherwise a late answer could bring back something of the
    // last player.
    state.end();
    claim.end();
    invitations.end();
    code.end();
    inviteCode.clear();
    inviteCount = 0;
    codeRewardList.clear();
    inviteRewardList.clear();
    bundingEmailStatus = NotBound;
    bundingEmailRewardList.clear();
    answered = false;
}

void SharedMgr::requestBundingEmailRewardList()
{
    state = httpPost(emailAddress("get"), {}, [this](const HttpResponse &response) {
        if (response.ok())
            emailStateArrived(response.body);
    });
}

void SharedMgr::emailStateArrived(const std::string &json)
{
    const auto reply = parseJson(json);
    if (!reply || !reply->is_object())
        return;
    bundingEmailStatus = int(jsonInteger(*reply, "status"));
    bundingEmailRewardList = readRewards(jsonText(*reply, "reward"));
    answered = true;
    gViewEvent().dispatch(event_request_bunding_email_data_success);
}

void SharedMgr::getBundingEmailReward()
{
    const std::string language = webLanguage(savedLanguage());
    claim = httpPost(emailAddress("receive", "_" + (language.empty() ? "en" : language)), {},
                     [this, wish = waitingWish()](const HttpResponse &response) {
                         constexpr int Sent = 2, Taken = 3, Failed = 99;
                         wish->end(response.ok());
                         // Unlike answerWith, this reports a failed request or an unreadable reply
                         // too: each becomes Failed and gets its popup.
                         const auto reply = parseJson(response.body);
                         const auto status = response.ok() && reply && reply->is_object()
                                                 ? jsonInteger(*reply, "status", Failed)
                                                 : Failed;
                         tellOfClaim(status);
                         // Taken counts like Sent, because in both cases nothing is left to fetch;
                         // any other status leaves bundingEmailStatus as it was.
                         if (status != Sent && status != Taken)
                             return;
                         bundingEmailStatus = Claimed;
                         gViewEvent().dispatch(event_request_bunding_email_data_success);
                     });
}
