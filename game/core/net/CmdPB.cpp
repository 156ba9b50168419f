#include "game/core/net/CmdPB.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "game/core/net/answers.h"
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
}

bool isGateOpen()
{
    return !gate || gate();
}

bool mayLeave(const CommandMessage &message)
{
    const bool logsIn = message.Cmd() == CMD_GAME_LOGIN || message.Cmd() == CMD_QEL_GAME_PLAYER_CHECK;
    if (logsIn || isGateOpen())
        return true;
    logLine(commandName(message.Cmd(), message.Action()) + " is held back: the line is down");
    static Subscription apology;
    apology = scheduler().after(0, [] {
        if (global().gameStatus == gameStatusEnum::Home)
            screens().showTip(i18n("tip_line_is_down"));
    });
    return false;
}

void setGate(std::function<bool()> isOpen)
{
    gate = std::move(isOpen);
}

void setTargetID(std::int64_t playerID)
{
    if (std::exchange(targetID, playerID) != playerID)
        svrconn().forgetMissed();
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
    return ask(module, action, writeBody, {});
}

bool fetch(int module, int action)
{
    return fetch(module, action, WriteBody());
}

bool fetch(int module, int action, const google::protobuf::MessageLite &body)
{
    return fetch(module, action, withBody(body));
}

bool fetch(int module, int action, const WriteBody &writeBody)
{
    return fetch(module, action, writeBody, {});
}

bool ask(int module, int action, const WriteBody &writeBody, Svrconn::Question question, int reply)
{
    return svrconn().ask(commandOf(module, action, writeBody), reply ? reply : answerTo(module, action),
                         std::move(question), Svrconn::Kind::Order);
}

bool fetch(int module, int action, const WriteBody &writeBody, Svrconn::Question question, int reply)
{
    return svrconn().ask(commandOf(module, action, writeBody), reply ? reply : answerTo(module, action),
                         std::move(question), Svrconn::Kind::Fetch);
}

bool decode(CommandMessage &message, google::protobuf::MessageLite &into)
{
    const std::string_view block = message.ReadBinary();
    if (!message.failed() && into.ParseFromArray(block.data(), int(block.size())))
        return true;
    logError(commandName(message.Cmd(), message.Action()) + " is no " + into.GetTypeName());
    svrconn().noteRefusal();
    return false;
}

void noteRefusal(int err)
{
    if (err != Err_None)
        svrconn().noteRefusal();
}

bool CmdHandler::isGranted(int err)
{
    noteRefusal(err);
    if (err != Err_None)
        ErrHandle::Handle(err);
    return err == Err_None;
}

void CmdHandler::add(int module, int action, std::function<void(CommandMessage &)> handler)
{
    handlers.push_back(svrconn().addcmdcallback(module, action, std::move(handler)));
}
