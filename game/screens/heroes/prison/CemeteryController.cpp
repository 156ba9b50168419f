#include "game/screens/heroes/prison/CemeteryController.h"

#include "game/core/constants/measures.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/prison/CemeteryCellLayer.h"

void CemeteryController::loadView()
{
    BuildingBaseController::loadView();
    setbtnDeconstructBright();
    empty = make<EmptyListLayer>(EmptyListLayer::Contents{.text = i18n("empty_tip_cemetery")});
    empty->setName("empty");
    empty->setAnchor(0.5, 1);
    empty->setPosition(width() / 2, room().height - BgBottomHeight);
    addChild(empty, 100);
    list = make<TableViewController>(Size{width(), room().height - 2 * BgBottomHeight},
                                     [this] { return GetAllResourceCell(); });
    list->setName("list");
    list->setPosition(0, BgBottomHeight);
    addChild(list, 100);

    // The list follows the heroes' own news, so a row needn't ask for it.
    for (const auto event : {event_relive_hero_success, event_heroSkill_Update})
        gViewEvent().on(this, event, [this] { list->refreshWithLine(); });
    newGuideMgr().startGuide(op_Cemetery);
}

// It has only one level.
void CemeteryController::viewDidLoad()
{
    BuildingBaseController::viewDidLoad();
    part<Button>("btn_upgrade").setEnabled(false);
}

TableViewController::Rows CemeteryController::GetAllResourceCell()
{
    TableViewController::Rows rows;
    for (const HeroItem *hero : heroMgr().GetHeroListByState(HeroState::Dead))
        rows.push_back(tableRow<CemeteryCellLayer>(hero->id));
    empty->setVisible(rows.empty());
    return rows;
}
