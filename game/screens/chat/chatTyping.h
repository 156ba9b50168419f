#pragma once
#include <functional>

class TextField;

// What the player types for others stays without emoji and within a line's length, forbidden words masked.
void guardTyping(TextField &, std::function<void()> changed = nullptr);

// Why a line isn't sent, by its key.
void refuseLine(const char *reason);
void refuseHaste();
