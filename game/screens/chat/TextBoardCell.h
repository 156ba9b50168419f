#pragma once
#include "engine/widget/Panel.h"
#include "game/model/chat/chatTexts.h"
#include <string>

// A banner over whatever screen is open. They come one at a time, people's words before announcements.
class TextBoardCell : public Panel
{
public:
    static void addShowTips(const Banner &);
    // Unless one is being shown.
    static void showNextTips();
    // The main screen goes, and the announcements that wait with it.
    static void Onclean();

    explicit TextBoardCell(const Banner &);

private:
    void keepClear();
    void stay(const std::string &text);
    void addHorns(double scale);
    void move(const std::string &text);
    void end();
};
