/*
 * Runs two games of chance against the server: the roulette, whose state comes whole with each of
 * its answers, and the wheels, a list of reels of which one is selected. Requests only ask; the
 * state changes when an answer arrives, and an event then tells the views. For the wheels, a full
 * list goes through store, while answers about one reel go through replace, which needs that reel
 * to be in the list already.
 */
#include "game/model/events/RouletteMgr.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/net/questions.h"
#include "game/model/events/WheelLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/RoulettePB.pb.h"
#include "proto/globalcmd.h"

namespace
{
RouletteData rouletteOf(const tutorial::RoulettePB &sent)
{
    RouletteData data{.id = sent.id(),
                      .rewardFlag = sent.rewardflag(),
                      .rewardType = sent.rewardtype(),
                      .index = sent.index(),
                      .reward = ObjectCount(sent.reward()),
                      .gain = sent.gain(),
                      .exRewardList = countsOf(sent.exrewardlist())};
    for (const auto &cell : sent.roulettelist())
        data.rouletteList.push_back({cell.index(), ObjectCount(cell.reward()), cell.rank()});
    // A price that wasn't sent stays empty, so getNeedResource can tell it from a price of zero.
    if (sent.has_basecost())
        data.baseCost = ObjectCount(sent.basecost());
    if (sent.has_excost())
        data.exCost = ObjectCount(sent.excost());
    return data;
}

Reel reelOf(const tutorial::SingleWheelPB &sent)
{
    // The prizes start empty and are filled in below.
    Reel reel{sent.index(),        sent.point(),           {},
              sent.cost().value(), sent.allcost().value(), sent.rewardindex()};
    for (const auto &prize : sent.wheelrewardlist())
        reel.wheelRewardList.push_back({ObjectCount(prize.reward()), prize.rewardflag()});
    return reel;
}
}

RouletteMgr::RouletteMgr()
{
    // The list, the spin and the claim are all answered with the whole roulette, so one handler
    // serves them.
    for (const int action :
         {STC_REQUEST_ROULETTE_LIST_BACK, STC_BEGIN_RAND_ROULETTE_BACK, STC_GET_ROULETTE_REWARD_BACK})
        on(CMD_ROULETTE_MODULE, action, &RouletteMgr::RouletteListBack);
    on(CMD_ROULETTE_MODULE, STC_GET_WHEELS_LIST_BACK, &RouletteMgr::getWheelListRsp);
    on(CMD_ROULETTE_MODULE, STC_GET_SINGLE_WHEEL_BACK, &RouletteMgr::getSingleWheelRsp);
    on(CMD_ROULETTE_MODULE, STC_GET_WHEEL_REWARD_BACK, &RouletteMgr::getWheelRewardRsp);
    onGranted(CMD_ROULETTE_MODULE, STC_GET_WHEEL_ALL_REWARD_BACK, &RouletteMgr::getCleanWheelRsp);
    onGranted(CMD_ROULETTE_MODULE, STC_GET_WHEEL_RESET_BACK, &RouletteMgr::getResetWheelRsp);
}

void RouletteMgr::Refresh()
{
    rouletteData_ = {};
    wheelData_ = {};
    selectedWheelID_ = 0;
    wheelBack = false;
}

void RouletteMgr::RequestRouletteList()
{
    fetch(CMD_ROULETTE_MODULE, CTS_REQUEST_ROULETTE_LIST);
}

void RouletteMgr::RequestStartRoulette(int type)
{
    tutorial::RoulettePB request;
    request.set_rewardtype(type);
    send(CMD_ROULETTE_MODULE, CTS_BEGIN_RAND_ROULETTE, request);
}

void RouletteMgr::RequestGetReward()
{
    send(CMD_ROULETTE_MODULE, CTS_GET_ROULETTE_REWARD);
}

void RouletteMgr::RouletteListBack(const tutorial::RoulettePB &reply)
{
    // A refused answer leaves the cells and prices on hand as they were.
    if (ErrHandle::isGranted(reply.err()))
        rouletteData_ = rouletteOf(reply);
    // Set after the data, which rouletteOf builds without it, and in either case; the event goes
    // out for refusals too, so listeners have to look at err.
    rouletteData_.err = reply.err();
    gViewEvent().dispatch(event_roulettedata_success);
}

std::optional<ObjectCount> RouletteMgr::getNeedResource(int type) const
{
    // Every type other than RouletteBase gets the second price.
    return type == RouletteBase ? rouletteData_.baseCost : rouletteData_.exCost;
}

