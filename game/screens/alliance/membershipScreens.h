#pragma once

// The pages about who belongs to an alliance, by their names, and the widgets that their layouts hold.
void membershipScreens();
