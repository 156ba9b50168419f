#pragma once
#include "localserver/Deed.h"
#include <vector>

// Each kind of deed about all that the server's rules can name, so much of it, and with the best level that
// it has.
std::vector<Deed> everyDeed(std::int64_t amount);
