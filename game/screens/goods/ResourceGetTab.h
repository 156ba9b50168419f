#pragma once
#include "game/ui/widgets/TabBar.h"

// The five resources in a row, with what the player has of each.
class ResourceGetTab : public TabBarFiveBtnLayer
{
public:
    // For anything that is none of the five, the first one is chosen.
    ResourceGetTab(int resource, Listener);
    void refreshPlayerProperty();
    int resource() const;
    Node *getResImg(int resource) const;
};
