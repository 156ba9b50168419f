/*
 * Passes the same handlers to the rules of each task group.
 */
#include "localserver/tasks/tasks.h"

void tasksRules(Handlers &on)
{
    empireTaskRules(on);
    medalRules(on);
    questRules(on);
    todoRules(on);
    challengeRules(on);
    courseRules(on);
}
