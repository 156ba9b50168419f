/*
 * Takes a typed account, remembers it for the next start and hands it to the callback of the SDK
 * login.
 */
#include "game/screens/login/MacEnterGameView.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "game/model/login/sdkmodule.h"

namespace
{
constexpr const char *Saved = "MAcOpenid";
}

MacEnterGameView::MacEnterGameView()
{
    UseCSBFile("MacEnterGame.csb");
    TextField_Openid->setText(preferences().text(Saved));
    Bt_enter->onTap([this] { enter(); });
    Bt_Out->onTap([this] { setVisible(false); });
}

void MacEnterGameView::enter()
{
    const std::string &openid = TextField_Openid->text();
    if (openid.empty())
        return phone().alert.show("Openid不能为空", "请重新输入", {"确定"}, nullptr);
    // A blank anywhere refuses the account, including one pasted in at its end.
    if (openid.find_first_of(" \t\n\v\f\r") != openid.npos)
        return phone().alert.show("Openid不能有空字符", "", {"确定"}, nullptr);
    // Stored after both checks, so a refused entry doesn't replace the last good one.
    preferences().set(Saved, openid);
    sdkmodule::sdkLoginCallBack(openid);
}
