#include "game/screens/troops/HospitalViewController.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/troops/HealingView.h"

void HospitalViewController::loadView()
{
    addChild(make<HealingView>(room()), 100);
    newGuideMgr().startGuide(op_Hospital);
}
