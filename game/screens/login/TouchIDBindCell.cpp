/*
 * Shows the fingerprint lock as a switch that turns over after a successful check.
 */
#include "game/screens/login/TouchIDBindCell.h"
#include "engine/phone/Phone.h"
#include "game/core/gViewEvent.h"
#include "game/model/settings/TouchIDMgr.h"

TouchIDBindCell::TouchIDBindCell() : curState(touchIDMgr().GetTouchIDState() == TouchIDState::Yes)
{
    UseCSBFile("bind_touch_id.csb");
    btn_bind->setPressFeedback(false);
    // The tap itself changes nothing, so a check that fails or is cancelled leaves the picture as
    // it was.
    btn_bind->onTap([] { phone().fingerprint.check(); });
    gViewEvent().on(this, event_touch_id_success, [this] {
        curState = !curState; // the city screen turns the stored choice over
        show();
    });
    show();
}

void TouchIDBindCell::show()
{
    btn_bind->setPicture(curState ? "turn_on.png" : "turn_off.png");
}
