/*
 * Holds the boosts that run, as the server last listed them, and adds up what a bonus comes to.
 * Each new list replaces the old one, sets the timers for the throne title and the peace shield,
 * and only then tells listeners which bonuses ended or changed. Sums are worked out anew at each
 * question, from these boosts and from the shares that other features registered with addShare.
 */
#include "game/model/boosts/BuffMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "proto/BuffPB.pb.h"
#include "proto/SingleDataPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
constexpr int ThroneTitle = PropertyAdditionID::ThroneWarTitleBuff;
constexpr std::int64_t ShieldWarning = 5 * ONE_MINUTE_SEC; // before its end, as while the game sleeps
}

bool Buff::gives(int bonus) const
{
    // Only the id counts, so a bonus whose share is 0 is found as well.
    return std::any_of(bonuses.begin(), bonuses.end(), [&](auto &entry) { return entry.first == bonus; });
}

double BonusParts::total() const
{
    return research + heroes + buildings + boosts + allianceBoosts + vip + execution + medals + hallOfFame +
           events + allianceTechnology;
}

BuffMgr::BuffMgr()
{
    ErrHandle::shieldRest = []() -> std::optional<std::int64_t> {
        // While it runs, no new peace shield can be raised.
        const Buff *rest = buffMgr().GetBuff(PropertyAdditionID::HiddenArmy);
        return rest ? std::optional(rest->timeInfo->remaining()) : std::nullopt;
    };
    on(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, &BuffMgr::ReqBuffListRsp);
    // The bonus is stored before the flag is tested. If nobody can show it yet, it waits until
    // setDataWithRevengeBuffList is called.
    on<tutorial::SingleDataPB>(CMD_BUFF_MODULE, STC_ADD_SHOPBUFF, [this](const auto &notice) {
        revenge = int(notice.key());
        if (isShowBuffWithRevenge)
            setDataWithRevengeBuffList();
    });
    titleEnds.addStopEventListener([] { gViewEvent().dispatch(event_title_ended); });
    shieldNearlyEnds.addStopEventListener([this] {
        // The timer looks once a second. When it is later, the phone has slept, and has said so itself.
        const Buff *shield = GetBuff(PropertyAdditionID::WarFreeBuff);
        // The timer is set to fire when ShieldWarning, 300 seconds, is left. With 299 left the
        // toast still shows; with 298 the moment was missed and it does not.
        if (shield && shield->timeInfo->remaining() >= ShieldWarning - 1)
            screens().showToast(i18n("notice"),
                                i18n("push_send_content_19", {{"buff", i18n("buff_name_455")}}));
    });
}

void BuffMgr::Refresh()
{
    // The shares stay, because features hand them over only once. Both timers must stop along with
    // the list, or they would fire for boosts that are gone.
    buffs.clear();
    titleEnds.removeTime();
    shieldNearlyEnds.removeTime();
    revenge = 0;
    isShowBuffWithRevenge = false;
    forgetExteriors();
}

double BuffMgr::GetAdditionPercentage(int bonus, const std::vector<ObjectId> &heroes) const
{
    return getDetailBuffList(bonus, heroes).total();
}

BonusParts BuffMgr::getDetailBuffList(int bonus, const std::vector<ObjectId> &heroes) const
{
    BonusParts parts;
    // Several shares may feed the same part, hence the addition. A share that registers another
    // while it is asked appends to the list, and this loop still reaches the new one.
    for (const auto &[part, share] : shares)
        parts.*part += share(bonus, heroes);
    for (const Buff &buff : buffs) {
        // City boosts remain in GetBuffList but add nothing here. Of the rest, alliance technology
        // goes to allianceBoosts; two others of 0.05 and 0.1 make boosts 0.15.
        if (buff.kind == BT_City)
            continue;
        for (auto [id, share] : buff.bonuses)
            if (id == bonus)
                (buff.kind == BT_AllianceTech ? parts.allianceBoosts : parts.boosts) += share;
    }
    return parts;
}

