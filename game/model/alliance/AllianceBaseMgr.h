#pragma once
#include "game/core/IDEvent.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/alliance/AllianceBaseCmd.h"
#include "game/model/alliance/AllianceInfo.h"
#include "proto/AllianceBasePB.fwd.h"
#include "proto/AllianceNotifyPB.fwd.h"
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

// There is news of this alliance.
struct AllianceChange {
    OperateType type = OperateType::CHANGE;
    std::int64_t aid = 0;
};
inline constexpr ViewEvent<AllianceChange> event_updateAllianceInfo_Back, event_add_blacklist_success;
// Whether an alliance is called so.
struct AllianceSearch {
    bool isOK = false;
    std::int64_t aid = 0;
};
inline constexpr ViewEvent<AllianceSearch> event_get_alliance_by_name, event_get_alliance_by_sign;

// What became of an order on the phone. Only the first means that it was sent; else he has read why not.
enum class AllianceResult {
    PlayerOperationNeedServerResponse,
    PlayerAlreadyInAlliance,
    PlayerOperationLimited,
    PresidentCannotQuit,
};

// The player has an alliance, and has it no longer: he left it, dissolved it, was sent away, or it was
// dissolved.
inline constexpr ViewEvent<> event_enter_alliance;
inline constexpr ViewEvent<> event_alliance_quit_success, event_dismiss_alliance, event_beremove_alliance,
    event_bedismiss_alliance;
// There is another list of members, of players who want to join, or of alliances that invite the player.
inline constexpr ViewEvent<> event_refresh_alliancemember_list, event_refresh_applylist,
    event_refresh_invitelist;
inline constexpr ViewEvent<AllianceInfo> event_AllianceCommandData_back;

