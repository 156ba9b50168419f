#pragma once
#include "game/ui/UIViewController.h"

// A page in the shrine where boosts are asked for.
class BoostPage : public SimpleControllerBase
{
protected:
    BoostPage() : SimpleControllerBase("shrine.csb") {}
};
