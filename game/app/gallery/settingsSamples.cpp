/*
 * Offers the settings pages to the gallery, each as a name with the steps that open it. The
 * notices and the block list are heard before their page is pushed, while the sharing and email
 * pages are pushed first and then handed the web service's answer as JSON text. The feature gives
 * the player nothing in advance, so a page that needs data brings its own.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/settings.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/settings/SharedMgr.h"
#include "game/screens/login/TouchIDBindCell.h"
#include "game/screens/settings/BlackListController.h"
#include "game/screens/settings/BundingEmailController.h"
#include "game/screens/settings/FBSharedController.h"
#include "game/screens/settings/MoreHelpController.h"
#include "game/screens/settings/SettingAndExchangeGiftController.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/PushDataPB.pb.h"
#include "proto/globalcmd.h"
#include <nlohmann/json.hpp>
#include <string>

namespace
{
// The notices that the phone may show, every other switched off.
void hearNotices()
{
    tutorial::PushDataList notices;
    // Both ends belong to the range. Odd types are switched on, so the numbers in the enum decide
    // which notices these are.
    for (int type = int(PushBuildFinish); type <= int(PushPrivateChat); ++type) {
        auto &notice = *notices.add_pushdatalist();
        notice.set_pushtype(type);
        notice.set_state(type % 2);
    }
    hear(CMD_NOTITY_MODULE, STC_GET_PUSHDATA_BACK, notices);
}

void blockPlayers()
{
    tutorial::AllianceMessageBoardPB blocked;
    for (const int stranger : {1, 3, 5})
        blocked.add_blacklist(FirstSampleStranger + stranger);
    // Fetched before the message goes out, so that the manager is there to take it.
    commentMgr();
    hear(CMD_COMMENTS_MODULE, STC_REQUEST_COMMENTS_BLACKLIST_BACK, blocked);
}

// As the web service writes a present.
std::string written(std::int64_t thing, int count)
{
    // The thing comes first: thing 7 and count 3 make "7,3".
    return std::to_string(thing) + "," + std::to_string(count);
}

void showSharing()
{
    push(make<FBSharedController>());
    const auto tier = [](int friends, int status, const std::string &reward) {
        // Braces around pairs of name and value make a JSON object, while those around the single
        // reward make an array of one text.
        return nlohmann::json{
            {"num", friends}, {"name", std::to_string(friends)}, {"status", status}, {"reward", {reward}}};
    };
    // The page is already open when the answer arrives. Two friends are invited, which is enough
    // for the tier of 1, with status 1, but not for the tier of 5, with status 0.
    shareMgr().invitationsArrived(
        nlohmann::json{{"result", "success"},
                       {"code", "R0LAND"},
                       {"invitecount", 2},
                       {"InviteLevel", {written(GOLD, 100)}},
                       {"list", {tier(1, 1, written(GOLD, 200)), tier(5, 0, written(GemBox, 3))}}}
            .dump());
}

void showEmailBinding()
{
    push(make<BundingEmailController>());
    // The two presents are joined by the same comma that parts thing from count, so the reward is
    // one flat row of four numbers.
    shareMgr().emailStateArrived(nlohmann::json{{"status", SharedMgr::NotBound},
                                                {"reward", written(GOLD, 500) + "," + written(SpeedUp15M, 3)}}
                                     .dump());
}

// Only a phone with a reader has this row.
void showFingerprint()
{
    // The row stands alone on an empty page, without the settings page around it.
    auto page = make<SimpleControllerBase>();
    auto row = make<TouchIDBindCell>();
    row->setPosition(14, 300);
    page->addChild(row, 100);
    push(page);
}
}

Samples settingsSamples()
{
    // The null is the gift for the player, which becomeSamplePlayer then passes over.
    // block_list_empty differs from block_list only by leaving out blockPlayers.
    return {nullptr,
            {
                {"more", [] { push(make<MoreHelpController>()); }},
                {"settings", hearNotices, [] { push(make<SettingAndExchangeGiftController>()); }},
                {"settings_gift_code", [] { push(make<SettingAndExchangeGiftController>()); }, showTab<2>},
                {"settings_fingerprint", showFingerprint},
                {"block_list", blockPlayers, [] { push(make<BlackListController>()); }},
                {"block_list_empty", [] { push(make<BlackListController>()); }},
                {"share", showSharing},
                {"share_rewards", showSharing, showTab<2>},
                {"bind_email", showEmailBinding},
            }};
}
