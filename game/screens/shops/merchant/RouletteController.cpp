/*
 * Runs the wheel page from the server's RouletteData. requestSpin() sends the order and starts the
 * light at once; dataArrived() gives the light its goal, and turn() moves it every frame until it
 * rests and showReward() opens the window. While spin is set both buttons are off and turn() alone
 * moves the light. A set card means that a prize is already on show, and lookAgain() clears it and
 * asks for the data anew.
 */
#include "game/screens/shops/merchant/RouletteController.h"
#include "engine/base/find.h"
#include "engine/time/smooth.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/rules.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/events/LuckyWheel.h"
#include "game/ui/WaitingView.h"
#include <numbers>

namespace
{
const RouletteData &wheel()
{
    return rouletteMgr().getRouletteData();
}

// Null if the list has no cell of this index, for example before the data has come.
const RouletteData::Cell *cellAt(int index)
{
    return findBy(wheel().rouletteList, index, &RouletteData::Cell::index);
}
}

void RouletteController::loadView()
{
    setTitle(i18n("roulette_title"));
    load("roulette.csb");
    part<Label>("lab_cards")
        .setText(i18n("roulette_gold_dec",
                      {{"two", LuckyCards[1]}, {"three", LuckyCards[2]}, {"four", LuckyCards[3]}}));
    btn_base->onTap([this] { requestSpin(RouletteMgr::RouletteBase); });
    btn_ex->onTap([this] { requestSpin(RouletteMgr::RouletteEx); });
    // A button depends on what the player owns, so a change of either currency has to update it.
    for (const std::int64_t money : {GOLD, CHIP_COIN})
        playerMgr().addObjectIDEventListener(this, money, 0, [this](auto &) { showCounts(); });
    gViewEvent().on(this, event_roulettedata_success, [this] { dataArrived(); });
    everyFrame([this](double seconds) { turn(seconds); });
    showCells();
    showCounts();
}

void RouletteController::viewDidLoad()
{
    // A prize won earlier but not collected is shown at once, without a spin.
    if (wheel().rewardFlag)
        showReward();
}

void RouletteController::dataArrived()
{
    showCells();
    // Without a prize waiting, card and spin are dropped. With one and no card, startSpin() does
    // nothing if the light already runs, and stopOn() sets its goal. With a card, nothing more
    // happens, so the open window isn't doubled.
    if (!wheel().rewardFlag) {
        card = {};
        stopSpin();
    } else if (!card) {
        startSpin();
        spin->stopOn(wheel().index);
    }
}

void RouletteController::showCells()
{
    Panel_11->setVisible(!wheel().rouletteList.empty());
    cells_area->removeAllChildren();
    cells.clear();
    for (const RouletteData::Cell &prize : wheel().rouletteList) {
        // Skips an index that cellOf() maps to another place, and a second prize for a place
        // already taken.
        if (RouletteSpin::cellOf(prize.index) != prize.index || cells.contains(prize.index))
            continue;
        // Index 1 gets the angle 0 and so the offset (0, radius); each further index adds an equal
        // share of the circle.
        const double angle = 2 * std::numbers::pi * (prize.index - 1) / RouletteItemCount;
        const double radius = cells_area->width() / 2;
        auto cell = make<ItemIconCellLayer>(prize.reward, [this, index = prize.index] { showName(index); });
        cell->setPosition(cells_area->size().center() +
                          Vec2{radius * std::sin(angle), radius * std::cos(angle)});
        cells_area->addChild(cells[prize.index] = std::move(cell));
    }
    // New cells start unselected, so the light has to be put back.
    highlight(lit);
}

void RouletteController::showCounts()
{
    const auto showPrice = [this](Button &button, Label &owned, std::int64_t money, int type) {
        const auto price = rouletteMgr().getNeedResource(type);
        const std::int64_t count = playerMgr().GetGoodsCount(money);
        owned.setText(convertSousandToK(double(count)));
        button.part<Label>("lab_price").setText(price ? convertkDecimalStyle(price->count) : "");
        // Owning exactly the price is enough. Without a known price the button stays off.
        button.setEnabled(price && price->count <= count && !spin && !wheel().rewardFlag);
    };
    showPrice(*btn_base, *lab_chips, CHIP_COIN, RouletteMgr::RouletteBase);
    showPrice(*btn_ex, *lab_gold, GOLD, RouletteMgr::RouletteEx);
    // A change of gold or chips during a spin must not move the light or write a name.
    if (spin)
        return;
    highlight(wheel().index);
    showName(lit);
}

