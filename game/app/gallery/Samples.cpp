/*
 * Plays the server for the sample pages: messages made here reach the managers through the same
 * dispatch as real ones. hear() keeps the latest of each module and action, so that hearAgain()
 * can repeat them, and remembers who had asked, since such an answer goes to him alone.
 * giveGoods() and fillTime() build common content on top of that.
 */
#include "game/app/gallery/Samples.h"
#include "engine/base/find.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/goods/ItemCenter.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/TabBar.h"
#include "proto/CommandMessage.h"
#include "proto/StoreHouse.pb.h"
#include "proto/TimeInfoPB.pb.h"
#include "proto/globalcmd.h"
#include <map>
#include <set>

namespace
{
std::vector<CommandMessage> heard;
std::map<std::pair<int, int>, Svrconn::Handler> askers; // who alone hears the answer to his question
std::map<int, tutorial::StoreHouseMsg> bag;             // by its libraries

void dispatch(CommandMessage &message)
{
    if (!svrconn().dispatchcmd(message))
        logError("nobody hears " + commandName(message.Cmd(), message.Action()) +
                 ": is its manager made, and has it a handler?");
}
}

void Samples::Page::open() const
{
    // A step that throws ends the opening, and the later ones don't run.
    for (const auto step : steps)
        step();
}

std::function<void(CommandMessage &)> onHearing;

void hear(int module, int action, const google::protobuf::MessageLite &message)
{
    CommandMessage command(module, action);
    // The message is encoded and decoded once, so the managers read it just as it comes over the
    // line.
    command.WriteBinary(message.SerializeAsString());
    const CommandMessage arrived = CommandMessage::decode(command.encode()).value();
    // The former one of its kind goes and the new one is added at the end, so hearAgain() repeats
    // them in the order of their last arrival.
    std::erase_if(heard,
                  [&](const auto &former) { return former.Cmd() == module && former.Action() == action; });
    heard.push_back(arrived);
    if (auto asker = svrconn().askerOf(module, action))
        askers[{module, action}] = std::move(asker);
    // A copy, so what onHearing changes isn't kept for hearAgain().
    CommandMessage read = arrived;
    if (onHearing)
        onHearing(read);
    dispatch(read);
}

void hearAgain(CommandMessage message)
{
    if (const auto *asker = findIn(askers, std::pair(message.Cmd(), message.Action())))
        (*asker)(message);
    else
        dispatch(message);
}

void hearAgain()
{
    // Goes through a copy, since a handler that calls hear() would change the list under the loop.
    for (const CommandMessage &message : std::vector(heard))
        hearAgain(message);
}

void forgetHeard(int module)
{
    std::erase_if(heard, [module](const CommandMessage &message) { return message.Cmd() == module; });
}

void forgetHeard()
{
    heard.clear();
    askers.clear();
    bag.clear();
}

void giveGoods(const Goods &goods)
{
    itemCenter();
    std::set<int> changed;
    for (const auto &[id, count] : goods) {
        const int library = ItemLibClassify::GetLibraryOID(id);
        auto &item = *bag[library].add_item();
        write(*item.mutable_objectid(), ObjectId(id));
        item.set_count(count);
        changed.insert(library);
    }
    // Each library that changed is sent once, with all that the bag holds of it, not only the new
    // goods.
    for (const int library : changed) {
        bag[library].set_cate(library);
        hear(CMD_STORE_HOUSE, STC_REQUEST_ITEM_STORE_HOUSE_BACK, bag[library]);
    }
}

std::int64_t sampleAge = 0;

std::int64_t fromNow(std::int64_t seconds)
{
    // With a sampleAge of 100, what was to come in 400 seconds comes in 300.
    return seconds - sampleAge;
}

void fillTime(tutorial::TimeInfoPB &time, int id, QueueType queue, int left, int whole)
{
    time.set_timeid(id);
    time.set_queuecate(int(queue));
    time.set_remaining(fromNow(left));
    time.set_interval(whole);
}

void push(Ref<UIViewController> page)
{
    gNavigationController()->pushViewController(std::move(page));
    WaitingView::stopWaiting(); // no server hears what it asks
}

void showTab(int tab)
{
    gNavigationController()->part<TabBar>("tabs").switchTab(tab);
}
