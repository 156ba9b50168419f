#pragma once
#include "engine/tree/Node.h"

// The three players with the most points, each as his hero; or the word that there are none yet.
Ref<Node> makeHallTab(Size);
