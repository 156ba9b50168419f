#pragma once
#include <cstdint>
#include <string>

// What this device remembers of the player's choices at the login. The remembered role is kept for each
// account and server, and counts for as long as roleIsSelected.
class PlayerRecord
{
public:
    void markRoleIsSelected();
    bool getRoleIsSelected() const;
    // After a logout or when another device took over: the player is asked again.
    void clearPlayerTrace();

    // The role's place in the server's list, from 1; 0 when none is remembered.
    int rememberedRole(const std::string &account, int zone) const;
    void rememberRole(const std::string &account, int zone, int place);
};

PlayerRecord &playerRecord();
