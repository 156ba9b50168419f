/*
 * Flies rewards across the screen to where they are kept, and rolls coins from a building into the
 * resource bar. ItemAndResFlight makes a cell for each reward, starts them 0.3 seconds apart and
 * asks keeperOf for each target; the last reward's cell ends the flight. Where a page covers the
 * main screen, keeperOf adds a bar or bag to the flight itself, so both go when it goes. A
 * ResourceRollCell works alone and waits for playMoveAction.
 */
#include "game/screens/goods/ItemAndResFlight.h"
#include "engine/app/Display.h"
#include "engine/base/dice.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "game/core/constants/items.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/text/NumberText.h"
#include "game/screens/goods/ResourceGetController.h"
#include "game/screens/home/MainHeaderLayer.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/home/ResourceBarLayer.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/UINavigationController.h"
#include <algorithm>
#include <cmath>
#include <random>

namespace
{
int random(int least, int most)
{
    return std::uniform_int_distribution(least, most)(dice());
}

Vec2 centreOf(Node &node)
{
    return node.worldPoint(node.size().center());
}

void bump(Node &target)
{
    target.run(sequence(scaleTo(0.1, 1.25), scaleTo(0.1, 1)));
}

// With any flight: he may claim one quest after the other.
std::int64_t onItsWay(int resource)
{
    std::int64_t sum = 0;
    for (const Ref<Node> &flight : stage().scene()->children())
        if (dynamic_cast<ItemAndResFlight *>(flight.get()))
            flight->forEach([&](Node &part) {
                // Cells hide when they land, so the visible ones are those still under way. Two
                // flights with 100 and 50 of the same resource give 150.
                const auto *cell = dynamic_cast<FlyItemCellLayer *>(&part);
                if (cell && cell->isVisible() && cell->data().key == resource)
                    sum += cell->data().val;
            });
    return sum;
}

const char *soundOf(std::int64_t object)
{
    if (object == GOLD)
        return Sound::GetGold;
    return isResource(object) ? Sound::ShowGood : Sound::PutIntoBag;
}
}

ItemAndResFlight::ItemAndResFlight(const std::vector<Reward> &rewards)
{
    setSize(display().size);
    double start = 0.2;
    for (const Reward &reward : rewards) {
        auto cell = make<FlyItemCellLayer>(reward);
        letSee(*cell);
        const Vec2 from{double(random(220, 420)), height() * random(470, 520) / 1000.0};
        cell->setPosition(from);
        cell->setScale(0);
        // Held weakly, because the keeper may vanish while the cell is in the air. Without one the
        // cell heads for the foot of the screen.
        const Weak<Node> target(keeperOf(reward.key));
        // centreOf gives world points, but moveTo takes places within the flight: the two agree
        // only while the flight lies at the origin, unscaled.
        const Vec2 to = target.get() ? centreOf(*target.get()) : Vec2{display().cx, 40};
        // 1000 units a second: 600 across and 800 up make 1000 units, so one second.
        const double seconds = std::floor(std::hypot(to.x - from.x, to.y - from.y)) / 1000;
        // Compared by address, since two rewards may have equal contents.
        const bool last = &reward == &rewards.back();
        // hide() stands before the call, so a cell that has arrived no longer counts in onItsWay.
        cell->run(sequence(wait(start), scaleTo(0.2, 1.5), scaleTo(0.1, 1.2),
                           together(ease(Ease::SineIn, moveTo(seconds, to)), scaleTo(seconds, 0.5)), hide(),
                           call([this, target, last] {
                               if (Node *keeper = target.get())
                                   bump(*keeper);
                               // The bump takes 0.2 seconds, so a wait of 0.4 lets it finish
                               // before the flight, with any keeper of its own, fades.
                               if (last)
                                   run(sequence(wait(0.4), fadeOut(0.2), vanish()));
                           })));
        addChild(std::move(cell));
        start += 0.3;
    }
}