void RouletteController::highlight(int index)
{
    lit = RouletteSpin::cellOf(index);
    for (const auto &[place, cell] : cells)
        cell->setSelected(place == lit);
}

void RouletteController::showName(int index)
{
    const RouletteData::Cell *cell = cellAt(index);
    const auto &rates = luckyWheel();
    // Indices count from 1 and rates from 0, so cell 1 takes rates[0]. A Rate of 250 goes to
    // convertPercent() as 2.5. A cell beyond the rates shows its name alone.
    const std::string chance = cell && std::size_t(index) <= rates.size()
                                   ? "\n" + convertPercent(rates[std::size_t(index - 1)].Rate / 100.0)
                                   : "";
    lab_prize->setText(cell ? DescriptionLT::GetName(cell->reward.id) + chance : "");
}

void RouletteController::requestSpin(int type)
{
    rouletteMgr().RequestStartRoulette(type);
    startSpin();
    whenOver(this, [this] {
        // Raising spun to the limit lets the next turn() give up. A spin that knows its end is
        // left to finish.
        if (spin && !spin->knowsItsEnd())
            spun = WaitingView::DefaultTime; // no answer will come
    });
}

void RouletteController::startSpin()
{
    if (spin)
        return;
    // Starts from the lit cell, so the light doesn't jump.
    spin.emplace(lit);
    spun = 0;
    sound = playSoundDeffect(Sound::RouletteBegin, true);
    lab_prize->setText("");
    // Called with spin set, which switches both buttons off.
    showCounts();
}

void RouletteController::turn(double seconds)
{
    if (!spin)
        return;
    keepSmooth();
    spun += seconds;
    spin->advance(seconds);
    highlight(spin->cell());
    if (spin->makesLastStep())
        stopSound();
    if (spin->isOver()) {
        // stopSpin() must come first: it frees spin, so that showCounts() can rest the light on
        // the won cell before the window opens.
        stopSpin();
        showReward();
    } else if (!spin->knowsItsEnd() && spun >= WaitingView::DefaultTime) {
        // The time limit counts only while the end is unknown.
        stopSpin();
        rouletteMgr().RequestRouletteList(); // only the answer may have been lost
    }
}

void RouletteController::stopSpin()
{
    // Must precede showCounts(), which would otherwise keep the buttons off and return early.
    spin.reset();
    stopSound();
    showCounts();
}

void RouletteController::stopSound()
{
    // 0 stands for no sound. Clearing the number makes further calls harmless, as from turn(),
    // stopSpin() and onExit().
    if (sound)
        stopDeffect(std::exchange(sound, 0));
}

void RouletteController::showReward()
{
    const RouletteData::Cell *cell = cellAt(wheel().index);
    // A prize whose cell isn't found gets rank 0, and the window then plays the sound of rank 1.
    const int rank = cell ? cell->rank : 0;
    if (wheel().rewardType == RouletteMgr::RouletteEx) {
        card = make<RouletteExRewardWin>(wheel().reward, rank);
    } else if (wheel().rewardType == RouletteMgr::RouletteBase) {
        card = make<RouletteBaseRewardWin>(cell ? cell->reward : wheel().reward, rank);
        playSoundDeffect(Sound::RouletteEnd);
    } else {
        return;
    }
    // Set before open(), since a tap on the window uses it.
    card->whenTaken = heldBy(this, std::function([this] { lookAgain(); }));
    card->open();
}

void RouletteController::lookAgain()
{
    // Emptying card first lets the next answer show the prize again if it still waits. If
    // dataArrived() has already cleared it, there is nothing to do.
    if (const auto taken = std::exchange(card, {})) { // the prize still waits, or the answer was lost
        taken->removeFromParent();
        rouletteMgr().RequestRouletteList();
    }
}
