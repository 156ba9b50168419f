#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/rules/player/PlayerLT.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <functional>

class SkinStrip;

// The skins of one kind, and what the player can do with the one in the middle: use it, or buy it.
class ExteriorInfoCell : public LayoutNode
{
public:
    using Preview = std::function<void(ExteriorKind, const ExteriorRow &)>;
    ExteriorInfoCell(ExteriorKind, Preview);
    ~ExteriorInfoCell() override;

private:
    void show();
    void showState(const ExteriorRow &);
    void showOffers(const ExteriorRow &, bool shown);
    void use();
    void buy(std::size_t offer);
    const ExteriorRow *chosen() const;

    const ExteriorKind kind;
    const Preview preview;
    Ref<SkinStrip> strip;
    Part<Node> panel_icon{this, "panel_icon"};
    Part<Label> lab_title{this, "lab_title"}, lab_number{this, "lab_number"}, lab_name{this, "lab_name"},
        lab_desc{this, "lab_desc"};
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
    Part<Button> btn_use{this, "btn_use"}, btn_buy1{this, "btn_buy1"}, btn_buy2{this, "btn_buy2"};
};
