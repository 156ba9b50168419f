#pragma once

// The action that answers a request; 0 when none does.
int answerTo(int module, int action);

// Whether the same order may well be given again before its answer has come.
bool isMeantTwice(int module, int action);
