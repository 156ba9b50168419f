/*
 * Holds one item for each technology in the tables and derives from them the bonuses, the running
 * research and the queue entry. Refresh lays the items out closed and at level 0, and store
 * records then fill them in through AddData and UpdateData, which never add an item. The research
 * time in timeInfo comes from those records and from the queue's callbacks, both through setTime,
 * and it alone decides what counts as under way. Requests change nothing here; their effect comes
 * back as store records.
 */
#include "game/model/research/ResearchInstituteMgr.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/rules/research/TechnologyLT.h"
#include "proto/AllianceTechnologyPB.pb.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"

ResearchInstituteMgr::ResearchInstituteMgr() : QueueOwner{TechProQue}
{
    buffMgr().addShare(&BonusParts::research, [this](int bonus, auto &) { return GetPercentage(bonus); });
    on(CMD_TECHNOLOGY, STC_RESEARCH_TECHNOLOGY_BACK, &ResearchInstituteMgr::answered);
    // The alliance's own notice follows a donation.
    onRefusal<tutorial::AllianceTechnologyPB>(CMD_TECHNOLOGY, STC_REQUEST_ALLIANCE_DONATE_BACK);
    Refresh();
}

void ResearchInstituteMgr::Refresh()
{
    technologies.clear();
    for (const std::int64_t id : TechnologyLT::TechnologyIDList())
        technologies[id] = {.id = id, .MaxLv = TechnologyLT::GetTechnologyMaxLevel(id)};
}

TechnologyItem *ResearchInstituteMgr::itemOf(const tutorial::StoreItemPB &record)
{
    TechnologyItem *item = findIn(technologies, record.objectid().objectid());
    if (!item)
        logError("the tables know no technology " + std::to_string(record.objectid().objectid()));
    return item;
}

void ResearchInstituteMgr::AddData(const tutorial::StoreItemPB &record)
{
    TechnologyItem *item = itemOf(record);
    if (!item)
        return;
    const auto &data = record.technologydata();
    // MaxLv and timeInfo are carried over from the item, because the whole item is replaced.
    // Without that MaxLv would fall to 0 and isMax would be true at once.
    const bool isNews = takeOver(*item, {.id = ObjectId(record.objectid()),
                                         .lv = data.lv(),
                                         .MaxLv = item->MaxLv,
                                         .state = TechnologyState(data.state()),
                                         .UnLock = true,
                                         .timeInfo = item->timeInfo});
    // setTime stands first so that it runs even when isNews is already true; the other way round
    // || would skip it and the old time would stay.
    if (setTime(*item, TimeInfo(data.timeinfo())) || isNews)
        dispatchModuleEvent();
}

void ResearchInstituteMgr::UpdateData(const tutorial::StoreItemPB &record)
{
    const TechnologyItem *item = itemOf(record);
    if (!item)
        return;
    // Level and state are read before AddData, which overwrites this same item. A rise from 3 to 4
    // then shows the toast for 4, while an unchanged level shows none.
    const int before = item->lv;
    const bool worked = item->state == TechnologyState::Researching;
    AddData(record);
    if (worked && item->state != TechnologyState::Researching)
        playSoundDeffect(Sound::TimeOver);
    if (item->lv > before)
        screens().showPictureToast(
            i18n("bottom_pop_info_skill_up"),
            i18n("science_up_lv_finish",
                 {{"name", DescriptionLT::GetName(item->id.ObjectID)}, {"level", item->lv}}),
            DescriptionLT::GetIcon(item->id.ObjectID));
}

bool ResearchInstituteMgr::setTime(TechnologyItem &item, const TimeInfo &time)
{
    // A time that has run out is stored as an empty one, which also covers the {} from
    // RemoveTimeQueue.
    return timeQueueMgr().setTime(item.timeInfo, TechProQue, time.remaining() > 0 ? time : TimeInfo());
}

const TechnologyItem *ResearchInstituteMgr::find(std::int64_t id) const
{
    return findIn(technologies, id);
}

int ResearchInstituteMgr::GetTechnologyLevel(std::int64_t id) const
{
    return valueIn(technologies, id).lv;
}

const TechnologyItem *ResearchInstituteMgr::underWay() const
{
    for (const auto &[id, item] : technologies)
        if (item.isUnderWay())
            return &item;
    return nullptr;
}

double ResearchInstituteMgr::GetPercentage(int bonus) const
{
    double sum = 0;
    // An open technology gives what the table lists for its present level, and entries for the
    // same bonus add up: 5 from one and 2.5 from another make 7.5.
    for (const auto &[id, item] : technologies)
        if (item.UnLock)
            for (const IdValue &given : TechnologyLT::GetResult(id, item.lv))
                if (given.id == bonus)
                    sum += given.value;
    return sum;
}

bool ResearchInstituteMgr::ResearchTechnology(ObjectId id, ProductionMode way)
{
    const TechnologyItem *item = find(id.ObjectID);
    // find goes by the number alone, so the whole ObjectId is compared as well; a technology that
    // is still closed is refused before anything is sent.
    if (!item || !item->UnLock || item->id != id) {
        logError("nobody can research the technology " + std::to_string(id.ObjectID));
        return false;
    }
    tutorial::TechnologyPB order;
    write(*order.mutable_technologyid(), id);
    order.set_researchway(int(way));
    send(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY, order);
    dataAnalysisMgr().firstUpgradeTech();
    return true;
}

// What has changed comes as a notice of the player's store.
void ResearchInstituteMgr::answered(const tutorial::TechnologyPB &reply)
{
    // The event goes out after an error too, so listeners hear of every answer.
    if (reply.err() != Err_None)
        ErrHandle::Handle(reply.err());
    gViewEvent().dispatch(event_tech_level);
}

void ResearchInstituteMgr::DonateAllianceTech(int curDonateType, std::int64_t technologyID, int researchWay)
{
    tutorial::AllianceTechnologyPB order;
    order.set_curdonatetype(curDonateType);
    order.set_technologyid(int(technologyID));
    order.set_researchway(researchWay);
    send(CMD_TECHNOLOGY, CTS_REQUEST_ALLIANCE_DONATE, order);
}

std::vector<QueueOrder> ResearchInstituteMgr::GetQueueOrders(QueueType) const
{
    const TechnologyItem *item = underWay();
    if (!item)
        return {};
    // The order names the level being worked for: an item at level 4 is listed with 5.
    return {{.timeInfo = item->timeInfo, .ObjectID = item->id.ObjectID, .level = item->lv + 1}};
}

void ResearchInstituteMgr::UpdateTimeQueue(const TimeInfo &time)
{
    // A timeID of 0 matches nothing, so a call without a real id leaves every item alone.
    for (auto &[id, item] : technologies)
        if (time.timeID && item.timeInfo->timeID == time.timeID)
            setTime(item, time);
}

void ResearchInstituteMgr::RemoveTimeQueue(std::int64_t timeID, QueueType)
{
    for (auto &[id, item] : technologies)
        if (timeID && item.timeInfo->timeID == timeID)
            setTime(item, {});
}
