#pragma once
#include "game/model/map/BlockData.h"
#include "game/ui/WindowBase.h"
#include <vector>

class CheckBox;

// A rally against a tile begins here: how long it waits for allies. Its army is chosen on the march page.
class AllianceDeclareWindow : public WindowBase
{
public:
    explicit AllianceDeclareWindow(BlockPtr target, BattleQueue_Cate battleType = BattleQueue_AllianceBattle);

private:
    void select(int seconds);
    void confirm();

    const BlockPtr target;
    const BattleQueue_Cate battleType;
    int selectTag = 0;
    std::vector<CheckBox *> boxes; // each with its seconds as its tag

    Part<Button> btn_cancel{this, "btn_cancel"}, btn_setup{this, "btn_setup"};
};