void BuffMgr::ReqBuffList()
{
    fetch(CMD_BUFF_MODULE, CTS_REQUEST_BUFF_PROPERTY_LIST, tutorial::BuffPropertyListPB());
}

// The server sends all boosts whenever one begins or ends. Those that are as they were are no news.
void BuffMgr::ReqBuffListRsp(const tutorial::BuffPropertyListPB &list)
{
    std::vector<Buff> arrived;
    for (const auto &sent : list.bufflist()) {
        const TimeInfo time(sent.timeinfo());
        // The server may still list a boost whose time is up; it must not enter the sums.
        if (!time.permanent() && time.remaining() <= 0)
            continue;
        Buff &buff = arrived.emplace_back(Buff{buffType(sent.bufftype()), {}, time});
        for (const auto &bonus : sent.addproperty())
            buff.bonuses.emplace_back(bonus.addpropertyid(), bonus.value());
    }
    // Copied before takeOver overwrites buffs, as the comparisons below need the old state beside
    // the new.
    const std::vector<Buff> before = buffs;
    const bool isNews = takeOver(buffs, std::move(arrived));
    if (const Buff *title = GetKingBuffList())
        titleEnds.start(title->timeInfo);
    else
        titleEnds.removeTime();

    // Whoever hears of it may ask for boosts, but not for a new list: that comes later.
    const std::vector<Buff> now = buffs;
    // Boosts are matched by timeid against the server's message. One that goes on under the same
    // timeid with another share or end is therefore no REMOVE, but a CHANGE in the next loop.
    for (const Buff &buff : before) {
        const bool runs = std::any_of(list.bufflist().begin(), list.bufflist().end(), [&](auto &sent) {
            return sent.timeinfo().timeid() == buff.timeInfo->timeID;
        });
        for (auto [bonus, share] : buff.bonuses)
            if (!runs)
                dispatchModuleEvent({OperateType::REMOVE, bonus});
    }
    for (const Buff &buff : now)
        for (auto [bonus, share] : buff.bonuses)
            if (!std::ranges::count(before, buff))
                dispatchModuleEvent({OperateType::CHANGE, bonus});
    if (isNews) {
        const Buff *shield = GetBuff(PropertyAdditionID::WarFreeBuff);
        // A shield with 1000 seconds left sets the timer to 700. Without a shield the time is 0.
        shieldNearlyEnds.startFirst({TimeInfo(shield ? shield->timeInfo->remaining() - ShieldWarning : 0)});
        gViewEvent().dispatch(event_call_buff_back);
    }
    reportInit();
}

const Buff *BuffMgr::GetBuffbyType(int bonus, buffType kind) const
{
    // Pairs compare their first value first, so a permanent boost beats one with 9000 seconds
    // left, and among timed ones 500 beats 300. On a tie the earlier in the list stays, since the
    // test is strict.
    const auto lasts = [](const Buff &buff) {
        return std::pair(buff.timeInfo->permanent(), buff.timeInfo->remaining());
    };
    const Buff *longest = nullptr;
    for (const Buff &buff : buffs)
        if (buff.kind == kind && buff.gives(bonus) && (!longest || lasts(buff) > lasts(*longest)))
            longest = &buff;
    return longest;
}

const Buff *BuffMgr::GetKingBuffList() const
{
    // Takes the first match, and skips personal boosts even if they give the same bonus. The
    // pointer leads into buffs and ends with the next list.
    for (const Buff &buff : buffs)
        if (buff.kind != BT_Personal && buff.gives(ThroneTitle))
            return &buff;
    return nullptr;
}

void BuffMgr::DeleteProtect()
{
    send(CMD_BUFF_MODULE, CTS_DEL_FREEWAR, tutorial::BuffPropertyListPB());
}

void BuffMgr::setDataWithRevengeBuffList()
{
    // The flag stays set until Refresh, so later notices are told at once. The bonus is kept too,
    // and each further call tells it again; 0 means that there is none.
    isShowBuffWithRevenge = true;
    if (revenge)
        gViewEvent().dispatch(event_loss_to_make_up_for, revenge);
}
