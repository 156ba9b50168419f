#pragma once

// What happened to a manager's data.
enum class OperateType { ADD, CHANGE, REMOVE, REFRESHLIST, INSERT, UPDATE };
