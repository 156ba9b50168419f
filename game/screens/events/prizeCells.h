#pragma once
#include "game/core/ObjectCount.h"
#include "game/core/tables/TableCell.h"
#include "game/screens/goods/ItemCellLayer.h"

// A prize that tells its name and count when tapped, in a square of this side.
Ref<GetItemCellLayer> prizeCell(ObjectCount, double side, bool withCount = false);
void showPrize(GetItemCellLayer &, ObjectCount, double side);
// Row by row from the top, in a node as wide as asked and as high as they need.
Ref<Node> prizeGrid(const ObjectCounts &, double width, int columns, double rowHeight,
                    bool withCount = false);
