#pragma once
#include "game/app/gallery/Samples.h"
#include <vector>

// The pages of what the alliance's members do together. Each gives the sample player what it shows.
std::vector<Samples::Page> activitiesSamples();
