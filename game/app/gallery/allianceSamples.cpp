/*
 * Joins the pages of membershipSamples() and, after them, those of activitiesSamples() under one
 * set-up, giveSampleAlliance.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/activitiesSamples.h"
#include "game/app/gallery/sampleAlliance.h"

Samples allianceSamples()
{
    Samples samples{giveSampleAlliance, membershipSamples()};
    for (const Samples::Page &page : activitiesSamples())
        samples.pages.push_back(page);
    return samples;
}
