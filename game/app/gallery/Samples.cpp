#include "game/app/gallery/Samples.h"
#include "game/core/net/Svrconn.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "proto/CommandMessage.h"
#include "proto/TimeInfoPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
std::vector<CommandMessage> heard;
}

std::function<void(CommandMessage &)> onHearing;

void hear(int module, int action, const google::protobuf::MessageLite &message)
{
    CommandMessage command(module, action);
    command.WriteBinary(message.SerializeAsString());
    const CommandMessage arrived = CommandMessage::decode(command.encode()).value();
    std::erase_if(heard,
                  [&](const auto &former) { return former.Cmd() == module && former.Action() == action; });
    heard.push_back(arrived);
    CommandMessage read = arrived;
    if (onHearing)
        onHearing(read);
    if (!svrconn().dispatchcmd(read))
        logError("nobody hears " + commandName(module, action) +
                 ": is its manager made, and has it a handler?");
}

void hearAgain()
{
    for (CommandMessage message : std::vector(heard))
        svrconn().dispatchcmd(message);
}

void forgetHeard()
{
    heard.clear();
}

void fillTime(tutorial::TimeInfoPB &time, int id, QueueType queue, int left, int whole)
{
    time.set_timeid(id);
    time.set_queuecate(int(queue));
    time.set_remaining(left);
    time.set_interval(whole);
}

void push(Ref<UIViewController> page)
{
    gNavigationController()->pushViewController(std::move(page));
    WaitingView::stopWaiting(); // no server hears what it asks
}
