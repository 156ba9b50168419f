/*
 * Offers the two kinds of boost for one technology and sends the player's choice. The constructor
 * fills the fixed parts of both rows through setUpKind, then refreshView shows what changes while
 * the window is open and runs again on the time event and when the bar finishes. A tap goes to
 * chosen, which checks the costs and may ask first, and then to activate, which closes the window.
 */
#include "game/screens/alliance/technology/AllianceTechActivate.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/screens/alliance/technology/technologyLook.h"
#include <algorithm>

namespace
{
// Gives whole hours, rounded down: a buff object that needs 86400 seconds gives 86400 / 3600 = 24,
// and one without a time gives 0. A technology without a super buff object doesn't use the
// object's time at all, but the fixed 24 or 168.
std::int64_t hoursOf(std::int64_t technologyID, AllianceBuffKind kind)
{
    constexpr std::int64_t Hour = 3600;
    if (!AllianceTechLT::getBuffObjID(technologyID, AllianceBuffKind::super))
        return kind == AllianceBuffKind::normal ? 24 : 168;
    return ObjectLT::GetNeedTime(AllianceTechLT::getBuffObjID(technologyID, kind)).value_or(0) / Hour;
}
}

AllianceTechActivate::AllianceTechActivate(const AllianceTechnology &shown)
    : WindowBase({.title = i18n("allianceTech"), .wType = WindowType::Custom, .Cheight = 396}),
      technology(shown)
{
    load("lian_meng_keji_jihuo.csb");
    img_icon->setPicture(DescriptionLT::GetIcon(technology.technologyID));
    lab_name->setText(DescriptionLT::GetName(technology.technologyID));
    lab_level->setText(levelText(technology));
    setUpKind(AllianceBuffKind::normal);
    setUpKind(AllianceBuffKind::super);
    refreshView();
    bar_buff->addLBFinishEventListener([this] { refreshView(); });
    gViewEvent().on(this, event_alliance_science_time_refresh, [this] { refreshView(); });
}

void AllianceTechActivate::setUpKind(AllianceBuffKind kind)
{
    const std::string number = std::to_string(int(kind));
    Node &row = part("kind_" + number);
    // Without an effect for this level and kind the label keeps the text it has from the layout.
    if (const auto effect = AllianceTechLT::GetEffect(technology.technologyID, technology.lv, kind))
        row.part<Label>("lab_gain").setText(convertPercent(effect->value));
    const PairList costs = AllianceTechLT::GetTechActivateConsume(technology.technologyID, kind);
    // Slots count from 1 and the costs from 0, so costs[0] goes to "img_cost_1". Two slots are
    // filled at most, while chosen goes through the whole list.
    for (std::size_t at = 0; at < std::min<std::size_t>(costs.size(), 2); ++at) {
        const std::string slot = std::to_string(at + 1);
        row.part<Sprite>("img_cost_" + slot).setPicture(DescriptionLT::GetIcon(costs[at].id));
        row.part<Label>("lab_cost_" + slot).setText(convertkDecimalStyle(std::int64_t(costs[at].value)));
    }
    auto &button = row.part<Button>("btn_activate_" + number);
    button.setPrice(findBy(costs, GOLD, &IdValue::id));
    button.setTakes(technology.technologyID);
    button.setText(i18n("activity_hour", {{"num", hoursOf(technology.technologyID, kind)}}), "button_small");
    button.onTap([this, kind] { chosen(kind); });
}

void AllianceTechActivate::refreshView()
{
    const auto buff = runningBuff(technology);
    lab_effect->setText(effectNow(technology));
    lab_loyalty->setText(convertThousandToK(double(AllianceExtLogic::GetAllianceLoyalty())));
    // The panel and the bar take turns: one shows exactly when the other is hidden, so both must
    // be set from the same buff.
    panel_info->setVisible(!buff);
    bar_buff->setVisible(bool(buff));
    bar_buff->setTimeInfo(buff);
}

void AllianceTechActivate::chosen(AllianceBuffKind kind)
{
    // Every cost must be covered before anything is sent. checkEnough tells the player about the
    // first one that is short, so a plain return is enough here.
    for (const IdValue &cost : AllianceTechLT::GetTechActivateConsume(technology.technologyID, kind))
        if (!checkEnough(cost.id, cost.value))
            return;
    // Only a boost that still runs calls for the question; otherwise the choice goes straight
    // through.
    if (!runningBuff(technology))
        return activate(kind);
    ask(i18n("buff_cover_title"),
        i18n("buff_cover_content", {{"name", DescriptionLT::GetName(technology.technologyID)}}), this,
        [this, kind] { activate(kind); });
}

void AllianceTechActivate::activate(AllianceBuffKind kind)
{
    allianceExtMgr().ActivateAllianceTech(kind, technology.technologyID, technology.lv);
    closeWindow();
}
