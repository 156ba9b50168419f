#pragma once

// The buttons of a message box.
enum class BtnAlterType {
    BtnAlter_Yes = 0,
    BtnAlter_YesNo = 1,
};
using enum BtnAlterType;

// What is celebrated.
enum class LvUpType {
    Hero = 1,
    Build = 2,
    Troop = 3,
    hertStar = 4,
};
