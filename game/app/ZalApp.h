#pragma once

// The game proper: the launcher starts it once the data are up to date. It joins the managers with the
// screens and with the phone, and opens the login screen.
class ZalApp
{
public:
    void run();

private:
    void watchForUpdates();
    void listenToPhone();
};
