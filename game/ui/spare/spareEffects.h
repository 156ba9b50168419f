#pragma once
#include "engine/draw/Picture.h"
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

class Action;
class Node;

// Each node of the tree gets an action of its own: a child's subtree before the next child, the node last.
void runObjAction(Node &, const std::function<std::unique_ptr<Action>()> &maker);
void stopObjActions(Node &);

// A line in the middle of the screen that rises and fades.
void upFlutterEffect(std::string_view text);

// The frames of an animation that begins somewhere in its middle: 3 of 5 gives 3, 4, 5, 1, 2. Nothing when
// one of them is missing.
std::vector<PicturePtr> randomFrames(std::string_view pattern, int first, int count);
