#pragma once
#include "game/model/login/Login.h"
#include <functional>

// Decides which of the account's roles plays: the only one, the one that the player took before, or the one
// that the player taps now.
class LoginResultPorcess
{
public:
    void Process(const LoginReply &);
    // After the line dropped in the middle of a game: only the role in play will do, and nobody is asked.
    void ProcessAgain(const LoginReply &, std::int64_t roleInPlay);

    // Nothing when no role may play.
    std::function<void(const LoginRole *, int kingdom)> selected;

private:
    void selectedRole(const LoginReply &, const LoginRole &);
    bool refused(const LoginReply &);
};
