#pragma once
#include "game/core/ObjectId.h"
#include "game/core/constants/rankings.h"
#include "game/screens/rankings/RankPage.h"
#include "game/ui/widgets/MenuCell.h"
#include <optional>
#include <set>

struct OtherHeroBack;

// The way into the rankings of players and of alliances. While the player chooses, it fetches what the three
// strongest heroes wear.
class RankController : public RankPage
{
private:
    using RankedHero = std::pair<std::int64_t, ObjectId>; // with its owner

    void loadView() override;
    void showMenu(RankingListType base);
    void openKings();
    void enterShowcase();
    void prepareShowcase();
    void heroArrived(const OtherHeroBack &);

    std::set<RankedHero> fetched;
    std::optional<RankedHero> awaited;
    bool entered = false; // the showcase opens with the last hero
    Part<MenuScrollView> menu{this, "menu"};
};
