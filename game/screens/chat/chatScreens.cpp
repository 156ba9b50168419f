#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/core/global.h"
#include "game/screens/chat/ChatController.h"
#include "game/screens/chat/TextBoardCell.h"
#include "game/screens/chat/chatPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/layoutWidgets.h"

namespace
{
// At the kingdom's channel, unless the alliance's is asked for.
Ref<UIViewController> chatPage(ChatType channel)
{
    return make<ChatController>(channel == UNION_CHAT ? UNION_CHAT : COUNTRY_CHAT);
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
        {ChatChannelPage, chatPage, Build_Cate::ChatController},
        {ChatChannelPage, chatPage, int(module_talk)},
    });
    addWidgetClass<InputFieldLayer>("InputFieldLayer");
    chatMgr().banners.add(showBanner).detach();
}
