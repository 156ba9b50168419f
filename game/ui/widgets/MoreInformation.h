#pragma once
#include "game/core/InfoSection.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/tableColumns.h"
#include <vector>

class ListView;

// The window behind the question marks: explains a building, a technology, a hero or a rule.
//   make<MoreInformation>(MoreInformation::Contents{{.title = name},
//   MoreInfoLogic::GetMoreInfo(id)})->open();
class MoreInformation : public WindowBase
{
public:
    struct Contents {
        WindowFrame frame;             // as large as most, unless it says more than its title
        std::vector<InfoSection> info; // of one section only the table scrolls
        std::int64_t oid = 0;          // the building that is explained
        // Columns of equal width, or of three the first as the narrow one.
        bool evenColumns = false;
    };
    explicit MoreInformation(const Contents &);

private:
    std::vector<TableColumn> columns(int count, bool isReversal) const;

    std::int64_t oid;
    bool evenColumns;
};
