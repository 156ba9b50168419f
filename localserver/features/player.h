#pragma once

class Player;

// What everybody may know of a player, and of his city.
void sendRecord(Player &to, const Player &about);
