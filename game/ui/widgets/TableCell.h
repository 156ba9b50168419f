#pragma once
#include "engine/layout/Parts.h"
#include <optional>
#include <string>
#include <string_view>
#include <vector>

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
    // Becomes as large as the layout, or the layout as large as asked. In Arabic the named nodes keep their
    // places. The layout's root comes back.
    Node &UseCSBFile(std::string_view file, const std::vector<std::string> &kept = {});
    Node &UseCSBFile(std::string_view file, std::optional<Size>, const std::vector<std::string> &kept = {});
};
