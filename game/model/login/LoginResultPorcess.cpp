/*
 * Turns a login reply into one call of `selected`, with a role or with null. Refusals are sorted
 * out first, and then a first login and a repeated one go separate ways. The answer may come at
 * once or only after the player has tapped, so callers can't count on it when Process returns.
 */
#include "game/model/login/LoginResultPorcess.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/Entrance.h"
#include "game/model/login/PlayerRecord.h"

namespace
{
enum LoginError { PlayerLimit = 3, AccountError = 4 };
}

bool LoginResultPorcess::refused(const LoginReply &reply)
{
    if (reply.errorcode == 0 && !reply.roles.empty())
        return false;
    // Other errors end the login without a message here. So does error code 0 with an empty role
    // list.
    if (reply.errorcode != PlayerLimit && reply.errorcode != AccountError) {
        selected(nullptr, 0);
        return true;
    }
    screens().stopLoading();
    global().btnStatus = true;
    ErrHandle::PopupTip({
        .content = i18n(reply.errorcode == PlayerLimit ? "tip_server_limit" : "tip_LoginError_4"),
        .callback = [this] { selected(nullptr, 0); },
        .hideCloseBtn = true,
    });
    return true;
}

void LoginResultPorcess::Process(const LoginReply &reply)
{
    if (refused(reply))
        return;
    const std::size_t remembered =
        std::size_t(playerRecord().rememberedRole(reply.accountid, reply.thissvrzoneid));
    if (reply.roles.size() == 1)
        return selectedRole(reply, reply.roles[0]);
    // A place beyond the list falls back to the first role: of three roles, place 2 gives the
    // second, but place 5 the first.
    if (playerRecord().getRoleIsSelected() && remembered > 0)
        return selectedRole(reply, reply.roles[remembered <= reply.roles.size() ? remembered - 1 : 0]);

    global().btnStatus = true;
    screens().stopLoading();
    // The window outlives this call, so the callback keeps its own copy of the reply. Without a
    // remembered place it gets 1.
    entrance().chooseRole(
        reply, int(std::max<std::size_t>(remembered, 1)), [this, reply](const LoginRole &role) {
            screens().startLoading("connecting");
            const auto place =
                std::find_if(reply.roles.begin(), reply.roles.end(),
                             [&](const LoginRole &other) { return other.roleid == role.roleid; });
            playerRecord().rememberRole(reply.accountid, reply.thissvrzoneid,
                                        int(place - reply.roles.begin()) + 1);
            playerRecord().markRoleIsSelected();
            selectedRole(reply, role);
        });
}

void LoginResultPorcess::ProcessAgain(const LoginReply &reply, std::int64_t roleInPlay)
{
    if (refused(reply))
        return;
    // Takes the role from the new reply, and with it the key that the server has just sent. A role
    // that is gone ends the login.
    if (const LoginRole *role = findBy(reply.roles, roleInPlay, &LoginRole::roleid))
        selectedRole(reply, *role);
    else
        selected(nullptr, 0);
}

void LoginResultPorcess::selectedRole(const LoginReply &reply, const LoginRole &role)
{
    // The kingdom comes from the reply, not from the role's own zone. The pointer is good only
    // during the call.
    selected(&role, reply.thissvrzoneid);
}
