#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"

// One course, as the game's web side tells it.
class NewGuideCourseController : public SimpleControllerBase
{
public:
    explicit NewGuideCourseController(ObjectId course = {});

private:
    void loadView() override;

    const int course;
};
