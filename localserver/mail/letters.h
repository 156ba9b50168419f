#pragma once

class Handlers;

// What players write: to each other, with a present, to their alliance, and the king to everybody.
void letterRules(Handlers &);
