#pragma once
#include "engine/tree/Node.h"

// Behind the launcher, the login and the resume: a guard on his post before the castle, under drifting
// clouds.
class LoginAnimation : public Node
{
public:
    LoginAnimation();

private:
    void drift(Node &cloud);
};
