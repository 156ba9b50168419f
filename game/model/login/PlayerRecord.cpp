/*
 * Keeps the login choices in the device's preferences and flushes after each change, so that they
 * outlast the app. One mark serves all accounts, while the role's place has a key for each account
 * and server.
 */
#include "game/model/login/PlayerRecord.h"
#include "engine/files/Preferences.h"

namespace
{
constexpr const char *RoleSelected = "isRoleSelected";

std::string roleKey(const std::string &account, int zone)
{
    // An empty account and zone 0 both count as 1, which gives "selectRole1severid1". Another
    // spelling would lose the places already stored.
    return "selectRole" + (account.empty() ? "1" : account) + "severid" + std::to_string(zone ? zone : 1);
}
}

PlayerRecord &playerRecord()
{
    static PlayerRecord instance;
    return instance;
}

void PlayerRecord::markRoleIsSelected()
{
    if (getRoleIsSelected())
        return;
    preferences().set(RoleSelected, true);
    preferences().flush();
}

bool PlayerRecord::getRoleIsSelected() const
{
    return preferences().flag(RoleSelected);
}

void PlayerRecord::clearPlayerTrace()
{
    // The places stay stored, and the role window can still point to the last choice.
    preferences().set(RoleSelected, false);
    preferences().flush();
}

int PlayerRecord::rememberedRole(const std::string &account, int zone) const
{
    return int(preferences().integer(roleKey(account, zone)));
}

void PlayerRecord::rememberRole(const std::string &account, int zone, int place)
{
    preferences().set(roleKey(account, zone), std::int64_t(place));
    preferences().flush();
}
