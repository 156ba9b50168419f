/*
 * Turns a chat line such as "#7" into an emoticon's number, and such a number into a picture's
 * file name.
 */
#include "game/model/chat/ExpressionDefine.h"
#include "game/rules/chat/ChatLogic.h"

std::optional<int> ExpressionDefine::find(std::string_view content)
{
    const auto number = content.starts_with('#') ? ChatLogic::numberIn(content.substr(1)) : std::nullopt;
    return number && *number >= 1 && *number <= Count ? std::optional(int(*number)) : std::nullopt;
}

// There are no pictures 8 and 11.
std::string ExpressionDefine::picture(int emoticon)
{
    // So 7 stays 7, 8 gives 9, 9 gives 10, 10 gives 12 and 48 gives 50.
    return "icon_gif" + std::to_string(emoticon + (emoticon >= 8) + (emoticon >= 10)) + ".png";
}
