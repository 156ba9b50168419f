#pragma once

// Leads to where a task of the day's list is done, by its number in Build_Cate.
void jumpToTodo(int jumpID);
