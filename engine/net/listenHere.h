#pragma once

// An open socket that takes connections from this machine only. Port 0 becomes a free one; throws when the
// port is taken.
int listenHere(int &port);
