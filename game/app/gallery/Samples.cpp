#include "game/app/gallery/Samples.h"
#include "game/core/net/Svrconn.h"
#include "game/ui/UINavigationController.h"
#include "proto/CommandMessage.h"
#include "proto/TimeInfoPB.pb.h"
#include "proto/globalcmd.h"

void hear(int module, int action, const google::protobuf::MessageLite &message)
{
    CommandMessage command(module, action);
    command.WriteBinary(message.SerializeAsString());
    if (auto heard = CommandMessage::decode(command.encode()); heard && !svrconn().dispatchcmd(*heard))
        logError("nobody hears " + commandName(module, action) +
                 ": is its manager made, and has it a handler?");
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
}
