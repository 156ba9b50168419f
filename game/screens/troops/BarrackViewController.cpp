/*
 * Shows the troops a building trains and, in the stable, the shooting range and the siege
 * workshop, starts the guide for that building.
 */
#include "game/screens/troops/BarrackViewController.h"
#include "game/core/constants/Build_Cate.h"
#include "game/screens/troops/CampProductView.h"

void BarrackViewController::loadView()
{
    addChild(make<CampProductView>(building.ObjectID, room()), 100);
    switch (building.ObjectID) {
    case Build_Cate::Build_Hores:
        return startGuide(op_Hores);
    case Build_Cate::Build_ShootingRange:
        return startGuide(op_Shooting);
    case Build_Cate::Build_Siege:
        return startGuide(op_Siege);
    }
}
