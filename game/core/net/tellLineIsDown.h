#pragma once

// The player reads why his order comes to nothing; for many at once it is one sentence.
void tellLineIsDown();
