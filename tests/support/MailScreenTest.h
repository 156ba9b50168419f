#pragma once
#include "game/app/features.h"
#include "game/core/text/I18n.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/ui/UINavigationController.h"
#include "support/MailTest.h"
#include "support/PageTest.h"
#include <optional>

// An empty stack of pages, and a server that the test plays.
struct MailScreenTest : PageTest {
    static constexpr std::int64_t Me = 1000001;

    MailScreenTest()
    {
        installScreens();
        otherMgr();
        playerMgr().SetPayerid(Me);
        scene->addChild(stack);
    }

    void open(Ref<UIViewController> page)
    {
        stack->pushViewController(std::move(page));
        advance(0.1);
    }

    // What the client asked of the mail last; nothing if it never did.
    template <class Request>
    std::optional<Request> request(int action)
    {
        const auto all = requests<Request>(CMD_GAME_MAIL, action);
        return all.empty() ? std::nullopt : std::optional(all.back());
    }

    const Ref<UINavigationController> stack = make<UINavigationController>();
};
