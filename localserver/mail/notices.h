#pragma once

class Handlers;

// What the game itself writes: gifts for a growing castle, news of the alliance's members, and the switch
// that sends one mail of each kind.
void noticeRules(Handlers &);
