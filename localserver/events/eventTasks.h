#pragma once

struct Deed;
struct SoloEventRow;

// The deed is what this way to earn points asks for.
bool counts(const SoloEventRow &, const Deed &);
