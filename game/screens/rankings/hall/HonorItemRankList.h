#pragma once
#include "game/screens/rankings/hall/HallPage.h"

struct HonorPlace;
struct HonorProcess;
struct TaskTarget;

// One honour target: how far the player is with it or how long it took him, and its five fastest.
class HonorItemRankList : public HallPage
{
public:
    explicit HonorItemRankList(const HonorProcess &);

private:
    void showFinish(const HonorPlace &);
    void showProgress(const TaskTarget &);
};
