/*
 * Lists the player's standing in the hall above what it brings him. The constructor shows the
 * panels for no rank and sends two requests; on event_playTime_back careerArrived fills the career
 * panel and looks up the band for his rank and score. The sections below it are rebuilt only when
 * that band changes.
 */
#include "game/screens/rankings/hall/HallPrivilegelayer.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/screens/rankings/hall/hallPointWindows.h"
#include "game/screens/rankings/hall/privilegeDetailLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/SubTitle.h"
#include <algorithm>

namespace
{
Ref<Node> header(const char *name, const std::string &title, std::function<void()> help = nullptr)
{
    auto strip = make<SubTitleBase>();
    strip->setName(name);
    strip->setData(title, std::move(help));
    return strip;
}
}

HallPrivilegelayer::HallPrivilegelayer(Size area) : ListView(area), career(layouts().make("hall_career.csb"))
{
    setName("privileges");
    setGap(6);
    addItem(header("head_points", i18n("hall_RankingOfPoint"),
                   [] { make<HallPointLayer>()->open(Layer::UpperWindows); }));
    addItem(career);
    showSections(nullptr);

    gViewEvent().on(this, event_playTime_back, [this] { careerArrived(); });
    taskMgr().RequestHonorDetailList(playerMgr().GetPlayerid());
    taskMgr().RequestPlayTime();
}

void HallPrivilegelayer::careerArrived()
{
    const HallPoints own = *taskMgr().getMyHallPointInfo();
    nowRank = HonorLT::getHonorLevel(own.ranking);
    followPlayTime(career->part<Label>("lab_time"), own.duration);
    career->part<Label>("lab_ranking").setText(std::to_string(own.ranking));
    career->part<Label>("lab_score").setText(convertkDecimalStyle(own.score));
    const HallBand *band = HonorLT::bandEnjoyed(own.ranking, own.score);
    // Bands are compared by address; the same one again leaves the sections as they are.
    if (std::exchange(enjoyed, band) != band)
        showSections(band);
}

void HallPrivilegelayer::showSections(const HallBand *band)
{
    // Clears from the end until career is last, so career must be in the list before the first
    // call; without it the loop would not find its stop.
    while (items().back() != career)
        removeItem(*items().back());
    addItem(header("head_reward", i18n("week_reward")));
    addItem(band ? weeklyRewardPanel(*band) : layouts().make("hall_no_rank.csb"));
    // The level is read at the tap, so one that changes without a new band still counts; 0 becomes
    // 1.
    addItem(header("head_privileges", i18n("hall_RankingPrero"),
                   [this] { openOver<privilegeDetailLayer>(std::max(1, nowRank)); }));
    addItem(band ? privilegesPanel(*band) : layouts().make("hall_no_rank.csb"));
}
