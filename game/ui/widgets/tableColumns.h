#pragma once
#include <vector>

// A column of an information table: where its middle stands, and how wide it is.
struct TableColumn {
    double point = 0, width = 0;
};

// With two or three columns, the one at the beginning (at the end when reversed) is narrow and holds names
// or levels; more share the width.
std::vector<TableColumn> getGap(double width, int count, bool reversed = false);
// Three, of which the first has half of the width, for names with pictures.
std::vector<TableColumn> besidePictures(double width);
