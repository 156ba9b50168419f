#pragma once

// The player reads why his order comes to nothing; for many at once it is one sentence.
void tellLineIsDown();
// What he only looks at comes by itself once the line is back, mostly before he misses it.
void tellIfLineStaysDown();
// Whoever has read that waits for this. What he ordered last may have left no trace among his goods, like a
// letter.
void tellLineIsBack(bool isOrderUnsure = false);
