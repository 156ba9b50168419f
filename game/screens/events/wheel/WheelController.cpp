/*
 * Leads the wheel page through a spin. btnSelectCallBack checks the gold, sets the column turning
 * and sends the request; the answer comes to refreshView, which has the column stop at the chosen
 * reel. isSpinning locks both buttons, and isAsked marks a request that still waits, so giveUp
 * acts at most once for each. After a refusal or too long a wait the column goes back to the reel
 * that the manager holds.
 */
#include "game/screens/events/wheel/WheelController.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "game/core/ErrHandle.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/events/wheel/WheelInfoLayer.h"
#include "game/screens/events/wheel/WheelSubController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"

void WheelController::loadView()
{
    const WheelData &wheel = rouletteMgr().getWheelData();
    setTitle(i18n("magic_wheel"));
    load("wheel_goblin_shop.csb", 100, {"img_pointer_left", "img_pointer_right"});
    column = make<ReelColumn>(panel_wheel->size(), wheel.wheelList, rouletteMgr().getWheelID());
    panel_wheel->addChild(column);
    part<Label>("lab_turn").setText(i18n("turn"));
    part<Label>("lab_goldNum").setText(convertkDecimalStyle(wheel.wheelCost));
    part<Button>("btn_info").onTap([] { make<WheelInfoLayer>()->open(); });
    btn_select->onTap([this] { btnSelectCallBack(); });
    btn_reward->setText(i18n("get_into"));
    btn_reward->onTap([] {
        if (const Reel *reel = rouletteMgr().getSingeWheelData())
            openOver<WheelSubController>(*reel);
    });
    rouletteMgr().addModuleEventListener(this, [this](const WheelChange &change) { refreshView(change); });
    gViewEvent().on(this, event_getWheelList_success, [this] {
        // refreshView asks for the list while the column is still slowing down; rest would cut
        // that short.
        if (!isSpinning)
            rest();
    });
    setSpinning(false);
}

void WheelController::setSpinning(bool spins)
{
    isSpinning = spins;
    const Reel *chosen = rouletteMgr().getSingeWheelData();
    btn_select->setEnabled(!spins && !rouletteMgr().getWheelData().wheelList.empty());
    // The way to the prizes is open only with a chosen reel that still has something left.
    btn_reward->setEnabled(!spins && chosen && !chosen->isSpent());
}

void WheelController::btnSelectCallBack()
{
    // With too little gold nothing has started yet, so there is nothing to undo.
    if (playerMgr().GetGoodsCount(GOLD) < rouletteMgr().getWheelData().wheelCost)
        return ErrHandle::Handle(Err_Gold, i18n("tip_errdefine_102"));
    isAsked = true;
    setSpinning(true);
    column->spin();
    playSoundDeffect(Sound::magicroulette);
    // The time limit runs on the panel and not on the column, because the column stops its own
    // actions whenever it changes pace.
    panel_wheel->run(sequence(wait(WaitingView::DefaultTime), call([this] { giveUp(); })));
    rouletteMgr().ReqGetSingleWheel();
    whenOver(this, [this] { giveUp(); }); // which does nothing after an answer
}

void WheelController::giveUp()
{
    // The timer, a refusal and the end of the wish can all lead here; the first one clears the
    // mark and the others find nothing to do.
    if (!std::exchange(isAsked, false))
        return;
    panel_wheel->stopActions();
    rest();
}

void WheelController::rest()
{
    column->rest(rouletteMgr().getWheelID());
    setSpinning(false);
}

void WheelController::refreshView(const WheelChange &change)
{
    switch (change.type) {
    case WheelChange::getNewWheel:
        // Cleared first, so that a later giveUp cannot pull the column back from the reel that was
        // won.
        isAsked = false;
        panel_wheel->stopActions();
        // This locks the buttons again if the answer comes after giveUp had already released them.
        setSpinning(true);
        rouletteMgr().ReqGetWheelList();
        return column->stopAt(rouletteMgr().getWheelID(), [this] {
            // Asked again at the stop, so that the reward button follows the newly chosen reel.
            setSpinning(false);
            highlight();
        });
    case WheelChange::refused:
        return giveUp();
    case WheelChange::setRewardback:
        // Taking a prize changes the reward button alone, which stays open until the reel is
        // spent.
        return btn_reward->setEnabled(!change.wheelreward.isSpent());
    default:
        return setSpinning(false);
    }
}

void WheelController::highlight()
{
    auto light = make<Sprite>("zhuanpan_00000.png");
    auto sparks = make<Particles>("Particle_zhuanpan");
    sparks->setPosition(light->size().center());
    light->setPosition(panel_wheel->size().center());
    light->setOpacity(0);
    // The light is captured as a bare pointer, since a Ref inside its own action would have it
    // hold itself. It fades in for half a second, sparks for one more and is then removed.
    light->run(sequence(fadeIn(0.5), call([light = light.get(), sparks] { light->addChild(sparks); }),
                        wait(1), vanish()));
    panel_wheel->addChild(light, 1);
}
