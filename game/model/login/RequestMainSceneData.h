#pragma once

// Asks for all that the main screen shows beyond the first data. The answers come when they come.
void RequestMainSceneData();
