#pragma once

// The player reads why he waits, or that his order hasn't left, though its page may have closed. For many at
// once it is one sentence.
void tellLineIsDown(bool isOrderHeldBack = false);
// What he only looks at comes by itself once the line is back, mostly before he misses it.
void tellIfLineStaysDown();
// Whoever has read that waits for this. What he ordered last may have left no trace among his goods, like a
// letter.
void tellLineIsBack(bool isOrderUnsure = false);
