#pragma once
#include "engine/tree/Node.h"
#include <optional>

// Every shared widget with sample data, for whoever puts a page together. Tabs: 1 bars, 2 rows, 3 texts,
// 4 windows, 5 what is under way. From 6 on a window stands open, in the order of their list.
Ref<Node> makeGallery(int tab = 1, std::optional<Size> room = std::nullopt);
