/*
 * Builds a menu of rankings whose tabs switch between players and alliances, and readies the hero
 * showcase in the background. On event_hero_rank_back, prepareShowcase asks for the first hero not
 * yet in fetched; heroArrived notes the answer and calls it again. So the heroes are asked for one
 * by one, with awaited naming the open question. A tap sets entered, which lets the same chain end
 * by opening the showcase.
 */
#include "game/screens/rankings/RankController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/rules/rankings/rankingKinds.h"
#include "game/screens/rankings/HeroRankLayer.h"
#include "game/screens/rankings/ThroneHeroView.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/TabBar.h"

void RankController::loadView()
{
    setTitle(i18n("rank_title"));
    load("rank_menu.csb");
    part<TabBar>("tabs").setTitle({i18n("rank_title_person"), i18n("rank_title_alliance")},
                                  [this](int tab) { showMenu(tab == 1 ? RL_PowerRank_PID : RL_PowerRank); });
    showMenu(RL_PowerRank_PID);

    gViewEvent().on(this, event_hero_rank_back, [this] { prepareShowcase(); });
    gViewEvent().on(this, event_hero_data_back, [this](const OtherHeroBack &news) { heroArrived(news); });
    rankingMgr().ReqRankingList(RL_HeroPowerRank);
    rankingMgr().ReqRankingList(RL_THRONE_WAR_WIN_PID);
}

void RankController::showMenu(RankingListType base)
{
    // Must stand in the order of RankedBy, as the loop turns each index into a measure:
    // rank_kill.png at index 1 goes with RankedBy(1).
    constexpr const char *icons[] = {"rank_power.png",  "rank_kill.png", "rank_destroy.png",
                                     "rank_attack.png", "rank_win.png",  "rank_winrate.png"};
    std::vector<MenuEntry> entries;
    for (int measure = 0; const char *icon : icons) {
        const RankingListType kind = rankingBy(RankedBy(measure++), base);
        entries.push_back({rankingTitle(kind), icon, [kind] { openRanking(kind); }});
    }
    if (base == RL_PowerRank) {
        entries.push_back(
            {i18n("rank_Castle"), "rank_throne.png", [] { openRanking(RL_THRONE_WAR_WIN_AID); }});
    } else {
        entries.push_back({i18n("rank_Castle"), "rank_throne.png", [this] { openKings(); }});
        entries.push_back({i18n("rank_hero"), "rank_hero.png", [this] { enterShowcase(); }});
    }
    menu->setItemList(entries);
}

void RankController::openKings()
{
    // A podium needs at least one row, so without kings the plain ranking opens instead.
    Podium::Rows kings = rankingMgr().bestOf(RL_THRONE_WAR_WIN_PID, Podium::Places);
    if (kings.empty())
        return openRanking(RL_THRONE_WAR_WIN_PID);
    openOver<ThroneHeroView>(std::move(kings));
}

void RankController::enterShowcase()
{
    // Without rows entered stays false, so a list that comes later doesn't open the page by
    // itself.
    if (rankingMgr().bestOf(RL_HeroPowerRank, 1).empty())
        return;
    entered = true;
    prepareShowcase();
}

// One hero after the other.
void RankController::prepareShowcase()
{
    Podium::Rows best = rankingMgr().bestOf(RL_HeroPowerRank, Podium::Places);
    for (const tutorial::RankingPB &row : best) {
        const RankedHero hero{row.id(), ObjectId(row.heroobject())};
        if (fetched.contains(hero))
            continue;
        if (entered && isRunning()) // not over what he does meanwhile
            WaitingView::startWaiting();
        if (std::exchange(awaited, hero) != hero || entered) // who taps waits for a question of his own
            heroMgr().ReqOtherHeroInfo(hero.first, hero.second);
        return;
    }
    // Reached once every row is in fetched. The exchange clears entered, so a later
    // event_hero_rank_back doesn't open the page a second time.
    if (std::exchange(entered, false) && !best.empty())
        openOver<HeroRankLayer>(std::move(best));
}

void RankController::heroArrived(const OtherHeroBack &news)
{
    // An answer about another hero is ignored, and so is one that comes when nothing is awaited,
    // since an empty optional equals no value.
    if (awaited != RankedHero{news.playerID, news.heroID})
        return;
    fetched.insert(*std::exchange(awaited, std::nullopt));
    prepareShowcase();
}
