#pragma once
#include "game/app/gallery/Samples.h"
#include <vector>

// The sample player leads this alliance. The others in it are the players 101 to 111; 121 to 128 have none.
inline constexpr std::int64_t SampleAlliance = 7, FirstSampleAlly = 101, FirstSampleStranger = 121;

void giveSampleAlliance();
// In its place: another leads it, and the sample player is one of its elite.
void obeySampleAlliance();
// In its place: one application and two invitations.
void giveNoAlliance();
// The answer to the question for the sample alliance, as anybody gets it.
void hearSampleAlliance();

std::vector<Samples::Page> membershipSamples();
