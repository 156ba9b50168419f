#include "game/screens/marches/setup/AllianceDeclareWindow.h"
#include "engine/widget/CheckBox.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/marches/setup/MarchController.h"

AllianceDeclareWindow::AllianceDeclareWindow(BlockPtr target, BattleQueue_Cate battleType)
    : WindowBase({.title = i18n("alliance_declare"), .wType = WindowType::AllianceDeclare}),
      target(std::move(target)),
      battleType(battleType)
{
    Node &layout = load("lian_meng_xuan_zhan.csb");
    for (const int seconds : RallyTimes) {
        Panel &card = layout.part<Panel>("panel_time_" + std::to_string(boxes.size() + 1));
        card.part<Label>("lab_time").setText(i18n("alliance_declare_time", {{"time", seconds / 60}}));
        card.onTap([this, seconds] { select(seconds); });
        CheckBox &box = *boxes.emplace_back(&card.part<CheckBox>("check_time"));
        box.setTag(seconds);
        box.onChange([this, seconds](bool) { select(seconds); });
    }
    select(RallyTimes[0]);
    btn_cancel->onTap([this] { closeWindow(); });
    btn_setup->onTap([this] { confirm(); });
}

void AllianceDeclareWindow::select(int seconds)
{
    selectTag = seconds;
    for (CheckBox *box : boxes)
        box->setChecked(box->tag() == seconds);
}

void AllianceDeclareWindow::confirm()
{
    const double arrival = selectTag + BattleLogic::GetMoveTime({}, target->point, battleType);
    if (target->timeInfo && arrival >= double(target->timeInfo->remaining()))
        return say(i18n("alliance_declare_too_late"));
    const int halls = cityMgr().city().GetBuildingLevel(Build_Cate::Build_WarHalls);
    closeWindow();
    MarchController::March({.point = target->point,
                            .mType = battleType,
                            .blockData = target,
                            .maxCount = BuildLT::GetCapacity(Build_Cate::Build_WarHalls, halls),
                            .time = selectTag});
}
