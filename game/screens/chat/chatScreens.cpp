#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/core/global.h"
#include "game/screens/chat/ChatController.h"
#include "game/screens/chat/TextBoardCell.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/layoutWidgets.h"

namespace
{
// At the kingdom's channel, unless the alliance's is asked for.
Ref<UIViewController> chatPage(ObjectId channel)
{
    return make<ChatController>(channel.ObjectID == int(UNION_CHAT) ? UNION_CHAT : COUNTRY_CHAT);
}

void showBanner(const Banner &banner)
{
    TextBoardCell::addShowTips(banner);
    if (global().gameStatus == gameStatusEnum::Home)
        TextBoardCell::showNextTips();
}
}

void chatScreens()
{
    addPages({
        {"ChatController", chatPage, Build_Cate::ChatController},
        {"ChatController", chatPage, int(module_talk)},
    });
    addWidgetClass<InputFieldLayer>("InputFieldLayer");
    chatMgr().banners.add(showBanner).detach();
}
