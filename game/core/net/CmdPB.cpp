/*
 * Sends commands to the game server and turns its replies back into messages. Both send and fetch
 * end in the one ask of the unnamed namespace, which builds the command with the current target,
 * appends its body and hands it to svrconn(); the kind alone tells orders from fetches.
 * Svrconn::ask in turn consults mayLeave before anything goes out, and refusals noted here decide
 * whether the wish behind a question ends as granted.
 */
#include "game/core/net/CmdPB.h"
#include "engine/base/Log.h"
#include "game/core/net/answers.h"
#include "game/core/net/questions.h"
#include "game/core/story.h"
#include "proto/globalcmd.h"
#include <algorithm>
#include <google/protobuf/message_lite.h>
#include <iterator>

namespace
{
constexpr std::pair<int, const char *> refusalNames[] = {
#include "refusalNames.inc" // which the build makes of ErrDefine.h
};

std::string refusalName(int err)
{
    const auto *known = std::ranges::find(refusalNames, err, &std::pair<int, const char *>::first);
    return known == std::end(refusalNames) ? std::to_string(err) : known->second;
}

std::int64_t targetID = 0;
std::function<bool()> gate;

bool ask(int module, int action, const Body &body, Svrconn::Question question, int reply, Svrconn::Kind kind)
{
    CommandMessage message(module, action, targetID);
    if (body)
        body(message);
    // A reply of 0 stands for the answer that answerTo names. If that is 0 as well, Svrconn sends
    // the command without keeping a question.
    return svrconn().ask(message, reply ? reply : answerTo(module, action), std::move(question), kind);
}
}

bool isGateOpen()
{
    return !gate || gate();
}

bool mayLeave(const CommandMessage &message)
{
    if (isLogin(message.Cmd()) || isGateOpen())
        return true;
    tellOnce("held back while the line is down:", commandName(message.Cmd(), message.Action()));
    return false;
}

void setGate(std::function<bool()> isOpen)
{
    gate = std::move(isOpen);
}

void setTargetID(std::int64_t playerID)
{
    // Only a change of player drops the waiting fetches; setting the same id again keeps them.
    if (std::exchange(targetID, playerID) != playerID)
        svrconn().forgetMissed();
}

Body::Body(const google::protobuf::MessageLite &message)
    : function([&message](CommandMessage &command) {
          // The lambda holds a reference, so the message must outlive the Body. The ask above runs
          // it before it returns.
          mustCarry(command.Cmd(), command.Action(), message.GetTypeName());
          command.WriteBinary(message.SerializeAsString());
      })
{
}

bool send(int module, int action, const Body &body)
{
    return ask(module, action, body, {});
}

bool fetch(int module, int action, const Body &body)
{
    return fetch(module, action, body, {});
}

bool ask(int module, int action, const Body &body, Svrconn::Question question, int reply)
{
    return ask(module, action, body, std::move(question), reply, Svrconn::Kind::Order);
}

bool fetch(int module, int action, const Body &body, Svrconn::Question question, int reply)
{
    return ask(module, action, body, std::move(question), reply, Svrconn::Kind::Fetch);
}

bool decode(CommandMessage &message, google::protobuf::MessageLite &into)
{
    mustCarry(message.Cmd(), message.Action(), into.GetTypeName());
    const std::string_view block = message.ReadBinary();
    if (!message.failed() && into.ParseFromArray(block.data(), int(block.size())))
        return true;
    logError(commandName(message.Cmd(), message.Action()) + " is no " + into.GetTypeName());
    svrconn().noteRefusal();
    return false;
}

void noteRefusal(int err)
{
    static std::weak_ptr<Wish> latest; // whoever hears it notes it, and whoever shows its text
    if (err == Err_None)
        return;
    // Must happen while the answer is still being heard: dispatchcmd reads this mark as soon as
    // the handler returns.
    svrconn().noteRefusal();
    // A second note under the same wish still counts as a refusal but writes no second line. The
    // weak pointer doesn't keep that wish alive.
    if (latest.lock() != Wish::now())
        tell("refusal: " + refusalName(err));
    latest = Wish::now();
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
