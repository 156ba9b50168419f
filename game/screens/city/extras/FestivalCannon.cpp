/*
 * Puts a cannon on its landmark while the festival is open and runs the show that a tap sets off.
 * The steps hand over to one another by completion handlers: fire plays the cannon, its end calls
 * showFireworks, and the end of the rockets clears the screen. The slot's button is disabled in
 * the first step and enabled in the last, so a show can't be started twice.
 */
#include "game/screens/city/extras/FestivalCannon.h"
#include "engine/app/Display.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/screens/home/MainLayer.h"
#include "game/ui/effects/nodeEffects.h"

FestivalCannon::FestivalCannon(CityMap &map) : ground(map.ground()), slot(map.landmark(CitySlot::Cannon))
{
    slot.button->setTapSound("-");
    slot.button->onTap([this] { fire(); });
    gViewEvent().on(this, event_is_open_ramadan, [this] { refreshView(); });
    refreshView();
}

void FestivalCannon::refreshView()
{
    // An existing cannon is kept, so repeated events don't put up a second one.
    if (cannon || !gMainLayer() || !gMainLayer()->isOpenRamadan)
        return;
    cannon = playing("huodongdapao", slot.place() + Vec2{0, 50});
    cannon->stop();
    cannon->onComplete([this](auto &) { showFireworks(); });
    ground.addChild(cannon, slot.button->order());
}

void FestivalCannon::fire()
{
    playSoundDeffect(Sound::fastingmonthGun);
    if (!cannon)
        return;
    slot.button->setEnabled(false);
    cannon->play("Animation1", Play::Once);
}

void FestivalCannon::showFireworks()
{
    const auto night = make<ColorBox>(Black.withAlpha(180), display().size);
    night->setName("fireworks");
    // Otherwise the rockets would take on the backdrop's partial opacity.
    night->setCascadeOpacity(false);
    night->setTouchEnabled(true);
    const Ref<Armature> rockets = playing("Firework_huodong", display().size.center());
    rockets->play("Animation1", Play::Once);
    // The backdrop owns the rockets and they own this handler, so a Ref to it here would close a
    // cycle. Removing it comes last, as that may destroy all three.
    rockets->onComplete([night = night.get(), button = slot.button](auto &) {
        button->setEnabled(true);
        night->removeFromParent();
    });
    night->addChild(rockets);
    addWidgetToCurWindow(night, Layer::Windows);
    playSoundDeffect(Sound::fastingmonthFirework);
}
