#pragma once

// What goes on for ever is scenery: flags, smoke, people in the streets. Half of the screen's pictures are
// enough for it. Whoever moves what the player watches, such as a list that glides or a window that comes,
// keeps the screen smooth: for the picture under way, or for some seconds.
void keepSmooth(double seconds = 0);
bool isSmooth();
