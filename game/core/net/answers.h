#pragma once

// The action that answers a request; 0 when none does.
int answerTo(int module, int action);
