#pragma once

// The action that answers a request; 0 when none does.
int answerTo(int module, int action);

// The login's own commands, which pass before the player may order anything.
bool isLogin(int module);
