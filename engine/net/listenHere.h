#pragma once

// An open socket that takes connections from this machine only. Port 0, or one that is taken, becomes a free
// one.
int listenHere(int &port);
