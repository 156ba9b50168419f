#pragma once
#include "engine/widget/Panel.h"
#include "game/core/ObjectId.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/SingleTableCon.h"
#include <string>
#include <vector>

class TableViewController;
struct BagEntry;

// What the smithy's pages have in common.

// Pieces, gems or materials, four in a row.
std::vector<TableRow> fourInARow(std::vector<TableRow> cells);
// What the player has chosen in a grid, at first the first thing. It stays chosen wherever it lies by now;
// once he has none of it, what lies in its place is chosen.
struct GridChoice {
    ObjectId thing;
    std::size_t place = 0;

    // Nothing: the grid is empty.
    const BagEntry *among(const std::vector<BagEntry> &);
};
// Another cell is the chosen one: those in view are filled anew where they stand.
void moveMark(TableViewController &);
// The tabs of the three posts for which equipment is made.
std::vector<std::string> postTabs();
// Shows for which post a piece is made, on the "panel_post" of a layout.
void showPost(Node &layout, std::int64_t equipment);
std::string postNameOf(std::int64_t equipment);
// "Level 3 Ruby".
std::string levelAndName(int level, std::int64_t ObjectID);
// The chosen gem or material, on the strip that a layout includes.
void showDescription(Node &layout, const BagEntry &);
// A thing in the frame of its quality: the panel is the frame, its "img_icon" the picture.
void showFramed(Panel &frame, std::int64_t ObjectID);
