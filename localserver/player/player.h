#pragma once
#include <cstdint>
#include <string>

class Player;
class World;

// Somebody bears this name, or one that looks like it.
bool isNameTaken(const World &, const std::string &name);

// What everybody may know of a player, and of his city.
// With `onlyNews`, he hears nothing that he has heard before.
void sendRecord(Player &to, const Player &about, bool onlyNews = false);
// The same to everybody who plays. It happens by itself with whatever changes the player; this is for what
// the kingdom keeps, such as his alliance's name and the guests in his embassy.
void publishRecord(const Player &about);
// His name, and the strongest monster that he has beaten.
void sendProperty(Player &);
// The other is on the player's block list.
bool blocks(const Player &, std::int64_t other);
// Bought or earned, or a portrait that comes with one of his heroes.
bool ownsSkin(const Player &, int skin);
// A plain one takes the skin off.
void wearPortrait(Player &, int portrait);
// The chat bubble that he uses, 0 for the plain one.
int bubbleOf(const Player &);
// The skins that were his while he held something, such as the first place in the hall of fame, are gone.
void loseSkins(Player &, int target);
// The skins that come with something, such as a level of a medal, are his for good.
void earnSkins(Player &, int target);
