#pragma once
#include "engine/tree/Node.h"

// The gallery's tabs, each as large as its room.
Ref<Node> barsSection(Size room);
Ref<Node> rowsSection(Size room);
Ref<Node> textsSection(Size room);
// Opens each kind of window and message.
Ref<Node> windowsSection(Size room);
// What the player has under way on the server, to speed up and to call off.
Ref<Node> timesSection(Size room);

// By its place in the windows' list, from 1.
void openSampleWindow(int number);
