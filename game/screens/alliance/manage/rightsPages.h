#pragma once
#include "game/rules/alliance/AllianceRights.h"
#include "game/screens/alliance/manage/ManagePage.h"

// The four posts of an alliance; each leads to its rights.
class AlianceRightController : public ManagePage
{
private:
    void loadView() override;
};

// All that can be done in an alliance, and whether this post may.
class AllianceRightInfoController : public ManagePage
{
public:
    explicit AllianceRightInfoController(PositionNum post) : post(post) {}

private:
    void loadView() override;

    const int post;
};