// Which alliance each known player belongs to, what each known alliance is, and all that changes a
// membership. A Get that finds nothing has asked the server, and an event tells when the answer is there.
// Records are good until the next news. Where a player or an alliance may be left out, it is the player's
// own.
class AllianceBaseMgr : public Manager,
                        public CmdHandler,
                        public ModuleEvent<AllianceChange>,
                        public IDEvent<>
{
public:
    using Operation = AllianceRights::Operation;

    AllianceBaseMgr();
    void Refresh() override;
    void Init();

    // --- What is known; these never ask.
    // 0 without an alliance, and for a player of whom nothing is known.
    std::int64_t GetAllianceID(std::int64_t pid = 0) const;
    std::int64_t orOwn(std::int64_t aid) const { return aid ? aid : GetAllianceID(); }
    int GetPost(std::int64_t pid = 0) const;
    // Whether the own post allows it; against this player, if there is one.
    bool CheckPositionAuthority(Operation, std::int64_t oplayerid = 0) const;
    const AllianceInfo *GetAllianceInfoByAIDNoSend(std::int64_t aid) const;
    const MemberInfo *GetPlayerInfoNoSend(std::int64_t pid = 0) const;
    bool hasAppliedTo(std::int64_t aid) const;

    // --- What is known or else asked for.
    // Of a player; nothing, and no question, for one who is known to have no alliance.
    const AllianceInfo *GetAllianceInfo(std::int64_t pid = 0);
    const AllianceInfo *GetAllianceInfoByAID(std::int64_t aid = 0);
    const MemberInfo *GetPlayerInfo(std::int64_t pid = 0);
    // The alliances to which the player has applied, and those that invite the player.
    const AllianceList *GetPlayerApplyList();
    const AllianceList *GetPlayerInviteList();
    // Both together.
    int GetPendingNum();
    // Who leads the own alliance; 0 for nobody.
    std::int64_t GetSelfAlliancePersinderID();

    // --- Questions that are always asked.
    void ReqAllianceAllInfo();
    void ReqAllianceInfoByAID(std::int64_t aid = 0);
    void ReqAllianceInfoByAName(const std::string &name);
    void ReqAllianceInfoByASign(const std::string &sign);
    void ReqPlayerInfo(std::int64_t pid = 0);
    void ReqAllianceMemberList();
    void ReqPlayerApplyList();
    void ReqPlayerInviteList();
    // The own alliance's applicants, invited and blocked players.
    void requestalliancextinfo();
    void RsqAllianceBlockList(std::int64_t aid = 0);
    // Which alliance would suit the player: event_AllianceCommandData_back brings it.
    void GetCommanderAllianceInfo();

    // --- What the client learns in other ways. Nothing changes while the record isn't there.
    void UpdateLocalLoyalty(std::int64_t loyalPoint);
    void UpdateLocalAllianceInfo(const std::function<void(AllianceInfo &)> &change);

    // --- Orders.
    AllianceResult CreateAlliance(const std::string &name, const std::string &sign, int topUrl, int bottomUrl,
                                  int language);
    AllianceResult Dismiss();
    AllianceResult EditNameAndSign(const std::string &name, const std::string &sign);
    AllianceResult EditIntroduction(const std::string &introduction);
    AllianceResult setAllianceLanguage(int language);
    AllianceResult SetAutoJoin(bool isAutoJoin);
    AllianceResult Demise(std::int64_t pid);
    AllianceResult AppointVice(std::int64_t pid);
    AllianceResult AppointElite(std::int64_t pid);
    AllianceResult AppointMember(std::int64_t pid);
    AllianceResult RemoveMember(std::int64_t pid);
    AllianceResult Quit();
    AllianceResult InvitePlayer(std::int64_t pid);
    // For those who have looked at the post themselves.
    AllianceResult InviteSomeOne(std::int64_t pid);
    AllianceResult CancelInvitePlayer(std::int64_t pid);
    AllianceResult AgreeInvite(std::int64_t aid);
    AllianceResult RejectInvite(std::int64_t aid);
    // On the adviser's word, the next notice of an alliance leads the player there.
    AllianceResult ApplyAlliance(std::int64_t aid, bool fromTodo = false);
    AllianceResult CancelApplyAlliance(std::int64_t aid);
    AllianceResult AgreeApply(std::int64_t pid);
    AllianceResult RejectApply(std::int64_t pid);
    AllianceResult AddToBlackList(std::int64_t pid);
    AllianceResult RemoveFromBlackList(std::int64_t pid);

    // Hears the notice that follows an application made on the adviser's word.
    Listeners<AllianceNotifyEnum> adviceFollowed;

private:
    using Reply = tutorial::AllianceBasePB;
    using Heard = std::function<void(const Reply &)>;
    // For the player, unless the request says otherwise. Without `refused`, a refusal is silent.
    void ask(int action, AllianceRequest, Heard granted, Heard refused = nullptr);
    AllianceResult order(int action, AllianceRequest, Heard granted, Heard refused = showRefusal);
    AllianceResult orderIf(bool allowed, int action, AllianceRequest, Heard granted,
                           Heard refused = showRefusal);
    AllianceResult orderAgainst(std::int64_t member, Operation, int action);
    AllianceResult orderToEnter(int action, AllianceRequest, Heard granted, Heard refused);
    static void showRefusal(const Reply &);
    static void showCooldown(const Reply &);

    static std::int64_t own(std::int64_t pid = 0);
    AllianceInfo *find(std::int64_t aid);
    void findMissedEnd(std::int64_t aid);
    void tellChange(std::int64_t aid) const { dispatchModuleEvent({.aid = aid}); }
    void askAllianceOf(std::int64_t pid);
    void ReqApplicants();
    void ReqInvitedList();
    void ReqBlockList(AllianceRequest of = {});
    void refreshMembers();
    static void askWhatGoesOn();

    bool store(const tutorial::AllianceInfoPB &); // whether it says anything new
    void storeFor(std::int64_t pid, const tutorial::AllianceInfoPB &);
    void storeOwnApplications(const Reply &);
    void storeOwnInvitations(const Reply &);
    void forgetPlayer(std::int64_t pid);
    void forgetOwnAlliance();

    void allianceArrived(const Reply &);
    void playerInfoArrived(const Reply &);
    void membersArrived(const Reply &);
    void applied(const Reply &);
    void forgetApplicant(std::int64_t pid);

    void AllianceNotify(const tutorial::NotifyPB &);
    void somebodyLeft(std::int64_t pid);
    void wasDismissed();
    void GetCommanderAllianceInfoRsp(const tutorial::AllianceRecommendPB &);

    std::map<std::int64_t, AllianceInfo> aidtoalliance;
    std::map<std::int64_t, std::int64_t> pidtoaid;
    std::map<std::int64_t, std::shared_ptr<MemberInfo>> pidtopinfo; // shared with the member lists
    std::optional<AllianceList> applylist, invitelist;
    bool iscomeFromTodo = false;
};

inline constexpr auto &allianceBaseMgr = sharedMgr<AllianceBaseMgr>;
