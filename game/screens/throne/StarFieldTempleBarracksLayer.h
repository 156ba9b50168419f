#pragma once
#include "engine/widget/ScrollView.h"
#include "game/screens/throne/ThronePopup.h"

struct ThroneArmies;

// The throne or one of its barracks: who holds it and for how long, and the king's notice. In war the player
// marches on it from here; in peace it leads to the dynasty.
class StarFieldTempleBarracksLayer : public ThronePopup
{
public:
    explicit StarFieldTempleBarracksLayer(BlockPtr);

private:
    void bindButtons();
    void listen();
    void show() override;
    void showHolder();
    void showButtons();
    void showCountdown();
    void showNotice();
    void mainButtonTapped();
    void showArmies(const ThroneArmies *) const;

    bool isWar() const { return record().status == 1; }

    Ref<Label> lab_notice = make<Label>("", "ink");
    Part<Label> lab_holder{this, "lab_holder"}, lab_alliance{this, "lab_alliance"},
        lab_time_title{this, "lab_time_title"}, lab_time{this, "lab_time"};
    Part<ScrollView> scroll_notice{this, "scroll_notice"};
    Part<Node> panel_war{this, "panel_war"}, panel_peace{this, "panel_peace"};
    Part<Button> btn_main{this, "btn_main"}, btn_rules{this, "btn_rules"}, btn_rank{this, "btn_rank"},
        btn_mail{this, "btn_mail"}, btn_assembly{this, "btn_assembly"}, btn_attack{this, "btn_attack"},
        btn_edit{this, "btn_edit"}, btn_jumpToChat{this, "btn_jumpToChat"};
};
