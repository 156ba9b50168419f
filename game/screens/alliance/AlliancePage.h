#pragma once
#include "game/ui/UIViewController.h"

// A page in the alliance's war tent.
class AlliancePage : public SimpleControllerBase
{
protected:
    AlliancePage() : SimpleControllerBase("war_tent.csb") {}
};
