#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string>

// The kinds of boosts, each by the bonus that it gives, as the player reads of them.
std::span<const int> boostKinds();
std::string boostName(int bonus);
std::string boostIcon(int bonus);
// The usual item of a boost that makes buildings produce more; 0 for other boosts.
std::int64_t productionItem(int bonus);

// A boost of this kind runs, and a new one would take its place instead of adding to it.
bool coversBoost(int bonus);
void askToCoverBoost(int bonus, std::function<void()> then);
