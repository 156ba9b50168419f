#pragma once
#include "game/rules/Realm.h"

// What the rules ask of the phone's own player.
const Realm &ownRealm();
