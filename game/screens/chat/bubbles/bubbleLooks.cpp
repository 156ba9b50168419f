/*
 * Looks up how a line is dressed: its bubble in a fixed table by bubbleID, and its VIP badge by
 * level.
 */
#include "game/screens/chat/bubbles/bubbleLooks.h"
#include "engine/draw/Pictures.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/skins.h"
#include <algorithm>

namespace
{
// The plain skin must stay first, because skinOf falls back on skins[0].
constexpr BubbleSkin skins[] = {
    {0, "spr9_chat_", COLOR_NEW_DETAIL_COLOR},
    {CrownBubble, "spr9_chat_holycity", COLOR_NEW_DETAIL_COLOR, "Chat", {0, 18}, {0, 22}},
    {JewelBubble, "spr9_chat_privilege", COLOR_NEW_PurpleBg_COLOR, "Chat_Path"},
    {FireworkBubble, "spr9_chat_xinnian", COLOR_NEW_Sec_TITLE_COLOR, "FireWork_Chat", {}, {0, -8}},
    {SnowBubble, "spr9_chat_xuedi", COLOR_QIPAO_GREEN, "Chat_Snow"},
    {OasisBubble, "spr9_chat_lvzhou", COLOR_QIPAO_GREEN, "Chat_Leaf"},
    {MoonlightBubble, "spr9_chat_zhaiyue", COLOR_NEW_PurpleBg_COLOR, "TouXiang_Eff"},
};
}

const BubbleSkin &skinOf(const ChatMessage &line)
{
    const auto worn = std::ranges::find(skins, line.bubbleID, &BubbleSkin::id);
    // An id that isn't in the table gets the plain skin too; the end is tested first because worn
    // can't be read there.
    return worn == std::end(skins) || line.isSystem() || line.isAllianceNotice() ? skins[0] : *worn;
}

PicturePtr vipBadgeOf(const ChatMessage &line)
{
    // Level 3 gives chat_vip3.png.
    return line.vipActivation ? pictures().find("chat_vip" + std::to_string(line.vipLevel) + ".png")
                              : nullptr;
}
