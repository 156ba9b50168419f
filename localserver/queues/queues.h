#pragma once

class Player;

// The phone sets its clock by the kingdom's.
void tellTime(Player &);
