/*
 * Plays a series of pictures, each a staged city with a line of text, before the main scene.
 * MovieLayer puts a made-up city into the city manager and makes it the current one, then tell
 * shows a picture and calls itself for the next when the time is up. The confirm button can end
 * this at any picture: the curtain closes, the player's own city becomes current again, and only
 * then does the callback show the main scene.
 */
#include "game/screens/tutorial/MovieScene.h"
#include "engine/app/Display.h"
#include "engine/effect/Particles.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/tutorial/GuideLT.h"
#include "game/screens/city/scene/CityMap.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/home/MainScene.h"
#include "game/screens/tutorial/moviePictures.h"
#include "game/ui/effects/LoadingIndicatorLayer.h"

namespace
{
const ObjectId StagedCity{1, 1};
constexpr double PictureTime = 5.5, FadeTime = 0.6;
}

MovieLayer::MovieLayer(std::function<void()> left) : ownCity(cityMgr().GetCurrentCityID())
{
    setSize(display().size);
    // `ownCity` was read in the initialiser, before this makes the staged city the current one;
    // the other way round, the player's city would be lost.
    stageCity();
    addChild(layouts().make("movie.csb"), 105);
    bind(*this);

    img_finger->run(forever(sequence(moveBy(0.4, {0, -10}), moveBy(0.4, {0, 10}))));
    btn_confirm->onTap([this, left = std::move(left)] {
        btn_confirm->setTouchEnabled(false);
        // Stops the chain that would start the next picture, and below it the curtain's own
        // fading, which would work against the closing one.
        stopActions();
        curtain->stopActions();
        panel_words->run(fadeOut(FadeTime));
        curtain->run(sequence(fadeIn(FadeTime), call([this, left] {
                                  // Comes before `left`, so that the next scene is built with the
                                  // player's city as the current one.
                                  giveCityBack();
                                  left();
                              })));
    });
    tell(0);
}

void MovieLayer::stageCity()
{
    CityItem &city = cityMgr().AddCityItemByCityID(StagedCity);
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
    // Switched before the staged city is removed, so that the current ID doesn't name a city that
    // is gone.
    cityMgr().SetCurrentCityID(ownCity);
    cityMgr().ReduceCityItemByCityID(StagedCity);
}

// The last picture stays.
void MovieLayer::tell(std::size_t number)
{
    const MoviePicture &picture = moviePictures()[number];
    const bool isLast = number + 1 == moviePictures().size();
    if (city)
        city->removeFromParent();
    cityMgr().AddCityItemByCityID(StagedCity).state = picture.city;
    addChild(city = make<MainCityLayer>(MainCityLayer::Staged));
    CityMap &map = city->map();
    picture.stage(map);
    auto air = make<Particles>(picture.air);
    air->setPosition(size().center());
    city->addChild(air, 2);

    lab_story->setText(i18n(picture.line));
    lab_story->setOpacity(0);
    // 5.5 less twice 0.6 leaves 4.3 seconds, so the words and the curtain finish together with the
    // pan.
    const double still = PictureTime - 2 * FadeTime;
    lab_story->run(sequence(fadeIn(FadeTime), wait(still), fadeTo(FadeTime, isLast ? 255 : 0)));
    curtain->run(sequence(fadeOut(FadeTime), wait(still), fadeTo(FadeTime, isLast ? 0 : 255)));
    // `map` is held by reference, so its city must stay until the pan ends; it is removed only by
    // the next tell, which starts after that.
    auto pan = during(PictureTime, [&map, &picture](double part) { picture.look(map, part); });
    // Run on the layer itself and not on the city, so that the confirm button's stopActions ends
    // both the pan and the step to the next picture.
    run(sequence(ease(Ease::SineOut, std::move(pan)), call([this, number, isLast] {
                     if (isLast)
                         img_finger->setVisible(true);
                     else
                         tell(number + 1);
                 })));
}

MovieScene::MovieScene() : GameScene("MovieScene")
{
    LoadingIndicatorLayer::stop();
    addChild(make<MovieLayer>([] { stage().show(make<MainScene>()); }));
    global().gameStatus = gameStatusEnum::Home;
}
