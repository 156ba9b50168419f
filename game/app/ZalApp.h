#pragma once

// The game proper: the launcher starts it once the data are up to date.
class ZalApp
{
public:
    void run();
};
