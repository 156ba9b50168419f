#pragma once
#include "game/ui/UIViewController.h"

// A page in the hall of banners, where the kingdom ranks its rulers.
class RankPage : public SimpleControllerBase
{
protected:
    RankPage() : SimpleControllerBase("banner_hall.csb") {}
};
