/*
 * Announces through the view events that a manager has its data.
 */
#include "game/core/Manager.h"
#include "game/core/gViewEvent.h"

void Manager::reportInit()
{
    gViewEvent().dispatch(event_initnotice, InitNotice{this});
}
