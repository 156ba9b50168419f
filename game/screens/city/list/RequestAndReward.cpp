#include "game/screens/city/list/RequestAndReward.h"

#include "engine/layout/Layouts.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/colors.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/producers.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/city/buildings/ResourceRewardLayer.h"
#include "game/ui/screenJumps.h"

RequestAndReward::RequestAndReward(double width, std::string_view layout)
{
    UseCSBFile(layout, Size{width, 0});
}

void RequestAndReward::show(const std::string &text, bool isMet)
{
    lab_name->setText(text);
    lab_name->setColor(isMet ? COLOR_NEW_DETAIL_COLOR : COLOR_RED);
    btn_getresource->setVisible(!isMet);
}

void RequestAndReward::setReward(std::int64_t id, std::int64_t value)
{
    const bool isHero = ItemLibClassify::GetCateIDOID(id) == HERO;
    img_icon->setPicture(id == HERO_EXP ? "Icon_hero_xp.png"
                                        : DescriptionLT::GetIcon(id, {.prefix = isHero ? "avatar_" : ""}));
    show(DescriptionLT::GetName(id) + ": +" + convertkDecimalStyle(value));
}

void RequestAndReward::setCondition(std::int64_t resource, std::int64_t need)
{
    img_icon->setPicture(DescriptionLT::GetIcon(resource));
    btn_getresource->onTap([resource] { screens().openGetResource(int(resource)); });
    const auto refreshView = [this, resource, need] {
        const bool canGetMore = producerOf(&Producer::resource, resource);
        show(convertkDecimalStyle(need), !canGetMore || playerMgr().GetGoodsCount(resource) >= need);
    };
    playerMgr().addObjectIDEventListener(this, resource, 0, [refreshView](auto &) { refreshView(); });
    refreshView();
}

void RequestAndReward::setBuildCondition(std::int64_t id, std::int64_t current, std::int64_t level)
{
    if (BuildingLogic::PropsID.holds(id))
        return setItem(id, level);
    show(i18n("need_building_level", {{"name", DescriptionLT::GetName(id)}, {"level", level}}),
         current >= level);
    if (BuildingLogic::TechnologyID.holds(id)) {
        img_icon->setPicture("icon_book.png");
        return btn_getresource->setVisible(false);
    }
    img_icon->setPicture("icon_building_condition.png");
    btn_getresource->onTap([id, level] {
        popToMain();
        buildBuildingToLevel(id, int(level));
    });
}

void RequestAndReward::setItem(std::int64_t item, std::int64_t need)
{
    img_icon->setPicture(DescriptionLT::GetIcon(item));
    btn_getresource->onTap([item] { openItemSource(item); });
    const auto refreshPropView = [this, item, need] {
        const auto owned = std::int64_t(bagMgr().GetCountByOID(item));
        show(i18n("need_prop_count", {{"name", DescriptionLT::GetName(item)},
                                      {"count", convertkDecimalStyle(owned)},
                                      {"needCount", convertkDecimalStyle(need)}}),
             owned >= need);
    };
    bagMgr().addModuleEventListener(this, [refreshPropView](auto &) { refreshPropView(); });
    refreshPropView();
}

void RequestAndReward::setRealTime(std::int64_t seconds)
{
    img_icon->setPicture("hourglass.png");
    show(getTimeStringBySeconds(double(seconds)));
}

Ref<RequestAndReward> RequestAndReward::buildQueue(double width, std::shared_ptr<const TimeInfo> work)
{
    auto cell = make<RequestAndReward>(width, "request_queue.csb");
    const std::string end = activityMgr().getServerTimeStr(work->remaining());
    cell->lab_name->setText(i18n("build_queue_full") + "\n" + i18n("build_queue_endtime", {{"time", end}}));
    cell->btn_getresource->onTap([work] { screens().openSpeedUp(work); });
    return cell;
}
