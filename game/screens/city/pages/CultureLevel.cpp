/*
 * Shows the city's culture against its limit and sells the missing points for gold.
 * refreshCulLevel() derives the bar, the output and the price from the current city, at the start
 * and whenever the culture or the city changes. sendResumeEvent() uses the price stored by the
 * last refresh.
 */
#include "game/screens/city/pages/CultureLevel.h"
#include "engine/base/whole.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

CultureLevel::CultureLevel(Size size)
{
    UseCSBFile("culture_level.csb", size);
    const GlobalLT::Recovery recovery = GlobalLT::GetResumeTimeAndNum();
    lab_resume->setText(i18n("resume_time_and_num", {{"time", recovery.seconds}, {"num", recovery.points}}));
    btn_more->onTap([] { say(i18n("culture_level"), i18n("culture_describe")); });
    btn_gold_resume->onTap([this] { sendResumeEvent(); });
    playerMgr().addObjectIDEventListener(this, CULTURE_LEVEL, 0, [this](auto &) { refreshCulLevel(); });
    cityMgr().addModuleEventListener(this, [this](auto &) { refreshCulLevel(); }); // a higher wall holds more
    refreshCulLevel();
}

void CultureLevel::refreshCulLevel()
{
    const CityItem &city = cityMgr().city();
    const auto culture = whole(city.GetResourceCount(CULTURE_LEVEL));
    const std::int64_t limit = city.GetCultureLimit();
    // Divided as doubles, since whole numbers would give 0 below the limit. 30 of 120 is 0.25, and
    // the bar stands at 25.
    const double share = double(culture) / double(limit);
    const double output = GlobalLT::GetOutputPunish(share, 1);
    lab_culture->setText(outOf(culture, limit));
    bar_culture->setPercent(share * 100);
    bar_culture->setFill(output < 1 ? "bar_red.png" : "bar_green.png");
    lab_output->setText(convertPercent(output));

    // Culture above the limit counts as nothing missing. A price of 0 hides the button.
    price = GlobalLT::GetResumeNeedGold(std::max<std::int64_t>(0, limit - culture));
    lab_gold->setText(convertkDecimalStyle(price));
    btn_gold_resume->setVisible(price > 0);
}

void CultureLevel::sendResumeEvent()
{
    if (playerMgr().GetGoodsCount(GOLD) < price)
        return ErrHandle::PopGoToRecharge();
    // Started before the request goes out, with the button that was tapped.
    WaitingView::startWaiting(&*btn_gold_resume);
    cityMgr().sendResumeCulture();
}
