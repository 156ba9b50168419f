#pragma once
#include "game/ui/UIViewController.h"

// A page in the chancery, from which an alliance is managed.
class ManagePage : public SimpleControllerBase
{
protected:
    ManagePage() : SimpleControllerBase("chancery.csb") {}
};
