/*
 * Dresses the city map with moving scenery and with landmarks that can be tapped. Clouds, gulls
 * and waters are started once and then run on their own in endless actions. The landmarks go
 * through putUp, which stands a picture in a slot of the map and gives the slot's button the
 * action, if there is one. Whatever is made here hangs on the map's ground, so this node keeps no
 * state.
 */
#include "game/screens/city/extras/CityLandmarks.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "game/core/Wish.h"
#include "game/core/constants/citySlots.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/screens/city/scene/CityMap.h"
#include "game/screens/city/scene/mapPieces.h"
#include "game/screens/home/AnnouncementsLayer.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"

namespace
{
void startClouds(Node &ground)
{
    ground.part("img_yun_3").run(forever(sequence(moveBy(40, {1000, 0}), moveBy(40, {-1000, 0}))));
    struct Crossing {
        const char *cloud;
        double before, seconds, after;
    };
    // A round is the sum of the three times: 30 + 120 + 30 = 180 seconds for the first, 30 + 150 =
    // 180 for the second and 40 + 100 = 140 for the third, so the third drifts against the others.
    for (const Crossing &way :
         {Crossing{"img_yun_4", 30, 120, 30}, {"img_yun_5", 30, 150, 0}, {"img_yun_6", 40, 100, 0}}) {
        Node &cloud = ground.part(way.cloud);
        // Taken before the action runs, since each round has to jump back to this very point.
        const Vec2 start = cloud.position();
        cloud.run(forever(sequence(moveTo(0, start), wait(way.before),
                                   moveTo(way.seconds, {ground.width(), start.y}), wait(way.after))));
    }
}

// They fly in from the sea and over the castle, again and again.
void startGulls(Node &ground)
{
    constexpr Vec2 From{5100, 300}, To{-300, 3500};
    constexpr double Seconds = 50;
    const auto flock = make<Node>();
    int frame = 0;
    for (const Vec2 place : {Vec2{}, {110, 20}, {50, -75}, {190, -60}, {130, -150}}) {
        const Ref<Armature> gull = playing("city_gull", place);
        // The gulls start at frames 4, 8, 12, 16 and 20, so their wings don't beat in step.
        gull->gotoFrame(frame += 4);
        flock->addChild(gull);
    }
    // The first flight begins 45% along the way, at (2670, 1740), so the sky isn't empty at first.
    // It still takes the full 50 seconds and is slower than the later ones.
    flock->setPosition(From + (To - From) * 0.45);
    flock->run(forever(sequence(moveTo(Seconds, To), wait(Seconds / 2), moveTo(0, From))));
    ground.addChild(flock, SignDepth - 1);
}

void startWaters(Node &ground)
{
    constexpr std::pair<const char *, Vec2> waters[] = {{"maincity2_penquan2", {2690, 2467}},
                                                        {"maincity1_penquan1", {900, 2437}},
                                                        {"penquan1", {1192, 2783}},
                                                        {"bolang", {3050, 240}},
                                                        {"bolang2", {4500, 310}}};
    for (const auto &[name, place] : waters)
        ground.addChild(playing(name, place), AmbientDepth);
}

// It flashes under a tap, if that leads anywhere.
Sprite &putUp(CityMap &map, int tag, const char *picture, std::function<void()> action = nullptr)
{
    const CityMap::Slot &slot = map.landmark(tag);
    const Ref<Sprite> thing = standing(picture, slot.place());
    map.ground().addChild(thing, slot.button->order());
    if (action)
        slot.button->onTap([thing, picture, action] {
            addHighLightSprite(*thing, picture);
            action();
        });
    return *thing;
}
}

CityLandmarks::CityLandmarks(CityMap &map)
{
    startClouds(map.ground());
    startGulls(map.ground());
    startWaters(map.ground());
    putUp(map, CitySlot::Caravan, "city_caravan.png");

    Sprite &board = putUp(map, CitySlot::NoticeBoard, "city_notice.png", AnnouncementsLayer::open);
    board.addChild(playing("gaoshipai", board.size().center()));

    Sprite &flag = putUp(map, CitySlot::HonourFlag, "city_flagpole.png", askForHallOfFame);
    for (const auto &[name, order] : {std::pair{"Flag_Glow", -1}, {"Flag_Particle", 1}}) {
        auto shine = make<Particles>(name);
        shine->setScale(2);
        // Across, this is the flag's anchor; upward, 70% of its height. One effect lies behind the
        // flag at order -1, the other before it at 1.
        shine->setPosition(flag.width() * flag.anchor().x, flag.height() * 0.7);
        flag.addChild(std::move(shine), order);
    }
}

void CityLandmarks::askForHallOfFame()
{
    WaitingView::startWaiting();
    rankingMgr().ReqRankingList(RankingListType::RL_HallOfFameRank, 0, 2);
    whenGranted([] { pushPage(HallOfFamePage); });
}
