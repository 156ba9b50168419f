#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <string>

struct Buff;
class TimeLoadingBarBase;

// The kinds of boosts, each by the bonus that it gives, as the player reads of them.
std::span<const int> boostKinds();
std::string boostName(int bonus);
std::string boostIcon(int bonus);
// The usual item of a boost that makes buildings produce more; 0 for other boosts.
std::int64_t productionItem(int bonus);

// The bar is there only while a boost runs.
void showTimeLeft(TimeLoadingBarBase &, const Buff *running);

// A boost of its kind runs that is stronger or weaker, and would be lost. What is left of an equal one is
// added.
bool coversBoost(std::int64_t item);
void askToCoverBoost(std::int64_t item, bool costsGold, std::function<void()> then);
