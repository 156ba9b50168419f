#pragma once
#include "engine/anim/Armature.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/core/constants/chests.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// A chest that costs nothing. It hops while it can be opened, and asks the server once its lid is up.
class SystemChestCell : public LayoutNode
{
protected:
    struct Look {
        const char *name, *icon, *animation;
        std::string movements; // how their names begin
    };
    SystemChestCell(ChestsType, Look);

    // Shows what the chest waits for, and says whether it can be opened.
    virtual bool showCondition() = 0;
    virtual void tappedTooEarly() {}
    void initData();
    void tapped();

    Part<Label> lab_condition{this, "lab_condition"};
    Part<Panel> btn_chest{this, "btn_system_chest"};

private:
    const ChestsType type;
    const std::string movements;
    bool isCanOpen = false, isOpening = false;
    Ref<Armature> chest;
    Part<Sprite> img_icon{this, "img_icon"};
};

// Two of them come each day.
class FreeChestsCell : public SystemChestCell
{
public:
    FreeChestsCell();

private:
    bool showCondition() override;
    void tappedTooEarly() override;
};

// Victories fill it with points; once opened, it rests for a while.
class IntegralChestsCell : public SystemChestCell
{
public:
    IntegralChestsCell();

private:
    bool showCondition() override;
    void tappedTooEarly() override;
};
