/*
 * Typed handles for the task pages, each pairing a name with the argument that opening it takes,
 * so other screens needn't include the controllers.
 */
#pragma once
#include "game/core/constants/objectCateID.h"
#include "game/ui/pages.h"

/* An enum class, so that a plain int is not accepted as a course by mistake. */
enum class CourseNo : int {};

inline constexpr Page<> TasksPage{"TaskViewController"};
inline constexpr Page<> MainTaskPage{"MainTaskController"};
inline constexpr Page<objectCateID> DailyTaskPage{"DaliyTaskController"};
inline constexpr Page<> ToDoPage{"ToDoController"};
inline constexpr Page<PlayerNo> WallPage{"WallController"};
inline constexpr Page<> TutorialPage{"TutorialController"};
inline constexpr Page<CourseNo> NewGuideCoursePage{"NewGuideCourseController"};
