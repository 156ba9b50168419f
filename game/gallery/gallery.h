#pragma once
#include "engine/tree/Node.h"
#include <optional>

// Every shared widget with sample data, for whoever puts a page together: bars, rows and
// texts, a tab each; 4 opens a window.
Ref<Node> makeGallery(int tab = 1, std::optional<Size> room = std::nullopt);
