#pragma once

// The kinds of notices that the phone shows while the game sleeps. The player switches each on and off.
enum class PushType {
    PushCommon = 0,
    PushBuildFinish = 1,
    PushTechnologyFinish = 2,
    PushTrainFinish = 3,
    PushForgeFinish = 4,
    PushChest = 5,
    PushBattle = 6,
    PushMaxResource = 7,
    PushPrivateChat = 8,
};
using enum PushType;

// Whether the player logs in with a fingerprint; Empty: never asked.
enum class TouchIDState {
    Yes = 0,
    No = 1,
    Empty = 2,
};
