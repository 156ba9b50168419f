#pragma once
#include "game/app/features.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/Lookup.h"
#include "game/core/text/I18n.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/ui/UINavigationController.h"
#include "support/MailTest.h"
#include "support/ScreenTest.h"

// An empty stack of pages, and a server that the test plays.
struct MailScreenTest : ScreenTest {
    static constexpr std::int64_t Me = 1000001;

    MailScreenTest()
    {
        readTables();
        installScreens();
        otherMgr();
        playerMgr().SetPayerid(Me);
        scene->addChild(stack);
        svrconn().overhear = [this](const CommandMessage &message) { sent.push_back(message); };
    }
    ~MailScreenTest() { svrconn().overhear = nullptr; }

    void open(Ref<UIViewController> page)
    {
        stack->pushViewController(std::move(page));
        advance(0.1);
    }

    // What the client asked of the mail last; nothing if it never did.
    template <class Request>
    std::optional<Request> request(int action)
    {
        std::optional<Request> found;
        for (CommandMessage message : sent)
            if (message.Cmd() == CMD_GAME_MAIL && message.Action() == action)
                found.emplace().ParseFromString(std::string(message.ReadBinary()));
        return found;
    }

    const Ref<UINavigationController> stack = make<UINavigationController>();
    std::vector<CommandMessage> sent;
};
