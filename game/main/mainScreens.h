#pragma once

// What managers ask of the main screen goes to it from now on.
void installMainScreens();
