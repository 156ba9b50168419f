/*
 * Turns the server's error codes into message boxes. Handle finds the text and, for some codes, a
 * button that leads on; PopupTip then limits the box to one button, and SureTip fills in a missing
 * text, sets the layer and shows it. The other boxes enter this chain at PopupTip or SureTip, so
 * what holds for all of them belongs into SureTip.
 */
#include "game/core/ErrHandle.h"
#include "engine/phone/Phone.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/net/CmdPB.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"

namespace
{
struct ErrorText {
    int code;
    const char *key;
};
// Codes whose own text doesn't say it best.
constexpr ErrorText otherTexts[] = {
    {Err_Cannot_Battle, "can_not_attack"},
    {Err_TavernLottery_FreeTime, "free_time_used_up"},
    {Err_Hero_MaxCount, "hero_max_num"},
    {Err_money, "tip_errdefine_104"},
    {Err_Build_MaxNumber, "build_max_number"},
    {Err_Monster_Level, "monster_lv_not_unlock"},
    {Err_Hero_State, "hero_release_killed"},
    {Err_MapPoint_Target, "tip_errdefine_89001"},
    {Err_Grow_Buy_Limited, "tip_errdefine_1716"},
    {Err_Grow_BuyTime_Out, "tip_errdefine_1717"},
    {Err_Grow_Reward_Claimed, "tip_errdefine_1718"},
    {Err_Grow_Plan_NoExsit, "tip_errdefine_1719"},
    {Err_Grow_In_Limit, "tip_errdefine_1720"},
    {Err_troop_callback, "tip_errdefine_89021"},
    {Err_Rally_Too_Far, "march_too_long"},
    {Err_Equip_weared, "unload_equip_hero_tip"},
    {Err_Equip_Else, "unload_equip_hero_tip"},
    {Err_Down_Error, "unload_equip_hero_tip"},
};

// The table goes first, even over the caller's description. Without either, the key is made from
// the code: 7777 asks for "tip_errdefine_7777" and hands over "errcode=7777" as the default.
std::string textOf(int code, const std::string &description)
{
    for (const ErrorText &other : otherTexts)
        if (other.code == code)
            return i18n(other.key);
    if (!description.empty())
        return description;
    return i18n("tip_errdefine_" + std::to_string(code), {{"default", "errcode=" + std::to_string(code)}});
}
}

void ErrHandle::Handle(int code, const std::string &description)
{
    // Comes before the early return, so that codes which show no box are noted too.
    noteRefusal(code);
    if (code == Task_Status_Error || code == Err_Building_Tag_Engaged)
        return; // the next notice puts it right

    MessageBox box{.title = i18n("tip_error_title"), .content = textOf(code, description)};
    // Replaces whatever textOf found, because the text depends on the time that is left.
    if (code == Err_Buff_Use) {
        // shieldRest is null until someone fills it in. That and an empty answer are treated
        // alike: the time is 0 and the text names none.
        const auto rest = shieldRest ? shieldRest() : std::nullopt;
        box.time = rest.value_or(0);
        box.content = rest ? i18n("tip_errdefine_150", {{"time", getTimeStringBySeconds(box.time)}})
                           : i18n("tip_err_mianzhan");
    }
    if (code == Err_Shop_Cond) {
        box.btnTitle = i18n("tip_error_recharge_title");
        box.callback = [] { screens().openRecharge(); };
    } else if (code == Err_money) {
        box.btnTitle = i18n("btn_title_getresource");
        box.callback = [] { screens().openGetResource(SILVER); };
    }
    PopupTip(std::move(box));
}

// Lets a caller check and report in one step: any code but Err_None is shown by Handle and gives
// false.
bool ErrHandle::isGranted(int code, const std::string &description)
{
    if (code != Err_None)
        Handle(code, description);
    return code == Err_None;
}

void ErrHandle::PopupTip(MessageBox box)
{
    // Overrides the caller's altertype; whoever needs two buttons has to call SureTip directly.
    box.altertype = BtnAlter_Yes;
    SureTip(std::move(box));
}

void ErrHandle::SureTip(MessageBox box)
{
    if (box.content.empty())
        box.content = i18n("tip_default_content");
    box.layer = Layer::Refusals;
    screens().showMessage(box);
}

void ErrHandle::PopGoToRecharge()
{
    PopupTip({.title = i18n("tip_error_title"),
              .content = i18n("tip_errdefine_102"),
              .btnTitle = i18n("tip_error_recharge_title"),
              .callback = [] { screens().openRecharge(); }});
}

// The first button calls giveUp, the second starts the fingerprint check again. It needs both,
// hence SureTip and not PopupTip.
void ErrHandle::PopTouchIDFailView(std::function<void()> giveUp)
{
    SureTip({.title = i18n("touch_id_fail_title"),
             .content = i18n("touch_id_check_fail"),
             .altertype = BtnAlter_YesNo,
             .callback = std::move(giveUp),
             .rBtnTitle = i18n("touch_id_retry"),
             .rBtnCallback = [] { phone().fingerprint.check(); }});
}
