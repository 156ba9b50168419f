#pragma once
#include <cstdint>
#include <string>

class Button;
class Node;
class TimeInfo;

// One entry of what the player gets, in the order in which it is shown.
struct Reward {
    std::int64_t key = 0; // an object
    std::int64_t val = 0; // how many

    bool operator==(const Reward &) const = default;
};

// Goods of a shop are shown as the thing that they are; an object is itself.
std::int64_t shownObject(std::int64_t id);
// "Prison plan x10" for goods that give several.
std::string shownName(std::int64_t id);
// What it is for; or, where it takes more off a wait than is left, how long that still is.
std::string purposeOf(std::int64_t id, const TimeInfo *wait);
// The ground on which a thing lies, coloured by its quality, or by what it is for when it has none.
std::string getGoodsFrame(std::int64_t ObjectID);
// Its picture; money and resources have a large one.
std::string getLargeIcon(std::int64_t ObjectID);
// Shows what a thing is on a window's "img_item_bg", "img_item_icon", "lab_desc" and "lab_detail".
void showGoods(Node &window, std::int64_t ObjectID);
// The button takes one of these at once while the player has any, and then shows it before its words, as a
// price does its coin, and how many he has. 0 for one that takes nothing.
void showTaken(Button &, std::int64_t ObjectID);
// "LV.3" of a gem or a material; nothing for others.
std::string getGoodsLevel(std::int64_t ObjectID);
// "LV.3 Ruby", or the name alone.
std::string nameWithLevel(std::int64_t ObjectID);
