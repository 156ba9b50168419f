#pragma once

// What lies over the scene, from below to the top. Within a layer the newest lies in front.
enum class Layer {
    Scene,            // the city, the map and all pages, numbered among themselves
    Suggestions = 98, // the adviser's, and news of a captured hero: any window covers them
    Windows,          // and celebrations
    UpperWindows,     // no celebration hides what the player is about to decide there
    Tips,             // and what the adviser says about gifts
    Banners,          // what the whole kingdom hears
    NewTroops,
    NewPower,
    Refusals, // and other messages that can't wait
    GuideWait,
    Guide,
    GuideSkip,
    News, // at the screen's foot, also during a lesson
    AttackAlarm,
    Loading,
    Clouds,  // while the city turns into the map
    Topmost, // what holds fingers back, or flies over everything
    Phone,   // the phone's own questions
};
