#include "game/screens/tutorial/MovieScene.h"
#include "engine/anim/Armature.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/tutorial/GuideLT.h"
#include "game/screens/city/scene/CityMap.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/city/scene/mapPieces.h"
#include "game/screens/home/MainScene.h"
#include "game/ui/effects/LoadingIndicatorLayer.h"

namespace
{
const ObjectId StagedCity{1, 1};
constexpr double ShotTime = 4.5, FadeTime = 0.6, Zoom = 0.62;

// The eye wanders from the gate over the roofs to the castle.
constexpr Vec2 Gate{2700, 1850};
constexpr struct {
    const char *line;
    Vec2 to;
} Shots[] = {{"movie_line_1", {2050, 1750}}, {"movie_line_2", {1250, 1850}}, {"movie_line_3", {1700, 2750}}};

// Night lies over all but the flames.
void setAblaze(CityMap &map)
{
    auto night = make<ColorBox>(Color{24, 10, 36, 165}, map.ground().size());
    night->setAnchor(0, 0);
    map.ground().addChild(night, SignDepth);
    for (const CityMap::Slot &slot : map.slots())
        for (int flame = 0; slot.node && flame < 2; ++flame) {
            const int seed = slot.tag * 7 + flame * 3;
            const Vec2 place = slot.place() + Vec2{flame ? 70.0 : -60.0, 110.0 + seed % 5 * 22};
            const Ref<Armature> fire = playing("chenciranshao", place, 1.1 + seed % 4 * 0.25);
            fire->gotoFrame(seed % 40);
            auto glow = make<Sprite>("guide_glow.png");
            glow->setPosition(place);
            glow->setScale(2.6);
            glow->setColor({255, 120, 30});
            glow->setBlend(Blend::Add);
            map.ground().addChild(glow, SignDepth);
            map.ground().addChild(fire, SignDepth);
        }
}

void lookAt(CityMap &map, Vec2 place)
{
    map.setOffset(map.offsetFor(place, display().size.center()));
}
}

MovieLayer::MovieLayer(std::function<void()> left) : ownCity(cityMgr().GetCurrentCityID())
{
    setSize(display().size);
    stageCity();
    const auto city = make<MainCityLayer>(MainCityLayer::Staged);
    addChild(city);
    addChild(layouts().make("movie.csb"), 105);
    bind(*this);

    curtain->run(fadeOut(1.2));
    img_finger->run(forever(sequence(moveBy(0.4, {10, -10}), moveBy(0.4, {-10, 10}))));
    btn_confirm->onTap([this, left = std::move(left)] {
        btn_confirm->setTouchEnabled(false);
        curtain->stopActions();
        curtain->run(sequence(fadeIn(FadeTime), call([this, left] {
                                  giveCityBack();
                                  left();
                              })));
    });
    setAblaze(city->map());
    city->map().setZoom(Zoom);
    lookAt(city->map(), Gate);
    tell(city->map(), 0);
}

void MovieLayer::stageCity()
{
    CityItem &city = cityMgr().AddCityItemByCityID(StagedCity);
    city.state = BlockState::Fired;
    for (const CitySimulationRow &row : GuideLT::CitySimulations()) {
        BuildingItem building({row.ObjectID, row.PrivateID});
        building.place = row.slot;
        building.state = BlockState(row.blockState);
        building.Lv = row.lv;
        city.buildings.emplace(building.id, building);
    }
    cityMgr().SetCurrentCityID(StagedCity);
}

void MovieLayer::giveCityBack()
{
    cityMgr().SetCurrentCityID(ownCity);
    cityMgr().ReduceCityItemByCityID(StagedCity);
}

// The last line stays.
void MovieLayer::tell(CityMap &map, std::size_t shot)
{
    const bool isLast = shot + 1 == std::size(Shots);
    lab_story->setText(i18n(Shots[shot].line));
    lab_story->setOpacity(0);
    lab_story->run(
        sequence(fadeIn(FadeTime), wait(ShotTime - 2 * FadeTime), fadeTo(FadeTime, isLast ? 255 : 0)));

    const Vec2 from = shot == 0 ? Gate : Shots[shot - 1].to, way = Shots[shot].to - from;
    auto pan = during(ShotTime, [&map, from, way](double part) { lookAt(map, from + way * part); });
    run(sequence(ease(Ease::SineInOut, std::move(pan)), call([this, &map, shot, isLast] {
                     if (isLast)
                         img_finger->setVisible(true);
                     else
                         tell(map, shot + 1);
                 })));
}

MovieScene::MovieScene() : GameScene("MovieScene")
{
    LoadingIndicatorLayer::stop();
    addChild(make<MovieLayer>([] { stage().show(make<MainScene>()); }));
    global().gameStatus = gameStatusEnum::Home;
}
