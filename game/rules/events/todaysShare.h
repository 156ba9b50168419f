#pragma once
class Realm;

// What today's event adds to a bonus: that of gathering or those of the fields. By whole hundredths, as the
// pages show it.
double todaysShare(const Realm &, int bonus);
