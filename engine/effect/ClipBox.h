#pragma once
#include "engine/tree/Node.h"

// Shows its children only inside its own rectangle, also when it is turned, and lets no touch through
// to what is hidden.
class ClipBox : public Node
{
public:
    ClipBox() = default;
    explicit ClipBox(Size size) { setSize(size); }
    bool clips() const override { return true; }
};
