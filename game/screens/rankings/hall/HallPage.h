#pragma once
#include "game/ui/UIViewController.h"

// A page of the hall of fame, in its gallery of statues.
class HallPage : public SimpleControllerBase
{
protected:
    HallPage() : SimpleControllerBase("statue_gallery.csb") {}
};
