#pragma once
#include "engine/layout/Parts.h"

// A cell that stands in a layout file, for lists and windows:
//
//     class ItemsCell : public TableCell
//     {
//     public:
//         ItemsCell() { UseCSBFile("itemscell.csb"); }
//         void setData(const Item &item) { lab_name->setText(item.name); }
//
//     private:
//         Part<Label> lab_name{this, "lab_name"};
//     };
class TableCell : public Node, public Parts
{
protected:
    // Becomes as large as the layout. In Arabic the named nodes keep their places.
    void UseCSBFile(std::string_view file, const std::vector<std::string> &kept = {});
};
