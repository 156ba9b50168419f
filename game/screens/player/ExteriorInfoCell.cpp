/*
 * One row of the page: a strip of skins of one kind, with the state of the chosen one and the
 * buttons to use or buy it. A choice in the strip and a successful purchase both lead to show,
 * which redraws the row and passes the skin on to the preview. Names, prices and conditions come
 * from tables, ownership from buffMgr. The buttons only send requests and don't touch the row's
 * state themselves.
 */
#include "game/screens/player/ExteriorInfoCell.h"
#include "engine/layout/Layouts.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/player/SkinStrip.h"
#include "game/ui/WaitingView.h"

namespace
{

// Only the states that the row tells apart have names. Another value means owned but not in use.
enum Status { NotOwned = 0, InUse = 3 };

std::string offerTime(std::int64_t seconds)
{
    constexpr std::int64_t Day = 86400;
    // A negative duration stands for no end. Otherwise only whole days count: 604800 gives 7 and
    // 100000 gives 1.
    return seconds < 0 ? i18n("exterior_time_forever")
                       : i18n("exterior_time_days", {{"time", seconds / Day}});
}

int statusOf(int skin)
{
    const Exterior *state = buffMgr().getExteriorInfoList(skin);
    return state ? state->status : NotOwned;
}

}

ExteriorInfoCell::ExteriorInfoCell(ExteriorKind kind, Preview preview)
    : kind(kind), preview(std::move(preview))
{
    UseCSBFile(kind == ExteriorKind::CityType ? "exteriorSelectCity.csb" : "exteriorSelect.csb");
    lab_title->setText(i18n(kind == ExteriorKind::IconType     ? "exterior_Icon"
                            : kind == ExteriorKind::BuddleType ? "exterial_haddle"
                                                               : "city_title"));
    strip = make<SkinStrip>(panel_icon->size(), kind);
    strip->onChoose([this] { show(); });
    panel_icon->addChild(strip);
    btn_use->onTap([this] { use(); });
    btn_buy1->onTap([this] { buy(0); });
    btn_buy2->onTap([this] { buy(1); });
    // Each row listens, whichever of them sent the purchase.
    gViewEvent().on(this, event_exteriorBuy_successBack, [this] {
        strip->refreshLocks();
        show();
    });
    // Comes last, because it reads the strip and calls the preview while the constructor still
    // runs.
    show();
}

ExteriorInfoCell::~ExteriorInfoCell() = default;

const ExteriorRow *ExteriorInfoCell::chosen() const
{
    // The strip counts from 0 into this list. A kind without skins gives null, which callers have
    // to check.
    const auto &skins = PlayerLT::getExterList(kind);
    return skins.empty() ? nullptr : &skins.at(std::size_t(strip->chosen()));
}

void ExteriorInfoCell::show()
{
    const ExteriorRow *skin = chosen();
    if (!skin)
        return;
    lab_number->setText(std::to_string(strip->chosen() + 1));
    lab_name->setText(DescriptionLT::GetName(skin->Id));
    showState(*skin);
    preview(kind, *skin);
}

void ExteriorInfoCell::showState(const ExteriorRow &skin)
{
    const int status = statusOf(skin.Id);
    // A skin with neither price nor target is free and is described like an owned one. One with
    // only a target, not yet reached, shows its description and a disabled button.
    const bool owned = status != NotOwned, forSale = !skin.Price.empty() && !owned,
               free = skin.Price.empty() && skin.Target.empty();
    // How long it lasts: of what is in use, and of what was bought.
    const bool timed = owned && (status == InUse || !skin.Price.empty());
    bar_time->setVisible(timed);
    if (timed) {
        const Exterior *bought = buffMgr().getBuyExteriorInfo(skin.Id);
        // Emptied first, or a skin without an end would keep the countdown of the one shown
        // before.
        bar_time->setTimeInfo(nullptr);
        if (bought)
            bar_time->setTimeInfo(bought->timeInfo);
        bar_time->setFixedText(bought ? std::nullopt : std::optional(i18n("exterior_time_forever")));
    }
    // The time, the offers and the description take turns: timed needs an owned skin and forSale
    // one that isn't, so exactly one of the three shows.
    lab_desc->setVisible(!timed && !forSale);
    lab_desc->setText(owned || free ? i18n("exterior_have_own") : DescriptionLT::GetDes(skin.Id));
    btn_use->setVisible(!forSale);
    btn_use->setEnabled(status != InUse && (owned || free));
    btn_use->setText(i18n(status == InUse ? "exterior_using" : "items_lab_use"));
    showOffers(skin, forSale);
}

void ExteriorInfoCell::showOffers(const ExteriorRow &skin, bool shown)
{
    Button *const buttons[] = {&*btn_buy1, &*btn_buy2};
    for (std::size_t i = 0; i < std::size(buttons); ++i) {
        const bool offered = shown && i < skin.Price.size();
        buttons[i]->setVisible(offered);
        if (!offered)
            continue;
        // In an offer, id is the duration in seconds and value the price in gold.
        buttons[i]->part<Label>("lab_buy_desc").setText(offerTime(skin.Price[i].id));
        buttons[i]->part<Label>("lab_gold").setText(convertkDecimalStyle(std::int64_t(skin.Price[i].value)));
    }
    // A single offer stands in the middle.
    const double middle = btn_use->position().x, side = layouts().isRightToLeft() ? -130 : 130;
    // With the use button at 200, two offers stand at 70 and 330. From right to left the sign of
    // side flips, and the first offer takes 330.
    btn_buy1->setPosition(skin.Price.size() > 1 ? middle - side : middle, btn_buy1->position().y);
    btn_buy2->setPosition(middle + side, btn_buy2->position().y);
}

void ExteriorInfoCell::use()
{
    const ExteriorRow *skin = chosen();
    if (!skin || !buffMgr().getExteriorInfoList(skin->Id))
        return ErrHandle::Handle(Err_Exterior_NoHas);
    WaitingView::startWaiting(&*btn_use);
    buffMgr().ReqUseExterior(skin->Id);
}

void ExteriorInfoCell::buy(std::size_t offer)
{
    const ExteriorRow *skin = chosen();
    if (!skin || offer >= skin->Price.size())
        return;
    const IdValue &price = skin->Price[offer];
    // Checked before the waiting starts, so a player short of gold gets the error and no request
    // is sent.
    if (!playerMgr().ObjectEnough(GOLD, price.value))
        return ErrHandle::Handle(Err_Gold, i18n("tip_errdefine_102"));
    WaitingView::startWaiting(offer ? &*btn_buy2 : &*btn_buy1);
    // The duration, not the button's number, tells the offers of a skin apart in the request.
    buffMgr().ReqBuyExterior(skin->Id, price.id);
}
