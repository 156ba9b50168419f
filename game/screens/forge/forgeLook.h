#pragma once
#include "engine/widget/Panel.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/SingleTableCon.h"

class TableViewController;
struct BagEntry;

// What the smithy's pages have in common.

// Pieces, gems or materials, four in a row.
std::vector<TableRow> fourInARow(std::vector<TableRow> cells);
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
