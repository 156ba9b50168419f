/*
 * Shows the gold mine's page: its level and experience, a table of levels, and two rows for the
 * hourly output and the stored gold. GetAllResourceCell() makes the rows anew from the present
 * data when the list asks for them, and the button in the second row sends for the gold of this
 * one building. A reported change of this mine redraws both the level and the rows.
 */
#include "game/screens/city/trade/GoldOreController.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/buildings/LevelTable.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/screens/city/pages/ResourceShowCell.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/MoreInformation.h"

void GoldOreController::loadView()
{
    setTitle(DescriptionLT::GetName(Build_Cate::Build_Gold));
    load("gold_ore_top.csb");
    part<Label>("lab_des").setText(DescriptionLT::GetDes(Build_Cate::Build_Gold));
    part<Button>("btn_mainCiy_help").onTap([this] { explain(); });
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    list->setTouchEnabled(false);
    LevelTable::fill(part("panel_levels"), mine);
    showLevel();
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &change) {
        // Changes of other buildings arrive here too. The object id tells the kind and the private
        // id the single building, so both are compared.
        if (ObjectId(change.ObjectID, change.PrivateID) != mine)
            return;
        showLevel();
        list->refreshWithLine();
    });
    // The guide starts last, when the page is already filled, and only for members of an alliance.
    if (AllianceLogic::CheckCurrPlayerInAlliance())
        newGuideMgr().startGuide(op_GoldOre);
}

void GoldOreController::showLevel()
{
    const CityItem &city = cityMgr().city();
    const BuildingItem *building = city.GetBuilding(mine);
    // If the city no longer has the mine, what was shown before stays.
    if (!building)
        return;
    const int highest = BuildLT::GetBuildingMaxLevel(mine.ObjectID);
    const std::int64_t experience = city.getGoldOreItem().getExp();
    const std::int64_t needed = BuildLT::GetGoldOreNeedEXP(mine.ObjectID, building->Lv).value_or(0);
    // A level without needed experience in the table gives 0 and counts as not rising, which also
    // keeps the division below from a zero divisor.
    const bool rises = needed > 0 && building->Lv < highest;
    showBuilding(*panel_building, mine.ObjectID, building->Lv);
    lab_cur_level->setText(i18n("city_level", {{"level", outOf(building->Lv, highest)}}));
    lab_exp_num->setText(rises ? i18n("up_lv_need_exp", {{"num", experience}, {"maxNum", needed}}) : "");
    // With 150 of 600 the bar stands at 25. A mine that rises no further has a full bar and no
    // text beside it.
    progressBar->setPercent(rises ? 100.0 * double(experience) / double(needed) : 100);
}

void GoldOreController::explain() const
{
    std::vector<InfoSection> sections = MoreInfoLogic::GetMoreInfo(mine.ObjectID, mine.PrivateID);
    // Only the first section gets the mine's own text. The test is needed because front() of an
    // empty vector is undefined.
    if (!sections.empty())
        sections.front().desc = i18n("lab_gold_limit");
    make<MoreInformation>(MoreInformation::Contents{{.title = title()}, std::move(sections), mine.ObjectID})
        ->open();
}

void GoldOreController::btnGetCallback() const
{
    WaitingView::startWaiting();
    cityMgr().sendGetBuildingResource(mine.ObjectID, mine.PrivateID);
}

TableViewController::Rows GoldOreController::GetAllResourceCell() const
{
    const auto data = BuildingLogic::GetGoldOreData(mine.PrivateID);
    // Without data for the mine the list is empty, rather than showing rows of zeros.
    if (!data)
        return {};
    const ResourceRow output{.icon = "gold_HD.png",
                             .detail = i18n("res_home_lab_hourlyincome_title"),
                             .val = convertkDecimalStyle(data->goldhour)};
    const ResourceRow stored{.icon = "gold_HD.png",
                             .detail = outOf(i18n("resource_OwnValue"), i18n("respirce_MaxValue")),
                             .val = outOf(data->curGold, data->limit),
                             .sign = "Icon_resource_volume.png",
                             .button = "bonus_get_reward",
                             .isEnabled = data->curGold > 0,
                             .callback = [this] { btnGetCallback(); }};
    return {tableRow<ResourceShowCell>(output), tableRow<ResourceShowCell>(stored)};
}
