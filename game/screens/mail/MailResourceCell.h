#pragma once
#include "engine/text/Label.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// One thing in a mail: its picture, its name and how many. The count is shown as it is given.
class MailResourceCell : public LayoutNode
{
public:
    MailResourceCell(std::int64_t key, const std::string &value);

private:
    Part<Node> img_item{this, "img_item"};
    Part<Label> lab_name{this, "lab_name"}, lab_count{this, "lab_count"};
};
