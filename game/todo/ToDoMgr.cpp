#include "game/todo/ToDoMgr.h"

#include "game/core/ModuleMgr.h"

ToDoMgr &toDoMgr()
{
    return sharedMgr<ToDoMgr>();
}
