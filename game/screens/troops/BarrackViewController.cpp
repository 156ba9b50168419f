#include "game/screens/troops/BarrackViewController.h"
#include "game/core/constants/Build_Cate.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/troops/CampProductView.h"

void BarrackViewController::loadView()
{
    addChild(make<CampProductView>(building.ObjectID, room()), 100);
    switch (building.ObjectID) {
    case Build_Cate::Build_Hores:
        return newGuideMgr().startGuide(op_Hores);
    case Build_Cate::Build_ShootingRange:
        return newGuideMgr().startGuide(op_Shooting);
    case Build_Cate::Build_Siege:
        return newGuideMgr().startGuide(op_Siege);
    }
}
