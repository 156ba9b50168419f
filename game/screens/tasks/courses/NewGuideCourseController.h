#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"

// One course, as the game's web side tells it. While that doesn't answer, it is asked ever more rarely.
class NewGuideCourseController : public SimpleControllerBase
{
public:
    explicit NewGuideCourseController(ObjectId course = {});

private:
    void loadView() override;
    void onCleanup() override;

    static constexpr double FirstPause = 1, LongestPause = 30;
    const int course;
    double pause = FirstPause; // before the next try
};