void RouletteMgr::ReqGetWheelList()
{
    fetch(CMD_ROULETTE_MODULE, CTS_GET_WHEELS_LIST);
}

void RouletteMgr::ReqGetSingleWheel()
{
    orderWheel(CTS_GET_SINGLE_WHEEL);
}

void RouletteMgr::ReqGetWheelReward()
{
    orderWheel(CTS_GET_WHEEL_REWARD);
}

void RouletteMgr::ReqCleanWheel()
{
    orderWheel(CTS_GET_WHEEL_ALL_REWARD);
}

void RouletteMgr::ReqResetWheel()
{
    orderWheel(CTS_GET_WHEEL_RESET);
}

// The server may have carried it out, though the line has swallowed its answer.
void RouletteMgr::orderWheel(int action)
{
    // When the answer is lost, the list is fetched again, and store then puts the server's state
    // in place of the local one.
    ask(CMD_ROULETTE_MODULE, action, {}, {.lost = [this] { ReqGetWheelList(); }});
}

const Reel *RouletteMgr::getSingeWheelData() const
{
    // An id of 0 means that no reel is selected, and the caller gets null.
    return selectedWheelID_ ? WheelLogic::getWheelDataByID(wheelData_.wheelList, selectedWheelID_) : nullptr;
}

void RouletteMgr::getWheelListRsp(const tutorial::WheelPB &reply)
{
    // Set before the check, so a refusal counts as an answer too.
    wheelBack = true;
    if (!ErrHandle::isGranted(reply.err()))
        return;
    store(reply);
    gViewEvent().dispatch(event_getWheelList_success);
}

void RouletteMgr::getSingleWheelRsp(const tutorial::SingleWheelPB &reply)
{
    if (reply.err() != Err_None)
        return refuse(reply.err());
    // The reel becomes the selected one even if it isn't in the list; views are then told of a
    // refusal, and getSingeWheelData has to look for an id that the list lacks.
    selectedWheelID_ = reply.index();
    dispatchModuleEvent({replace(reelOf(reply)) ? WheelChange::getNewWheel : WheelChange::refused});
}

void RouletteMgr::getWheelRewardRsp(const tutorial::SingleWheelPB &reply)
{
    if (reply.err() != Err_None)
        return refuse(reply.err());
    const Reel drawn = reelOf(reply);
    // Sent before the stored reel changes, so listeners get the draw in the event while
    // getSingeWheelData still shows the prizes as they were before it.
    dispatchModuleEvent({WheelChange::setRewardback, drawn});
    if (const Reel *chosen = getSingeWheelData()) {
        // Only the prizes and the cost of taking them all come from the answer; the selected reel
        // keeps its other values, and the copy goes back through replace.
        Reel rest = *chosen;
        rest.wheelRewardList = drawn.wheelRewardList;
        rest.allCost = drawn.allCost;
        replace(std::move(rest));
    }
}

void RouletteMgr::getCleanWheelRsp(const tutorial::WheelPB &reply)
{
    store(reply);
    dispatchModuleEvent({WheelChange::cleanWheel});
}

void RouletteMgr::getResetWheelRsp(const tutorial::WheelPB &reply)
{
    store(reply);
    dispatchModuleEvent({WheelChange::resetWheel});
}

void RouletteMgr::store(const tutorial::WheelPB &sent)
{
    // The message's id names the selected reel, so a list also renews the selection.
    selectedWheelID_ = sent.id();
    // Assigning a fresh value drops the old reels before the new ones are added.
    wheelData_ = {.wheelCost = sent.wheelcost().value()};
    for (const auto &reel : sent.wheellist())
        wheelData_.wheelList.push_back(reelOf(reel));
}

bool RouletteMgr::replace(Reel reel)
{
    auto *stored = findBy(wheelData_.wheelList, reel.index, &Reel::index);
    // An unknown index changes nothing; reels are added by store alone.
    if (!stored)
        return false;
    *stored = std::move(reel);
    return true;
}

void RouletteMgr::refuse(int err)
{
    // The views hear of the refusal first, before the error itself is handled.
    dispatchModuleEvent({WheelChange::refused});
    ErrHandle::Handle(err);
}

bool RouletteMgr::checkGoblinSign() const
{
    const auto &cost = rouletteData_.baseCost;
    // The sign shows when the reward flag is set or the player can pay the base price. Without a
    // known price the flag alone decides.
    return rouletteData_.rewardFlag || (cost && playerMgr().ObjectEnough(cost->id, cost->count));
}
