#pragma once

class Handlers;

// The parts of the smithy.
void craftRules(Handlers &);
void fittingRules(Handlers &);
void dustRules(Handlers &);
