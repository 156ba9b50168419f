#pragma once

// What changes now is seen through a short fade. Only the screen's picture knows of it: all else, also what a
// tap meets, is at once as it will be.
void fadeOver();

// For the canvas, once a picture: how much is still seen of what the screen showed before the change. It
// begins with 1.
double partBefore();
