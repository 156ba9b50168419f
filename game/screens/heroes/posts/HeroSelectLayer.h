#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"
#include "game/core/ObjectId.h"
#include "game/core/ViewEvent.h"
#include "game/screens/heroes/HeroIconCell.h"
#include <functional>
#include <optional>
#include <vector>

inline constexpr ViewEvent<ObjectId> event_Select_Hero_Post; // this hero has got another post

// The places for heroes in a city, side by side in the order of postList: who holds each, which are free and
// which are still locked. Slots count from 1. On the player's own strip a free place leads to the choice of a
// hero for it.
class HeroSelectLayer : public LayoutNode
{
public:
    using Slots = std::vector<std::optional<HeroFace>>;

    explicit HeroSelectLayer(bool isOwn);

    // A hero was selected: by a tap or by new heroes (isClick), or because its host turned to it.
    void onSelect(std::function<void(int slot, bool isClick)> listener) { selected = std::move(listener); }
    // One for each slot that is open. Selects that slot's hero or the nearest before it, else the first.
    void refreshHeroList(const Slots &, int slot = 0);
    void scrollToEvent(int slot);

private:
    struct Place {
        Ref<Panel> empty;
        Ref<HeroIconCell> hero;
    };

    void addPlaces(int count);
    void fill(int slot, const std::optional<HeroFace> &);
    void select(int slot, bool isClick);
    void autoScroll_(int slot);
    void goFightHeroEvent(int slot) const;
    void pointAtFreePost();

    const bool isOwn;
    int unlocked = 0;
    std::vector<Place> places;
    int current = 0;
    std::function<void(int, bool)> selected;

    Part<ScrollView> scroll_heroes{this, "scroll_heroes"};
    Part<Button> btn_more{this, "btn_more"};
};
