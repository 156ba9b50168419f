#pragma once

// The managers say all day long that something has changed, mostly what an open page doesn't show.
void hearOfOthers();
