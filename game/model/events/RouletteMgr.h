#pragma once
#include "game/core/Manager.h"

// The magic wheel.
class RouletteMgr : public Manager
{
public:
    void Refresh() override {}

    void RequestRouletteList();
};

RouletteMgr &rouletteMgr();
