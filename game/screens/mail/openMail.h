#pragma once
#include <cstdint>

// Shows a mail of the box on the page for its kind; from then on it counts as read.
void openMail(std::int64_t mailID);
