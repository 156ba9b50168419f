#pragma once
#include "engine/widget/CheckBox.h"
#include "game/ui/WindowBase.h"
#include <string>

struct BattleReport;

// Where the player chooses the channel in which others read one of his battle reports.
class MailBattleShareLayer : public WindowBase
{
public:
    explicit MailBattleShareLayer(const BattleReport &);

private:
    void showCount();
    void share();

    const std::int64_t mailID;
    const std::string content;
    Part<CheckBox> btn_world{this, "btn_world"}, btn_alliance{this, "btn_alliance"};
    Part<Label> lab_count{this, "lab_count"};
    Part<Button> btn_share{this, "btn_share"};
};
