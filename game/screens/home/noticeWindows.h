#pragma once
#include "engine/widget/ListView.h"
#include "game/model/events/ActivityMgr.h"
#include "game/ui/WindowBase.h"
#include <string>
#include <vector>

// News to read, with the server's clock above them.
class NoticeWindow : public WindowBase
{
protected:
    explicit NoticeWindow(const std::string &title);
    void addText(const std::string &text, const char *style);

    Ref<ListView> list;
};

class AnnouncementsLayercell : public NoticeWindow
{
public:
    AnnouncementsLayercell(const std::string &title, const std::string &content);
};

// What the operators tell all players, with a way to the screens that they speak of.
class GameNoticeView : public NoticeWindow
{
public:
    explicit GameNoticeView(const std::vector<GameNotice> & = activityMgr().getGameNotice());

private:
    void addNotice(const GameNotice &);
};
