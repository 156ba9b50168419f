#pragma once

// Fills the managers with a player who has goods of every kind, boosts that run and a building under way.
void becomeSamplePlayer();
