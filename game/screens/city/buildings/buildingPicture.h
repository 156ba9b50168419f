#pragma once
#include "game/core/ObjectId.h"

class Node;

// A building as it looks at a level, in the middle of the frame and as large as it allows.
void showBuilding(Node &frame, std::int64_t kind, int level);
// The window that tells what each of its levels brings.
void showBuildingInfo(ObjectId building);
// The large picture of what a building makes.
const char *resourcePicture(std::int64_t resource);
