/*
 * Names the logo by language: "_EN" gives login_LOGO_EN.png, an empty postfix login_LOGO_CN.png.
 */
#include "game/login/loginLogo.h"
#include "game/text/Language.h"

std::string loginLogo()
{
    const std::string postfix = gMultiLanguagePostfix();
    return "login_LOGO" + (postfix.empty() ? "_CN" : postfix) + ".png";
}
