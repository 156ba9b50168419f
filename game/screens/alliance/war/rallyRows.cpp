/*
 * Fills the two kinds of rows on a rally's page: an army on its way or arrived, and a slot without
 * an army. The rows hold no rules of their own; what a tap on a slot does is handed in by the page
 * with the data.
 */
#include "game/screens/alliance/war/rallyRows.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/ui/widgets/Countdown.h"

void SupportArmyCell::setData(const Data &data)
{
    lab_index->setText(std::to_string(data.index));
    lab_troops->setText(i18n("alliance_armycount", {{"count", data.army.troopCount}}));
    // The time is copied into the callback, which runs on after setData() has returned and so
    // mustn't hold on to data. At 0 seconds left the text changes from the countdown to the word
    // for having arrived.
    follow(*lab_state, [march = data.army.timeInfo] {
        return march.remaining() > 0 ? getTimeStringBySeconds(march.remaining()) : i18n("alliance_arrive");
    });
    setPlayer(data.army.playerID);
}

void SupportArmyCell::fill(const PlayerData *)
{
    lab_name->setText(nameWithTag(player()));
}

void RallySlotCell::setData(const Data &slot)
{
    lab_index->setText(std::to_string(slot.index));
    lab_slot->setText(slot.locked ? i18n("alliance_UnlockWar") : i18n("alliance_addWar"));
    btn_slot->setPicture(slot.locked ? "btn_gold.png" : "btn_green.png");
    btn_slot->setText(slot.locked ? i18n("alliance_open_help_slot") : i18n("alliance_addarmy"),
                      "button_small");
    btn_slot->onTap(slot.tapped);
}
