/*
 * Connects the task screens to the rest of the game. It registers how each page is built, plainly
 * or about an argument, and listens for news from the two managers: achievements become medal
 * popups and to-do news opens the adviser.
 */
#include "game/core/constants/jumps.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/tasks/TaskViewController.h"
#include "game/screens/tasks/adviser/AdviserDialogue.h"
#include "game/screens/tasks/courses/NewGuideCourseController.h"
#include "game/screens/tasks/courses/TutorialController.h"
#include "game/screens/tasks/empire/MainTaskController.h"
#include "game/screens/tasks/quests/DaliyTaskController.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/screens/tasks/todo/ToDoController.h"
#include "game/screens/tasks/wall/GetMedalView.h"
#include "game/screens/tasks/wall/WallController.h"
#include "game/ui/pages.h"
#include "game/ui/popWinManagerController.h"

namespace
{
void celebrate(const TaskChange &change)
{
    // One change may carry several achievements, and each gets its own popup. The view is built
    // only when the queue calls the function, hence the id captured by value.
    for (const int achievement : change.achievement)
        popupQueue().addAfterGuide([achievement] { return make<GetMedalView>(achievement); });
}
}

void tasksScreens()
{
    addPages({
        {TasksPage, plainPage<TaskViewController>, int(module_task)},
        {MainTaskPage, plainPage<MainTaskController>},
        {DailyTaskPage, pageAbout<DaliyTaskController>},
        {ToDoPage, plainPage<ToDoController>},
        {WallPage, pageAbout<WallController>},
        {TutorialPage, plainPage<TutorialController>},
        {NewGuideCoursePage, pageAbout<NewGuideCourseController>},
    });
    // No page owns these two listeners, so they are detached instead of being tied to one.
    taskMgr().addModuleEventListener(celebrate).detach();
    toDoMgr().addModuleEventListener(AdviserDialogue::open).detach();
}
