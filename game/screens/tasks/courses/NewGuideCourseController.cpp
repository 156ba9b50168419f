/*
 * Shows a single course as a web page under the course's name, and passes numbers from that page
 * on to openModuleById.
 */
#include "game/screens/tasks/courses/NewGuideCourseController.h"
#include "game/core/constants/tasks.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/ui/WebPage.h"
#include "game/ui/screenJumps.h"

// A default CourseNo means that none was chosen, and FirstCourse takes its place.
NewGuideCourseController::NewGuideCourseController(CourseNo chosen)
    : course(chosen != CourseNo() ? int(chosen) : FirstCourse)
{
    setTitle(DescriptionLT::GetName(course));
}

void NewGuideCourseController::loadView()
{
    const auto web = make<WebPage>(room(), CourseMgr::addressOf(course), true);
    web->setName("WebView");
    web->onNumber = openModuleById; // the page that the course is about
    addChild(web, 100);
}
