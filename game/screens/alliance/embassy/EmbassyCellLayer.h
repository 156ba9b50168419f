#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/screens/alliance/PlayerRow.h"

// One reinforcement in the embassy: the other player, the troops, and the way to end it.
class EmbassyCellLayer : public PlayerRow
{
public:
    static constexpr double Height = 112;

    EmbassyCellLayer();
    void setData(const EmbassyDetail &);

private:
    void fill(const PlayerData *) override;
    void showTroops() const;
    void askToEnd() const;

    EmbassyDetail detail;
    Part<Sprite> img_post{this, "img_post"};
    Part<Label> lab_name{this, "lab_name"}, lab_troops{this, "lab_troops"}, lab_state{this, "lab_state"};
    Part<Button> btn_look{this, "btn_look"}, btn_action{this, "btn_action"};
};
