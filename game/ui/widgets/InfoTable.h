#pragma once
#include "engine/tree/Node.h"
#include "game/core/InfoSection.h"
#include "game/ui/widgets/tableColumns.h"
#include <string>
#include <vector>

// The head of a table: a title for each column.
class MoreInfoTab : public Node
{
public:
    MoreInfoTab(double width, const std::vector<std::string> &titles, std::vector<TableColumn> = {});
};

// A table with as many rows as it has data, to be put into a list. Its columns follow getGap() unless they
// are given.
class NewForm : public Node
{
public:
    struct Look {
        double viewWidth = 400;
        std::int64_t curLv = 0;
        std::vector<int> invalid;
        bool isProperty = false; // the third column holds bonuses
    };
    NewForm(const std::vector<InfoRow> &, const Look &, std::vector<TableColumn> = {});

private:
    Ref<Node> makeRow(const InfoRow &, const Look &, const std::vector<TableColumn> &) const;
};
