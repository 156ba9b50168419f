#pragma once
#include "game/core/InfoSection.h"
#include "game/ui/WindowBase.h"
#include <vector>

// The window behind the question marks: explains a building, a technology, a hero or a rule.
//   make<MoreInformation>(MoreInformation::Contents{{.title = name},
//   MoreInfoLogic::GetMoreInfo(id)})->open();
class MoreInformation : public WindowBase
{
public:
    struct Contents {
        WindowFrame frame;             // as high as its contents need, and as most unless it says more
        std::vector<InfoSection> info; // of one section only the table scrolls
        std::int64_t oid = 0;          // the building that is explained
        // Columns of equal width, or of three the first as the narrow one. Names with pictures have half of
        // the width.
        bool evenColumns = false;
    };
    explicit MoreInformation(const Contents &);

private:
    struct Piece {
        Ref<Node> node;
        bool scrolls;
    };
    static std::vector<Piece> piecesOf(const Contents &);
    static WindowFrame frameOf(const Contents &, const std::vector<Piece> &);
    MoreInformation(const Contents &, const std::vector<Piece> &);
};
