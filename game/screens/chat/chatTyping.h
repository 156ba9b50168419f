#pragma once

// Why a line isn't sent, by its key.
void refuseLine(const char *reason);
void refuseHaste();
