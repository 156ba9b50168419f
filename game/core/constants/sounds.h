/*
 * Ties each sound effect to its file by a constant whose text equals its own name, so a misspelt
 * effect fails to compile instead of going missing when it is played. The struct holds nothing but
 * these static constants and serves as a scope: code writes Sound::Alarm and needs no object. The
 * texts carry no ending, so it has to be added on the way to the file, as from "Alarm" to
 * "Alarm.mp3".
 */
#pragma once

// The sound effects, each by the name of its file without ".mp3".
struct Sound {
    // Points to a string literal, which lives as long as the program, so the pointer may be kept
    // without a copy.
    static constexpr const char *Alarm = "Alarm";
    static constexpr const char *Archer = "Archer";
    // Capitals are part of the name, since some phones' file systems tell BATTLE from Battle.
    static constexpr const char *BATTLE = "BATTLE";
    static constexpr const char *BUILD = "BUILD";
    static constexpr const char *BUILDING_CHANGE = "BUILDING_CHANGE";
    static constexpr const char *BUILDING_UPGRADE = "BUILDING_UPGRADE";
    static constexpr const char *BURNING = "BURNING";
    static constexpr const char *BUTTON_COMMON = "BUTTON_COMMON";
    static constexpr const char *ButtonSlider = "ButtonSlider";
    static constexpr const char *Catapult = "Catapult";
    static constexpr const char *Cavalry = "Cavalry";
    static constexpr const char *ChestsJump = "ChestsJump";
    static constexpr const char *CityWorld = "CityWorld";
    static constexpr const char *CountDownBegin = "CountDownBegin";
    static constexpr const char *CountDownEnd = "CountDownEnd";
    static constexpr const char *Craft = "Craft";
    static constexpr const char *DrillGround = "DrillGround";
    static constexpr const char *EQUIP_GEMS = "EQUIP_GEMS";
    static constexpr const char *EXPEDITION = "EXPEDITION";
    static constexpr const char *GetGold = "GetGold";
    static constexpr const char *GetItem = "GetItem";
    static constexpr const char *HeroAdvanced = "HeroAdvanced";
    static constexpr const char *IRON_CHAIN = "IRON_CHAIN";
    static constexpr const char *Lose = "Lose";
    // Must match its file letter for letter, so a new spelling here needs the file renamed too.
    static constexpr const char *LoseWindown = "LoseWindown";
    static constexpr const char *LvUp = "LvUp";
    static constexpr const char *Mail = "Mail";
    static constexpr const char *PUT_BAG = "PUT_BAG";
    static constexpr const char *PowerUp = "PowerUp";
    static constexpr const char *PutIntoBag = "PutIntoBag";
    static constexpr const char *RouletteBegin = "RouletteBegin";
    static constexpr const char *RouletteEnd = "RouletteEnd";
    static constexpr const char *ShowGood = "ShowGood";
    static constexpr const char *Soldier = "Soldier";
    static constexpr const char *Synthesis = "Synthesis";
    static constexpr const char *TimeOver = "TimeOver";
    static constexpr const char *Victory = "Victory";
    static constexpr const char *WinWindown = "WinWindown";
    static constexpr const char *fastingmonthFirework = "fastingmonthFirework";
    static constexpr const char *fastingmonthGun = "fastingmonthGun";
    static constexpr const char *magicroulette = "magicroulette";
    static constexpr const char *magicroulette2 = "magicroulette2";
};
