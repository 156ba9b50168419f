/*
 * Asks for a last confirmation before an execution, showing the prisoner and what the altar gives.
 * All of it is read once, in the constructor, from the captive passed in and the altar's present
 * level. The window sends no request itself: that is left to the caller's execute, which runs when
 * btn_kill is tapped.
 */
#include "game/screens/heroes/prison/PrisonKillWindow.h"
#include "engine/widget/Button.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/screens/heroes/paperTable.h"

namespace
{
InfoSection bonusesOfAltar(int level)
{
    InfoSection table{.tbHead = {i18n("text_moreinfo_gain_name"), i18n("text_moreinfo_gain_value")}};
    // At level 0 no bonuses are looked up, and the table has only its head.
    if (level)
        for (const IdValue &bonus : BuildLT::GetExecuteBuff(Build_Cate::Build_Altar, level))
            table.tbData.push_back({DescriptionLT::GetName(bonus.id), convertPercent(bonus.value)});
    return table;
}
}

PrisonKillWindow::PrisonKillWindow(const Captive &prisoner, std::function<void()> execute)
    : WindowBase({.title = i18n("prison_btn_kill"), .wType = WindowType::Custom, .Cheight = 658})
{
    Node &root = load("chu_jue_xin_xi.csb");
    HeroIconCell &icon = root.part<HeroIconCell>("icon");
    icon.setData({prisoner.heroID.ObjectID, prisoner.lv, prisoner.star});
    icon.showLV(false);
    root.part<Label>("lab_owner").setText(i18n("prison_belong", {{"name", prisoner.playerInfo()}}));
    root.part<Label>("lab_hero").setText(prisoner.name);
    root.part<Label>("lab_hero_level").setText(labelled(i18n("level"), std::to_string(prisoner.lv)));
    const int altar = cityMgr().city().GetBuildingLevel(Build_Cate::Build_Altar);
    fillPaper(root.part("panel_table"), bonusesOfAltar(altar), {2, 1});
    // A level may have no duration; the label then keeps the text of the layout.
    if (const auto seconds = BuildLT::GetBuffTime(Build_Cate::Build_Altar, altar))
        root.part<Label>("lab_duration")
            .setText(i18n("execution_duration", {{"time", getTimeStringBySeconds(*seconds)}}));
    // The handler takes execute over by move, so the constructor can't use it after this. It runs
    // before closeWindow, while the window that holds the handler is still open.
    root.part<Button>("btn_kill").onTap([this, execute = std::move(execute)] {
        execute();
        closeWindow();
    });
}
