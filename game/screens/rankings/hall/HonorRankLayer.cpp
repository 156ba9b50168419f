/*
 * Lists the groups of the rule table as a menu and opens a group's page when its firsts arrive.
 * The menu is drawn at once with whatever places are known, and drawn again when
 * event_honor_detail_back brings the player's own. A tap goes through askForFirsts, and the answer
 * comes back as event_honor_first_back to openGroup.
 */
#include "game/screens/rankings/hall/HonorRankLayer.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/screens/rankings/hall/HonorItemList.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

namespace
{
// A target without a finish and a finish without a place both count as none.
bool holdsPlace(const HonorTarget &target)
{
    const HonorPlace *own = taskMgr().ownHonorPlace(target.HonorID);
    return own && own->ranking > 0;
}

void askForFirsts(int group)
{
    WaitingView::startWaiting();
    taskMgr().RequestFirstList(group);
}
}

HonorRankLayer::HonorRankLayer(Size area) : MenuScrollView(area)
{
    setName("honor_groups");
    showGroups();
    // Both listeners are set before the request goes out, so its answer can't be missed.
    gViewEvent().on(this, event_honor_detail_back, [this] { showGroups(); });
    gViewEvent().on(this, event_honor_first_back, [this](const HonorFirsts &firsts) { openGroup(firsts); });
    taskMgr().RequestHonorDetailList(playerMgr().GetPlayerid());
}

void HonorRankLayer::showGroups()
{
    std::vector<MenuEntry> entries;
    for (const auto &[group, targets] : HonorLT::getHonorList())
        entries.push_back({DescriptionLT::GetName(group), DescriptionLT::GetIcon(group),
                           [id = group] { askForFirsts(id); },
                           int(std::ranges::count_if(targets, holdsPlace))});
    setItemList(entries, layouts().make("honor_banner.csb"));
}

void HonorRankLayer::openGroup(const HonorFirsts &firsts)
{
    // HonorItemList looks the group up with at(), which would throw for an unknown one. An answer
    // that comes while this layer isn't running is dropped.
    if (isRunning() && HonorLT::getHonorList().contains(firsts.type))
        openOver<HonorItemList>(firsts);
}
