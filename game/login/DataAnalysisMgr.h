#pragma once
#include "game/core/Manager.h"
#include <string>

// Tells the phone's statistics service what players do.
class DataAnalysisMgr : public Manager
{
public:
    void Refresh() override {}

    void onEvent(const std::string &id, const std::string &value = "0");
    // The steps of a login: see login_event_str.
    void OnLoginEvent(const std::string &id) { onEvent(id); }
};

DataAnalysisMgr &dataAnalysisMgr();