Node *ItemAndResFlight::keeperOf(std::int64_t object)
{
    MainLayer *main = gMainLayer();
    if (!main)
        return nullptr;
    UINavigationController &pages = *gNavigationController();
    // Null on the bare main screen, where the header, the bar and the bag button can serve as
    // targets themselves.
    UIViewController *page = pages.topViewController();
    if (object == GOLD)
        return page ? pages.part("coin").parent() : &main->header().getGoldImg();
    if (isResource(object)) {
        if (const auto *tabs = dynamic_cast<ResourceGetController *>(page))
            return tabs->getResImg(int(object));
        // Made once for a flight and kept, so that further resources go into the same bar.
        if (page && !stores) {
            stores = make<ResourceBarLayer>(onItsWay);
            // Where the city has them: the map's lie over the way back.
            bring(*stores, {main->resources().position().x,
                            height() - MainHeaderLayer::Height - stores->height() - 5});
        }
        return (stores ? *stores : main->resources()).getResImg(int(object));
    }
    Node &button = main->bottom().getBagImg();
    if (page && !bag) {
        bag = make<Sprite>("main_bag.png");
        bag->setSize(button.size());
        // Across from the gold: at the foot it would hide what the buttons say.
        const Vec2 coin = centreOf(pages.part("coin"));
        // Mirrors the coin: in a width of 640 with the coin at 100, the bag lies at 540.
        bring(*bag, {width() - coin.x, coin.y});
    }
    return bag ? &*bag : &button;
}

void ItemAndResFlight::bring(Node &keeper, Vec2 place)
{
    // It is only for show and mustn't catch taps meant for the page.
    keeper.forEach([](Node &part) { part.setTouchEnabled(false); });
    keeper.setPosition(place);
    keeper.setOpacity(0);
    keeper.run(fadeIn(0.2));
    // Remembers the page that is on top now. Under another page the keeper hides, and it shows
    // again if the first one returns.
    keeper.everyFrame([&keeper, page = gNavigationController()->topViewController()](double) {
        keeper.setVisible(gNavigationController()->topViewController() == page); // he may go on at once
    });
    addChild(Ref<Node>(&keeper), -1);
}

FlyItemCellLayer::FlyItemCellLayer(const Reward &reward) : ItemCellLayer(reward)
{
    const bool framed = isPerson();
    img_bg->setVisible(framed);
    img_frame->setVisible(framed);
    img_debris->setVisible(framed);
    img_bg->setTouchEnabled(false);
    lab_name->setText("X " + convertNumberWithUnit(double(reward.val)));
    auto trail = make<Particles>("zhiyuantuowei");
    trail->setPosition(size().center());
    addChild(std::move(trail), -1);
    // Sounds when the cell is made, not when it lands.
    playSoundDeffect(soundOf(reward.key));
}

ResourceRollCell::ResourceRollCell(const Harvest &harvest) : harvest(harvest)
{
    constexpr std::pair<int, const char *> coins[] = {{SILVER, "UI_zy_yinbi000"},
                                                      {FOOD, "ui_zy_liangshi000"},
                                                      {WOOD, "ui_zy_mutou000"},
                                                      {STONE, "ui_zy_shitou000"},
                                                      {ORE, "ui_zy_tiekuang000"}};
    constexpr int Frames = 4;
    setSize(58, 58);
    const auto coin = std::ranges::find(coins, harvest.key, &std::pair<int, const char *>::first);
    // A key outside the table leaves an empty node, which can still roll and make the bar count.
    if (coin == std::end(coins))
        return;
    auto sprite = make<Sprite>();
    sprite->setScale(0.7);
    // part runs from 0 to 1 in 0.3 seconds and picks pictures 0 to 3: 0.5 gives 2, and the limit
    // keeps 1 from asking for picture 4. The pointer is bare because the sprite holds this action;
    // a Ref would make it hold itself.
    sprite->run(forever(during(Frames * 0.075, [sprite = sprite.get(), name = coin->second](double part) {
        sprite->setPicture(name + std::to_string(std::min(int(part * Frames), Frames - 1)) + ".png");
    })));
    addChild(std::move(sprite));
}

void ResourceRollCell::playMoveAction()
{
    Node *icon = gMainLayer() ? gMainLayer()->resources().getResImg(harvest.key) : nullptr;
    if (!icon)
        return removeFromParent();
    // bezierBy takes offsets, so the way is measured from the coin, whose parent must share the
    // world's coordinates.
    const Vec2 way = centreOf(*icon) - position();
    // One throw in three gives 1, so about a third of the coins swing to the right and the others
    // to the left.
    const double side = random(-1, 1) == 1 ? 100 : -100;
    // A rise of 250 takes half a second. The least time also covers an icon level with the coin or
    // below it, where the quotient is zero or negative.
    const double seconds = std::max(0.05, way.y / 500);
    run(sequence(ease(Ease::SineInOut,
                      bezierBy(seconds, {0.4 * way.x + side, 0.4 * way.y}, way * 0.7, way - Vec2{0, 10})),
                 call([this, held = Ref<Node>(icon)] {
                     removeFromParent();
                     bump(*held);
                     if (gMainLayer())
                         gMainLayer()->resources().showFlyResource(harvest.key, harvest.Max, harvest.single);
                 })));
}
