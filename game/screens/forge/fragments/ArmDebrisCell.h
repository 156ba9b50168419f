#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/rules/troops/TroopLT.h"
#include "game/ui/widgets/LayoutNode.h"

// The fragments of a kind of troops: how far they are from unlocking it, or from its next level.
class ArmDebrisCell : public LayoutNode
{
public:
    ArmDebrisCell();
    void setData(const TroopLT::Entry &);

protected:
    void showFragment(std::int64_t debris, int rank, bool isUnlocked);
    // Nothing that the player can do with fragments.
    void showShut();

    Part<Button> btn_icon{this, "btn_icon"};
    Part<ProgressBar> bar_count{this, "bar_count"};

private:
    void showUnlocking();
    void showStrengthening();
    void iconTapped() const;
    void barTapped() const;
    bool waitsForFragments() const;
    void openInfo() const;

    TroopLT::Entry entry;
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Node> img_lock{this, "img_lock"}, img_shine{this, "img_shine"}, img_up{this, "img_up"};
    Part<Label> lab_level{this, "lab_level"}, lab_value{this, "lab_value"};
    Vec2 arrowRest;
};

// The same for a kind that nobody can have yet.
class NotOpenArmDebrisCell : public ArmDebrisCell
{
public:
    NotOpenArmDebrisCell();
    void setData(std::int64_t debris);
};
