/*
 * Answers the phone's request for notices out of a table, and serves a maintenance notice as JSON
 * and two small HTML pages over the web. noticesFor filters the rows by language and kingdom day
 * on every request, so nothing is remembered about who has read what. The web handlers take their
 * language from the request's "lang" field and their words from serverText; the two HTML pages
 * share textsFor and link to do so.
 */
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/TextValue.h"
#include "localserver/Handlers.h"
#include "localserver/events/calendar.h"
#include "localserver/events/events.h"
#include "localserver/player/language.h"
#include "localserver/throne/throne.h"
#include "localserver/web/webText.h"
#include "proto/GMNoticePB.pb.h"
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

namespace
{
struct NoticeRow {
    int ID = 0, Language = 0, FromDay = 0;
    std::string Title, Content;

    void read(TableReader &cell)
    {
        cell("ID", ID)("Language", Language).once()("FromDay", FromDay)("Title", Title)("Content", Content);
    }
};
const Lookup<std::vector<NoticeRow>> notices([] { return readTable<NoticeRow>("L_GameNotice"); });

tutorial::GMNoticeDataListPB noticesFor(Player &player, const tutorial::GMNoticeDataPB &request)
{
    // Rows are matched by the language that spokenLanguage makes of the requested one, while the
    // reply carries the requested number unchanged. The two may differ, so don't put one in the
    // other's place.
    const int language = int(spokenLanguage(request.language()));
    tutorial::GMNoticeDataListPB list;
    for (const NoticeRow &row : *notices) {
        // A notice appears on its FromDay and stays: with FromDay 3 it is left out on day 2 and
        // sent on day 3 and later.
        if (row.Language != language || row.FromDay > kingdomDay(player.world))
            continue;
        auto &notice = *list.add_gmnoticedata();
        notice.set_notice_id(row.ID);
        notice.set_language(request.language()); // the phone shows no others
        notice.set_title(row.Title);
        notice.set_content(row.Content);
        notice.set_status(1); // it leads nowhere
    }
    return list;
}

HttpServer::Response maintenanceNotice(World &, const HttpServer::Request &request)
{
    const std::string language = field(request, "lang");
    return json({{"title", serverText("maintenance", language)},
                 {"content", serverText("maintenance_news", language)},
                 {"starttime", "08:00"},
                 {"endtime", "10:00"}});
}

// In the language that the page is asked for.
auto textsFor(const HttpServer::Request &request)
{
    // The language is read once and kept in the returned function, so a page's texts are all asked
    // for in the same one.
    return [language = field(request, "lang")](const char *key) { return serverText(key, language); };
}

std::string link(const char *page, const std::string &text)
{
    // Page 27 becomes the target game:go.27. The text goes into the markup as it stands, so a
    // caller must escape anything that a player may have written.
    return std::string("<a href=\"game:go.") + page + "\">" + text + "</a>";
}

HttpServer::Response noticeBoard(World &world, const HttpServer::Request &request)
{
    const auto text = textsFor(request);
    const Player *king = world.find(kingOf(world));
    // Without a king in the world the general news takes this place. The king's name is escaped
    // because it goes into HTML.
    const std::string news =
        king ? fillText(text("board_king"), {{"name", escaped(king->name())}}) : text("board_news");
    return {.body = "<h1>" + text("board") + "</h1><p>" + news + "</p>" + link("29", text("to_throne")) +
                    "<br>" + link("27", text("to_events")) + "<br>" + link("10000", text("close")),
            .type = "text/html"};
}

HttpServer::Response forum(World &, const HttpServer::Request &request)
{
    const auto text = textsFor(request);
    return {.body = "<h1>" + text("forum") + "</h1><p>" + text("forum_text") + "</p>" +
                    link("10000", text("close")),
            .type = "text/html"};
}
}

void gameNoticeRules(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_GMNOTICEDATA, noticesFor);
    on.web("/qelphp/GetAnnouncement.php", maintenanceNotice);
    on.web("/qelphp/GetNotice.php", noticeBoard);
    on.web("/index.php", forum);
}
