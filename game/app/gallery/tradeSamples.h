#pragma once

// The sample player's city gets a market and a gold mine for these.
void openMarket();
void hearAllies();
void openTransport();
void openGoldMine();
void openGoldMineReady();
void openGoldMineAtWork();
void openDonation();
