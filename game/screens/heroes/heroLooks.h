#pragma once
#include <cstdint>
#include <string>

class Label;
class Node;
struct HeroRecord;

// How all pages write a hero.

// "(Bold)"
std::string characterOf(std::int64_t kind);
// In the colour of the kind's quality. The long form has the character behind the name.
void showHeroName(Label &, std::int64_t kind, const std::string &name);
void showHeroTitle(Label &, const HeroRecord &);
// "LV.12"
std::string heroLevelText(int level);
// The two fires of a layout that includes hero_hall flicker out of step.
void lightHall(Node &layout);
// Shows so many of a layout's "img_star_1" to "img_star_5".
void showStars(Node &panel, int stars);
