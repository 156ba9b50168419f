/*
 * Builds the logo's file name from the language postfix; an empty postfix becomes _CN.
 */
#include "game/screens/login/loginLogo.h"
#include "game/core/text/Language.h"

std::string loginLogo()
{
    const std::string postfix = gMultiLanguagePostfix();
    return "login_LOGO" + (postfix.empty() ? "_CN" : postfix) + ".png";
}
