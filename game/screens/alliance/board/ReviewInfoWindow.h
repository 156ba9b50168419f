#pragma once
#include "game/screens/alliance/ChoiceWindow.h"

struct BoardEntry;

// What can be done about an entry of a board and its author. Only the alliance's leaders delete and block.
class ReviewInfoWindow : public ChoiceWindow
{
public:
    ReviewInfoWindow(std::int64_t aid, const BoardEntry &);
};
