#pragma once
#include "engine/tree/Node.h"
#include "game/model/login/Login.h"
#include <functional>

// The player's roles on a server, the one that played last on top. A tap on one is the only way on.
class SelectAccountWindow : public Node
{
public:
    // The remembered role's place in the server's list counts from 1.
    SelectAccountWindow(const LoginReply &, int remembered, std::function<void(const LoginRole &)> chosen);

    // In place of an earlier window.
    static void open(const LoginReply &, int remembered, std::function<void(const LoginRole &)> chosen);
    static void close();
};
