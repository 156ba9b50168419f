#pragma once

class Node;

// Asks for what the game's pages will need, a little at a time, so that the server and the player's first
// moments in the city stay calm. It ends with the main screen.
void RequestDatas(Node &mainLayer);
