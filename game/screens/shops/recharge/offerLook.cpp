/*
 * Maps an activity to the banner, animation and figures of its offer through a fixed table, with a
 * plain look for numbers outside it.
 */
#include "game/screens/shops/recharge/offerLook.h"
#include "game/core/constants/heroes.h"
#include "game/core/text/I18n.h"
#include <algorithm>

namespace
{
constexpr int OrdinaryRecharge = 200;
// Fields left out at the end of a row keep the defaults of OfferLook. A 0 in the middle means no
// hero.
constexpr OfferLook looks[] = {
    {201, "offer_201.png", "ui_cz_js_02"},
    {202, "offer_202.png", "ui_cz_jz", Aldric},
    {203, "offer_203.png", "ui_cz_cf"},
    {204, "offer_204.png", "ui_cz_bx", Nizam},
    {205, "offer_205.png", "ui_cz_jieri", 0, "nvxinshouyindao", "huxidaiji"},
    {206, "offer_206.png", "ui_cz_sj"},
    {207, "offer_207.png", "ui_cz_junbei", 0, "heishishangren", "heishishangren_huxi"},
    {208, "offer_208.png", "ui_cz_lz"},
};
}

OfferLook offerLook(int activityID)
{
    // 204 gives its own row; 999 gives activity 200 with the default banner and no animation or
    // figure.
    const auto found = std::ranges::find(looks, activityID, &OfferLook::activity);
    return found == std::end(looks) ? OfferLook{OrdinaryRecharge} : *found;
}

std::string OfferLook::name() const
{
    // Activity 205 asks for the text recharge_activity_205.
    return i18n("recharge_activity_" + std::to_string(activity));
}
