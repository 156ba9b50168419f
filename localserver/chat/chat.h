#pragma once
#include "game/core/constants/chat.h"
#include <cstdint>
#include <string>

class Player;
class World;

// Lines that nobody has typed. The phones make their words from the kind and the content.

// A line of the player in his alliance's channel.
void tellAlliance(Player &, ChatFormal, ChatCate, const std::string &content);
// The kingdom reads of the player's luck with an item, a gem or a hero.
void tellKingdom(Player &, ChatCate, std::int64_t object, std::int64_t count = 1);
// A banner runs over every screen; it may name a player and his alliance.
void announce(World &, ChatCate, const std::string &content, const Player *about = nullptr);
