#include "game/screens/marches/search/FindMonsterController.h"
#include "game/core/text/I18n.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/ui/UINavigationController.h"

void FindMonsterController::loadView()
{
    setTitle(i18n("btn_title_search"));
    load("find_page.csb");
    bar = make<FindBottomLayer>(FindBottomLayer::Info{.callback = [this] {
        list->beginAtTop();
        refreshTimeView();
    }});
    panel_bar->addChild(bar);
    tabs->setTitle({i18n("monster_title"), i18n("items_type_resource"), i18n("find_cities")},
                   [this](int tab) { btnTabCheck(FindBottomLayer::Mode(tab)); });
    tabs->switchTab(first);
    every(1, [this] { refreshTimeView(); });
}

void FindMonsterController::btnTabCheck(FindBottomLayer::Mode tab)
{
    Node &shown = panel_lists->show(tab, [&](Size room) { return makeList(tab, room); });
    list = static_cast<FindListLayer *>(&shown);
    bar->setBottomData(tab);
    refreshTimeView();
}

Ref<FindListLayer> FindMonsterController::makeList(FindBottomLayer::Mode tab, Size room)
{
    if (tab == FindBottomLayer::Resources)
        return make<FindResourceLayer>(room);
    if (tab == FindBottomLayer::Cities)
        return make<FindCityLayer>(room);
    return make<FindMonsterLayer>(room, [this] { closePage(*this); });
}

void FindMonsterController::refreshTimeView()
{
    const std::int64_t left = mapSearchMgr().waitingTime();
    bar->setButton(left == 0, i18n("search_again_btn_title") + (left ? " " + std::to_string(left) : ""));
}
