#pragma once
#include <string>

class Node;

// Fills the parts of medal_emblem.xml below the node: the picture of a medal or an achievement, and its
// level.
void showEmblem(Node &, int id, int level);
// What the medal makes better.
std::string bonusNameOf(int medalID);
