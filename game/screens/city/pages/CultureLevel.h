#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/ui/widgets/LayoutNode.h"

// The city's culture: how high it stands, what that does to the output, and what it costs to bring it back.
class CultureLevel : public LayoutNode
{
public:
    explicit CultureLevel(Size);

private:
    void refreshCulLevel();
    void sendResumeEvent();

    std::int64_t price = 0;
    Part<Label> lab_culture{this, "lab_culture"}, lab_output{this, "lab_output"},
        lab_resume{this, "lab_resume"}, lab_gold{this, "lab_gold"};
    Part<ProgressBar> bar_culture{this, "bar_culture"};
    Part<Button> btn_more{this, "btn_more"}, btn_gold_resume{this, "btn_gold_resume"};
};
