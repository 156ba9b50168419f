#include "game/core/net/CmdPB.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "game/core/net/questions.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "proto/globalcmd.h"
#include <google/protobuf/message_lite.h>

namespace
{
std::int64_t targetID = 0;
std::function<bool()> gate;

CommandMessage commandOf(int module, int action, const WriteBody &writeBody)
{
    CommandMessage message(module, action, targetID);
    if (writeBody)
        writeBody(message);
    return message;
}

bool mayLeave(const CommandMessage &message)
{
    const bool logsIn = message.Cmd() == CMD_GAME_LOGIN || message.Cmd() == CMD_QEL_GAME_PLAYER_CHECK;
    if (logsIn || !gate || gate())
        return true;
    logLine(commandName(message.Cmd(), message.Action()) + " is held back: the line is down");
    // A frame later, as some pages begin to wait only after they have asked.
    static Subscription apology;
    apology = scheduler().after(0, [] {
        screens().giveUpWaiting();
        if (global().gameStatus == gameStatusEnum::Home)
            screens().showTip(i18n("tip_line_is_down"));
    });
    return false;
}
}

void setGate(std::function<bool()> isOpen)
{
    gate = std::move(isOpen);
}

void setTargetID(std::int64_t playerID)
{
    targetID = playerID;
}

WriteBody withBody(const google::protobuf::MessageLite &body)
{
    return [&body](CommandMessage &message) { message.WriteBinary(body.SerializeAsString()); };
}

bool send(int module, int action)
{
    return send(module, action, WriteBody());
}

bool send(int module, int action, const google::protobuf::MessageLite &body)
{
    return send(module, action, withBody(body));
}

bool send(int module, int action, const WriteBody &writeBody)
{
    const CommandMessage message = commandOf(module, action, writeBody);
    const bool leaves = mayLeave(message);
    if (leaves)
        svrconn().sendcmd(message);
    return leaves;
}

void ask(int module, int action, const WriteBody &writeBody, Svrconn::Question question, int reply)
{
    const CommandMessage message = commandOf(module, action, writeBody);
    if (!mayLeave(message))
        return svrconn().lose(std::move(question));
    svrconn().await(module, reply ? reply : action + 1, std::move(question));
    svrconn().sendcmd(message);
}

bool decode(CommandMessage &message, google::protobuf::MessageLite &into)
{
    const std::string_view block = message.ReadBinary();
    if (!message.failed() && into.ParseFromArray(block.data(), int(block.size())))
        return true;
    logError(commandName(message.Cmd(), message.Action()) + " is no " + into.GetTypeName());
    screens().giveUpWaiting();
    return false;
}

bool CmdHandler::isGranted(int err, bool endsWait)
{
    if (endsWait)
        screens().stopWaiting();
    if (err != Err_None)
        ErrHandle::Handle(err);
    return err == Err_None;
}

void CmdHandler::add(int module, int action, std::function<void(CommandMessage &)> handler)
{
    handlers.push_back(svrconn().addcmdcallback(module, action, std::move(handler)));
}
