#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/rules/alliance/AllianceLT.h"
#include "game/ui/widgets/LayoutNode.h"
#include <vector>

// A scale with gifts along it. Those that the alliance has reached shake until they are claimed; the others
// tell what they hold.
class WelfareBar : public LayoutNode
{
public:
    // Keys of texts.
    struct Words {
        const char *title, *description, *value;
    };
    WelfareBar(alliancePayType, Words);

private:
    void addStep(std::size_t step);
    void fill();
    void tapped(std::size_t step);

    const alliancePayType kind;
    const Words words;
    const std::vector<AllianceReward> steps;
    std::vector<Ref<Button>> gifts;
    Part<Label> lab_title{this, "lab_title"}, lab_des{this, "lab_des"}, lab_value{this, "lab_value"};
    Part<Node> panel_scale{this, "panel_scale"};
    Part<ProgressBar> bar_value{this, "bar_value"};
};
