/*
 * Lets the player write a line for the country chat and pay for it with a horn or, if he has none,
 * with gold. The cost is shown at the start and again when the bag changes. A tap on the button
 * goes to askToSend, which settles how to pay, and from there to send, which checks the text and
 * orders the line.
 */
#include "game/screens/chat/chatRadioLayer.h"
#include "engine/layout/Layouts.h"
#include "game/core/Wish.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/shops/ShopLT.h"
#include "game/rules/chat/ChatLogic.h"
#include "game/screens/chat/chatTyping.h"
#include "game/ui/WaitingView.h"
#include "game/ui/guardTyping.h"
#include "game/ui/payGold.h"

namespace
{
// 3 becomes X3, or 3X where the language runs from right to left.
std::string times(std::int64_t count)
{
    const std::string number = convertThousandToK(double(count));
    return layouts().isRightToLeft() ? number + "X" : "X" + number;
}
}

chatRadioLayer::chatRadioLayer()
    : WindowBase({.title = i18n("chat_Radio_title"), .wType = WindowType::Custom, .Cheight = 420}),
      price(std::int64_t(valueOf(ShopLT::GetOldCond(SHOP_ITEM, CHAT_RADIO_GOODSID), GOLD)))
{
    load("ChatRadio.csb");
    showCost();
    typed();
    guardTyping(*edit_radio, {.letters = ChatLogic::LongestLine}, [this] { typed(); });
    btn_send->onTap([this] { askToSend(); });
    bagMgr().addModuleEventListener(this, [this](auto &) { showCost(); });
}

void chatRadioLayer::showCost()
{
    lab_desc->setText(
        i18n("chat_Radio_desc",
             {{"toolValue", 1}, {"toolName", DescriptionLT::GetName(CHAT_RADIO)}, {"goldValue", price}}));
    const auto horns = std::int64_t(bagMgr().GetCountByOID(CHAT_RADIO));
    lab_horns->setText(times(horns));
    lab_horns->setColor(horns ? COLOR_WHITE : COLOR_RED);
    // Horns go first: with even one in the bag, the button is set to no price and the cost reads
    // one horn instead of gold.
    btn_send->setPrice(!horns);
    img_cost->setPicture(horns ? "74004.png" : "gold_HD.png");
    lab_cost->setText(horns ? times(1) : convertkDecimalStyle(price));
}

void chatRadioLayer::typed()
{
    // Counts UTF-8 characters and not bytes, so a letter of three bytes counts once.
    lab_count->setText(outOf(utf8len(edit_radio->text()), ChatLogic::LongestLine));
}

void chatRadioLayer::askToSend()
{
    if (bagMgr().GetCountByOID(CHAT_RADIO) > 0)
        return send();
    // Gold that just equals the price is enough.
    if (bagMgr().GetCountByOID(GOLD) < price)
        return say(i18n("chat_Radio_not_enough", {{"toolName", DescriptionLT::GetName(CHAT_RADIO)}}));
    payGold(price, DescriptionLT::GetName(CHAT_RADIO), this, [this] { send(); });
}

void chatRadioLayer::send()
{
    // A null reason means that the text may go.
    if (const char *reason = ChatLogic::refusalOf(edit_radio->text()))
        return refuseLine(reason);
    WaitingView::startWaiting(&*btn_send);
    itemCenter().sendCahrRadio(COUNTRY_CHAT, ChatLogic::firstLine(edit_radio->text()));
    // Closes only from this callback and not right after the order, so the typed text stays until
    // then.
    whenGranted(this, [this] { closeWindow(); });
}
