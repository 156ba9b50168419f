#pragma once
#include "engine/tree/Node.h"

// What moves behind the login and the resume: a guard on his post before the castle.
class LoginAnimation : public Node
{
public:
    LoginAnimation();

private:
    void drift(Node &cloud);
};
