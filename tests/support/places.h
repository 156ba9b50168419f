#pragma once
#include <map>
#include <string>

class Node;

// Where a node stands in the tree: the same on a page that is opened anew, also in another language.
std::string placeOf(const Node &);
// With all that it stands in.
bool isShown(const Node &);
// How much of each picture and text lies on the screen, from 0 to 1, by its place.
std::map<std::string, double> inView(Node &scene);
