/*
 * Adds the healing view before starting the guide, because building it registers the heal button.
 */
#include "game/screens/troops/HospitalViewController.h"
#include "game/screens/troops/HealingView.h"

void HospitalViewController::loadView()
{
    addChild(make<HealingView>(room()), 100);
    startGuide(op_Hospital);
}
