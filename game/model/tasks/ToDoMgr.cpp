#include "game/model/tasks/ToDoMgr.h"

#include "game/core/ModuleMgr.h"

ToDoMgr &toDoMgr()
{
    return sharedMgr<ToDoMgr>();
}
