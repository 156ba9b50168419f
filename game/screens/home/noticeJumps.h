#pragma once

// The screens to which the operators' news lead, by the numbers in their links: 1 to 25 buildings, 26 the
// map, 27 the events, 28 the store for gold, 29 the throne, 30 and 31 the shops.
bool isNoticeJump(int tag);
// In place of all open pages.
void followNoticeJump(int tag);
