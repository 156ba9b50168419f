#pragma once
#include "engine/tree/Node.h"
#include <deque>
#include <string>

struct MarqueeRequest {
    std::string contentStr;
    double delayTime = 0; // seconds before it shows
    int times = 1;
    bool isForceRun = false; // waits for its turn while another runs
    bool isRepeat = false;   // comes back as long as nothing else waits
};

// One line of news that runs across the top of the screen, one after the other.
class MarqueeMiniView : public Node
{
public:
    static void runMarqueeMiniView(const MarqueeRequest &);
    static void waittingInMainView(const MarqueeRequest &);
    static void ResetData();

    explicit MarqueeMiniView(const MarqueeRequest &);

private:
    static void runNextMarquee();
};
