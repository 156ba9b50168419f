#pragma once
#include "game/core/InfoSection.h"
#include <vector>

class ListView;
class Node;

// Writes a table on a sheet of parchment, in place of what stood there: its head stays while its rows scroll,
// and they stay where the player has scrolled them. The columns share the width by their weights, if these
// are given. In a table of properties the third is green.
ListView &fillPaper(Node &paper, const InfoSection &, const std::vector<double> &weights = {},
                    bool isProperty = false);
