#pragma once
#include "game/ui/WindowBase.h"

// Tells a player without an alliance what one is good for. A tap beside it closes it, too.
class NotJoinAllianceView : public WindowBase
{
public:
    NotJoinAllianceView();
    void closeWindow() override;
};
