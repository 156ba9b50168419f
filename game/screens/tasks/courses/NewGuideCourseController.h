#pragma once
#include "game/screens/tasks/TaskPage.h"
#include "game/screens/tasks/tasksPages.h"

// One course, as the game's web side tells it.
class NewGuideCourseController : public TaskPage
{
public:
    explicit NewGuideCourseController(CourseNo);

private:
    void loadView() override;

    const int course;
};
