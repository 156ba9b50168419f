#pragma once

// The sample player's city gets a market and a gold mine for these.
void openMarket();
void openMarketAlone();
void openTransport();
void openGoldMine();
void openGoldMineAtWork();
void openGoldMineAlone();
void openDonation();
