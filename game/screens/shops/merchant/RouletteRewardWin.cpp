/*
 * Shows a won prize on a card and orders it from the server. The base class lends the darkened
 * window, the cards, the turning and take(); the subclasses decide when these happen. The window
 * for chips turns its card as it is built and collects on a tap, while the one for gold collects
 * when a card is chosen and closes on the next tap. The owner sets whenTaken before that, as
 * take() hands it on.
 */
#include "game/screens/shops/merchant/RouletteRewardWin.h"
#include "engine/app/Display.h"
#include "engine/base/whole.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/Wish.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/RouletteMgr.h"
#include "game/screens/shops/merchant/ItemIconCellLayer.h"
#include "game/ui/effects/nodeEffects.h"

RouletteRewardWin::RouletteRewardWin(const ObjectCount &won, int grade) : prize(won), rank(grade)
{
    setName("roulette_reward");
    setAnchor(0, 0);
    setSize(display().size);
    setBackColor({13, 36, 64, 208});
    setPressFeedback(false);
    setTouchEnabled(true);
    gViewEvent().addBackSecondEventView(this, [] {}); // only a tap takes the prize
}

void RouletteRewardWin::open()
{
    addWidgetToCurWindow(this, Layer::Windows);
}

void RouletteRewardWin::take()
{
    rouletteMgr().RequestGetReward();
    whenOver(this, whenTaken);
}

Node &RouletteRewardWin::addCard(Vec2 offset)
{
    const Ref<Node> card = layouts().make("fang_pai.csb");
    card->setAnchor(0.5, 0.5);
    card->setPosition(size().center() + offset);
    // turnOver() shows the face later, halfway through the turn.
    card->part("card_face").setVisible(false);
    addChild(card);
    return *card;
}

void RouletteRewardWin::turnOver(Node &card)
{
    const std::int64_t drawn = rouletteMgr().getRouletteData().gain;
    const double luck = cityMgr().getExactActivites(ActivitiesType::Get_Lucky);
    // A gain from the server comes first. If it is 0, the amount is the prize raised by the luck
    // bonus and rounded down: 10 with a luck of 0.25 gives 12.
    const auto amount = drawn ? drawn : whole(std::floor(double(prize.count) * (1 + luck)));
    card.part<Label>("lab_name").setText(DescriptionLT::GetName(prize.id));
    card.part<Label>("lab_count").setText("X" + convertkDecimalStyle(amount));
    Node &holder = card.part("goods_area");
    // The count of 0 keeps the icon free of a number, which lab_count already shows.
    auto icon = make<ItemIconCellLayer>(ObjectCount{prize.id, 0});
    icon->setPosition(holder.size().center());
    icon->setScale(1.3);
    holder.addChild(std::move(icon));

    const auto showFace = [&card] {
        card.part("card_back").setVisible(false);
        card.part("card_face").setVisible(true);
    };
    // The sides change places while the card has no width, so the swap isn't seen.
    card.run(sequence(scaleTo(0.2, {0, 1}), call(showFace), scaleTo(0.2, {1, 1})));
}

void RouletteRewardWin::playRankSound() const
{
    // Keeps the name within the five ranks: 0 plays roulette_rank_1 and 7 plays roulette_rank_5.
    playSoundDeffect("roulette_rank_" + std::to_string(std::clamp(rank, 1, 5)));
}

RouletteBaseRewardWin::RouletteBaseRewardWin(const ObjectCount &won, int grade)
    : RouletteRewardWin(won, grade)
{
    playRankSound();
    turnOver(addCard({}));
    onTap([this] {
        take();
        removeFromParent();
    });
}

RouletteExRewardWin::RouletteExRewardWin(const ObjectCount &won, int grade) : RouletteRewardWin(won, grade)
{
    for (const Vec2 offset : {Vec2{-150, 190}, {150, 190}, {-150, -190}, {150, -190}}) {
        Node &card = addCard(offset);
        backs.emplace_back(&card.part<Panel>("card_back"))->onTap([this, &card] { choose(card); });
    }
}

void RouletteExRewardWin::choose(Node &card)
{
    take();
    playRankSound();
    playSoundDeffect(Sound::RouletteEnd);
    turnOver(card);
    // With all backs dead, take() runs once and no second card can be turned.
    for (const Ref<Panel> &back : backs)
        back->setTouchEnabled(false);
    // Set only now, so the window can't be tapped away before a card is chosen.
    onTap([this] { removeFromParent(); });
}
