#pragma once
#include "engine/tree/Node.h"

// What greets the player in the city: the news that it was moved, the day's bonus, the operators' notices or
// an offer, and the question whether a fingerprint shall guard the account.
class LoginGreetings : public Node
{
public:
    LoginGreetings();

private:
    void tellOfExile();
    void PopNoticeList();
    void greet();

    bool toldOfExile = false, hasGreeted = false; // the notices come again after a drop of the line
};
