#pragma once
#include "game/screens/home/HeaderColumn.h"

// Work that waits in the city and the alliance: members who need help, the day's to-do list, harvests that
// VIP players collect with one tap, and lessons for young cities.
class HeaderDuties : public Node
{
public:
    explicit HeaderDuties(HeaderColumn &);

private:
    void initAllianceHelpData();
    void initUpDateTodoReward();
    void refreshGuide();
    void showLessons();
    void btnChallengeCallBack(); // collects all harvests
    void updategetReousourceTime();

    HeaderColumn &column;
    HeaderEntry &help, &todo, &collect, &guide;
    std::int64_t CanGetTime = 0; // seconds until the next harvest
    Subscription resourceTime;
};
