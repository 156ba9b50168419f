#pragma once

class Node;

// Counts what waits for the player on the buttons of the bottom bar: quests, the alliance, mail and chests.
void countNews(Node &bottomBar);
