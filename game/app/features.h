#pragma once

// From now on, what managers and rules have to say is seen, and every feature's pages open by their names.
void installScreens();
