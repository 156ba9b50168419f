/*
 * Checks how HTML becomes a flat list of headings, texts, links and pictures, and how a view loads
 * such pages from a small web server. An ordinary link leads on inside the view, while one with
 * the game's scheme is handed to a callback. Loading takes real time, so the view's test waits for
 * a condition instead of counting frames.
 */
#include "game/ui/WebView.h"
#include "engine/phone/WebPage.h"
#include "phone/ScreenTest.h"
#include "phone/waitUntil.h"
#include "support/TestWebServer.h"
#include <string>
#include <vector>

TEST(WebPage, KeepsWhatAPlayerReads)
{
    using Part = WebPagePart;
    // The title and the script vanish, line breaks and runs of blanks shrink to one blank, and br
    // starts a new part, whereas b and i don't.
    EXPECT_EQ(
        readWebPage("<html><head><title>no</title></head><body><h1>News</h1>\n<p>A &lt;new&gt;\n  <b>war</b>"
                    "<br>begins <a class=x href=\"game:go.29\">To the <i>throne</i></a><script>no</script>"),
        (std::vector<Part>{{Part::Heading, "News", ""},
                           {Part::Text, "A <new> war", ""},
                           {Part::Text, "begins", ""},
                           {Part::Link, "To the throne", "game:go.29"}}));
    EXPECT_EQ(readWebPage(
                  "<p><strong>Don&rsquo;t</strong> miss&nbsp;it &#8211; <em>today</em></p><p>&nbsp;</p>城堡"),
              (std::vector<Part>{{Part::Text, "Don’t miss it – today", ""}, {Part::Text, "城堡", ""}}));
    EXPECT_EQ(readWebPage("<p>Look<img src=game:castle.png>here</p>"),
              (std::vector<Part>{{Part::Text, "Look", ""},
                                 {Part::Picture, "", "game:castle.png"},
                                 {Part::Text, "here", ""}}));
    // Nothing is compared here: input that breaks off anywhere only has to come back without a
    // crash or an endless loop.
    for (const char *broken : {"", "<", "<a", "<a href=", "<a href=\"x", "</", "<script>", "&lt"})
        readWebPage(broken);

    std::string endless;
    // Entities are decoded once: "&amp;lt;" becomes "&lt;" and not "<". The paragraphs are never
    // closed, and of the 100000 fewer than 1000 parts may come out.
    for (int i = 0; i < 100000; ++i)
        endless += "<p>&lt;&amp;lt;";
    const auto shown = readWebPage(endless);
    EXPECT_LT(shown.size(), 1000u);
    EXPECT_EQ(shown.front().text, "<&lt;");
}

class WebViewTest : public ScreenTest
{
};

TEST_F(WebViewTest, LeadsOnAndHandsTheGamesLinksToTheGame)
{
    TestWebServer web;
    web.answer("/news/first", {200, "<h1>News</h1><a href=\"second\">More</a>"});
    web.answer("/news/second",
               {200, "<h1>Welcome to the kingdom</h1><p>The throne stands empty. Who will take it? The war "
                     "begins on Saturday at noon and lasts until somebody has held the castle for eight "
                     "hours.</p><a href=\"game:go.29\">To the throne</a>"});
    auto view = make<WebView>(Size{640, 960});
    view->setAnchor(0, 0);
    scene->addChild(view);
    int heard = 0, failures = 0;
    view->setJavascriptInterfaceScheme("game");
    view->onJsCallback = [&](int number) { heard = number; };
    view->onDidFailLoading = [&] {
        // The first failure reloads the page that still answers 500; the second mends it before
        // reloading, so the count stops at 2.
        if (++failures == 2)
            web.answer("/news/first", {200, "<a href=\"second\">More</a>"});
        view->reload();
    };
    view->load(web.url("/news/first"));
    ASSERT_TRUE(waitUntil([&] { return shows("second"); }));
    tap("second");
    ASSERT_TRUE(waitUntil([&] { return shows("game:go.29"); }));
    tap("game:go.29");
    EXPECT_EQ(heard, 29);

    web.answer("/news/first", {500});
    view->load(web.url("/news/first"));
    EXPECT_TRUE(waitUntil([&] { return shows("second"); }, 600, {.frame = 0.1}));
    EXPECT_EQ(failures, 2);
}
