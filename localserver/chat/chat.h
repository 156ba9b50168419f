#pragma once
#include "game/core/constants/chat.h"
#include <string>

class Player;

// A line of the player in the alliance's channel that he hasn't typed himself.
void tellAlliance(Player &, ChatFormal, ChatCate, const std::string &content);
