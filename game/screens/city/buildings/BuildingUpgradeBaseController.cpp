/*
 * Fills the shared view for raising or founding a building and keeps it up to date while queues,
 * bag, city, resources or prices change. loadView builds the static parts and the list of needs,
 * and viewDidLoad then adds the listeners, whose handlers rely on those parts. Two refreshes share
 * the work: updateBuildInfo writes what hangs on the level, while refreshUpgradeBtn asks
 * BuildingLogic for a verdict and stores its data in retData. The derived page's callbacks read
 * retData, so they see the result of the latest refresh.
 */
#include "game/screens/city/buildings/BuildingUpgradeBaseController.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/map.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/buildings/Need.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/ui/payGold.h"
#include "game/ui/screenJumps.h"

BuildingUpgradeBaseController::BuildingUpgradeBaseController(ObjectId building, const Titles &titles)
    : id(building), titles(titles)
{
}

void BuildingUpgradeBaseController::loadView()
{
    load("upgrade_title_common.csb");
    btn_upgrade->setText(i18n(titles.normal));
    btn_instant_build->setText(i18n(titles.instant));
    btn_upgrade_now->setText(i18n(titles.now));
    btn_upgrade->onTap([this] { btnNormalCallback(); });
    btn_instant_build->onTap([this] { btnInstantCallback(); });
    btn_upgrade_now->onTap([this] { btnNowCallback(); });
    btn_mainCiy_help->onTap([this] { showBuildingInfo(id); });
    // The list has to exist before the first refreshUpgradeBtn below, which writes the needs into
    // it.
    rewards = make<ResourceRewardLayer>(panel_rewards->size());
    panel_rewards->addChild(rewards);
    updateBuildInfo();
    refreshUpgradeBtn();
}

void BuildingUpgradeBaseController::viewDidLoad()
{
    const auto refresh = [this](auto &) { refreshUpgradeBtn(); };
    timeQueueMgr().addModuleEventListener(this, refresh);
    bagMgr().addModuleEventListener(this, refresh);
    // A city change may mean a new level, so the level, picture and gains are written again as
    // well. The other events touch only needs, prices and buttons.
    cityMgr().addModuleEventListener(this, [this](auto &) {
        updateBuildInfo();
        refreshUpgradeBtn();
    });
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refreshUpgradeBtn(); });
    whenPricesChange(*this, [this] { refreshUpgradeBtn(); });
}

void BuildingUpgradeBaseController::updateBuildInfo()
{
    // Without a PrivateID, or when the city no longer has the building, the level counts as 0 and
    // the page describes level 1 as the next.
    const BuildingItem *building = id.PrivateID ? cityMgr().GetBuilding(id) : nullptr;
    const int level = building ? building->Lv : 0;
    lab_cur_level->setText(
        i18n("city_level", {{"level", outOf(level, BuildLT::GetBuildingMaxLevel(id.ObjectID))}}));
    // True only while the castle stands one level below Limit_City_lv, so that the warning takes
    // the place of the description just before that step.
    const bool opensWar = id.ObjectID == Build_Cate::Build_Castle && level + 1 == Limit_City_lv;
    lab_des->setText(opensWar ? i18n("castle_opens_war", {{"level", Limit_City_lv}})
                              : DescriptionLT::GetDes(id.ObjectID));
    lab_des->setColor(opensWar ? COLOR_WORLD_RED : TextStyle::named("ink").color);
    showBuilding(*panel_building, id.ObjectID, level);
    showGains(level);
}

// Writes up to two gains, from columns 1 and 2 of the first section; column 0 is passed over. A
// label whose column or row isn't there is emptied, which also happens at the highest level.
void BuildingUpgradeBaseController::showGains(int level)
{
    const InfoSection levels = MoreInfoLogic::GetMoreInfo(id.ObjectID).front();
    const auto words = [](const InfoValue &value) {
        return value.number ? convertNumberWithUnit(*value.number) : value.text;
    };
    std::size_t column = 1;
    for (const auto &[name, value] :
         {std::pair{&lab_gain_1, &lab_gain_value_1}, {&lab_gain_2, &lab_gain_value_2}}) {
        // Rows are picked by position, which only works if the table has exactly one row for each
        // level. Row index level is then the next level and level - 1 the present one: at level 4,
        // tbData[4] tells of level 5 and tbData[3] of level 4.
        const bool isThere = column < levels.tbHead.size() && levels.tbData.size() > std::size_t(level) &&
                             levels.tbData.size() == std::size_t(BuildLT::GetBuildingMaxLevel(id.ObjectID));
        (*name)->setText(isThere ? levels.tbHead[column] : "");
        const std::string next = isThere ? words(levels.tbData[std::size_t(level)][column]) : "";
        // At level 0 there is no earlier row, so now equals next and the label shows the single
        // value instead of a rise.
        const std::string now =
            isThere && level > 0 ? words(levels.tbData[std::size_t(level - 1)][column]) : next;
        (*value)->setText(now == next ? next : risingTo(now, next));
        ++column;
    }
}

// Asks for the verdict anew and derives the needs, the visible panel, the prices and the enabled
// buttons from it. It runs on many events, so it must bear being called again at any time.
void BuildingUpgradeBaseController::refreshUpgradeBtn()
{
    using enum OperateState;
    auto [state, data] = BuildingLogic::IsCanUpgradeBuilding(id.ObjectID, true, id.PrivateID);
    retData = std::move(data);
    // No data at a level below the highest means that nothing can be ordered. showLocked is called
    // only when this begins, not at each refresh while it lasts; wasBarred falls back once data is
    // there, so a later bar is told again.
    const bool isBarred = !retData && state != MaxLevel;
    if (isBarred && !wasBarred)
        showLocked(id);
    wasBarred = isBarred;
    ResourceRewardLayer::Needs needs;
    // Without data the needs stay empty and the list is cleared. Without an EndTime busyWith is
    // empty, and the list then leaves out its row for the queue.
    if (retData)
        needs = {retData->Preposition, retData->ResourceCond,
                 retData->EndTime ? busyUntil(*retData->EndTime) : "", retData->EndTime, retData->Reward};
    rewards->setUpgradeInfo(needs);
    // At most one of the two panels is visible: the one for missing resources or the ordinary one,
    // and neither without data.
    panel_upgrade->setVisible(retData && state != ResourceLack);
    panel_upgrade_now->setVisible(retData && state == ResourceLack);
    if (!retData)
        return lab_real_time->setText("");
    lab_real_time->setText(getTimeStringBySecondsWithDays(retData->RealTime));
    const std::string gold = convertkDecimalStyle(retData->InstantCraft);
    // The limit itself still counts: with 300 free seconds, a level of 300 seconds gets the note
    // and one of 301 doesn't.
    const bool willBeFree = retData->RealTime <= VipLogic::GetBuildingSpeedUpTime();
    lab_free->setText(willBeFree ? i18n("build_free_to_finish") : "");
    lab_gold->setText(gold);
    lab_gold_now->setText(gold);
    // A full queue stops only the normal order; paying gold to finish at once stays possible.
    btn_upgrade->setEnabled(state == NotCond);
    btn_instant_build->setEnabled(state == NotCond || state == QueueFull);
}
