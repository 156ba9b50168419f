#pragma once
#include "engine/widget/ScrollView.h"
#include "game/rules/player/PlayerLT.h"
#include <functional>
#include <vector>

// Skins side by side. The one in the middle is chosen; its neighbours shrink and fade away from it.
class SkinStrip : public ScrollView
{
public:
    SkinStrip(Size, ExteriorKind);

    int chosen() const { return middle; } // from 0
    void choose(int skin, double seconds = 0);
    // The player has bought one, or one has run out.
    void refreshLocks();
    void onChoose(std::function<void()> callback) { chose = std::move(callback); }

private:
    void moved() override;
    void tapped(const Touch &) override;
    void arrange();
    double slot() const;
    int nearest() const;

    const ExteriorKind kind;
    int count = 0, middle = 0;
    std::vector<Ref<Node>> locks; // one on each skin, seen while it isn't the player's
    std::function<void()> chose;
};
