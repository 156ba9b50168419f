#pragma once
#include "engine/layout/Parts.h"
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A node that stands in a layout file, such as a row of a list, a bar or a panel:
//
//     class PushCell : public LayoutNode
//     {
//     public:
//         PushCell() { UseCSBFile("push_cell.csb"); }
//         void setData(const PushChoice &choice) { lab_push->setText(nameOf(choice)); }
//
//     private:
//         Part<Label> lab_push{this, "lab_push"};
//     };
class LayoutNode : public Node, public Parts
{
protected:
    // Becomes as large as the layout, or the layout as large as asked. In Arabic the named nodes keep their
    // places. The layout's root comes back.
    Node &UseCSBFile(std::string_view file, const std::vector<std::string> &kept = {});
    Node &UseCSBFile(std::string_view file, std::optional<Size>, const std::vector<std::string> &kept = {});
};
