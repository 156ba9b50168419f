#pragma once
#include "game/core/ObjectId.h"
#include "game/screens/tasks/TaskPage.h"

// One course, as the game's web side tells it.
class NewGuideCourseController : public TaskPage
{
public:
    explicit NewGuideCourseController(ObjectId course = {});

private:
    void loadView() override;

    const int course;
};
