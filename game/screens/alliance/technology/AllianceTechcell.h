#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/ProgressBar.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

struct AllianceTechnology;

// A technology of the alliance: what it gives, and its experience or the time for which it still works.
class AllianceTechcell : public LayoutNode
{
public:
    static constexpr double Height = 155;

    AllianceTechcell();
    void setData(std::int64_t technologyID);

private:
    void showButtons(const AllianceTechnology *);
    void showProgress(const AllianceTechnology *);
    template <class Window>
    void open() const;

    std::int64_t id = 0;
    double upperPlace = 0, lowerPlace = 0; // of the buttons
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_level{this, "lab_level"}, lab_name{this, "lab_name"}, lab_effect{this, "lab_effect"},
        lab_exp{this, "lab_exp"};
    Part<ProgressBar> bar_exp{this, "bar_exp"};
    Part<TimeLoadingBarBase> bar_buff{this, "bar_buff"};
    Part<Panel> btn_check{this, "btn_check"};
    Part<Button> btn_activate{this, "btn_activate"}, btn_upgrade{this, "btn_upgrade"};
};
