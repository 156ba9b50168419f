#pragma once
#include "engine/tree/Node.h"
#include <string>

// What greets the player in the city, once a day: the news that it was moved, the day's bonus, the operators'
// notices or an offer, and the question whether a fingerprint shall guard the account.
class LoginGreetings : public Node
{
public:
    LoginGreetings();

private:
    void PopNoticeList();
    void greet();

    std::string greetedOn; // the notices come again after a drop of the line
};
