#pragma once
#include "engine/draw/Picture.h"
#include <map>
#include <string>

class Node;

// Where a node stands in the tree: the same on a page that is opened anew, also in another language.
std::string placeOf(const Node &);
// With all that it stands in.
bool isShown(const Node &);
// How much of each picture and text lies on the screen, from 0 to 1, by its place.
std::map<std::string, double> inView(Node &scene);

PicturePtr pictureOf(const Node &);
// What is written and drawn there, how far a bar has come, whether it can be tapped.
std::string lookOf(const Node &);
// All that the player sees, each by where it stands: that isn't lost when its neighbours move.
using Sight = std::map<std::string, std::string>;
Sight allOf(const Node &scene);
