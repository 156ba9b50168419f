/*
 * Fetches a page over HTTP, breaks it into headings, text, links and pictures, and stacks these in
 * a scroll view. load() asks onShouldStartLoading, notes the address and sends the request; a good
 * answer goes to show(), and then one of the two listeners hears how it went. A tapped link comes
 * back through follow(), which hands a number to onJsCallback or loads the next page.
 */
#include "game/ui/WebView.h"
#include "engine/draw/Pictures.h"
#include "engine/net/Http.h"
#include "engine/phone/WebPage.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/ui/widgets/textLabels.h"
#include <algorithm>

namespace
{
constexpr double pageMargin = 30, gap = 16, linkHeight = 56, highestPicture = 190, pauseAfterFailure = 2;
constexpr std::uint64_t longestPage = 1 << 20;

Ref<Node> makePart(const WebPagePart &part, double width, std::function<void()> follow)
{
    if (part.kind == WebPagePart::Link) {
        auto button = make<Button>("btn_gold.png", std::move(follow));
        button->setName(part.link);
        button->setSize(width, linkHeight);
        button->setText(part.text);
        return button;
    }
    return paragraph(part.text, part.kind == WebPagePart::Heading ? "parchmentTitle" : "parchment", width);
}
}

WebView::WebView(Size size)
{
    setPicture("panel_parchment.png");
    setSize(size);
    setClipping(true);
}

void WebView::load(std::string url)
{
    // A refused address changes nothing: the page stays, and neither listener is called.
    if (onShouldStartLoading && !onShouldStartLoading(url))
        return;
    // This changes as the request goes out, shownAddress only with a good answer. After a failure
    // they differ, and reload() asks for the new one.
    address = std::move(url);
    HttpRequest page;
    page.url = address;
    page.mostBytes = longestPage;
    request = httpSend(std::move(page), [this](const HttpResponse &answer) {
        failed = !answer.ok();
        if (!failed)
            show(answer.body);
        // By now the failed flag is set, which matters to a listener that calls reload(): the
        // pause there depends on it.
        if (const auto &listener = failed ? onDidFailLoading : onDidFinishLoading)
            listener();
    });
}

void WebView::reload()
{
    pause = scheduler().after(failed ? pauseAfterFailure : 0, [this] { load(address); });
}

void WebView::show(const std::string &html)
{
    shownAddress = address;
    content().removeAllChildren();
    std::vector<Ref<Node>> parts;
    // Both margins, then each part with a gap. Parts 100 and 56 high give 60 + 116 + 72 = 248; the
    // gap after the last part counts, too.
    double height = 2 * pageMargin;
    for (const WebPagePart &part : readWebPage(html)) {
        const double room = width() - 2 * pageMargin;
        // The link is copied into the callback, because the list of parts is gone once the loop
        // ends.
        const Ref<Node> made = part.kind == WebPagePart::Picture
                                   ? pictureOf(part.link, room)
                                   : makePart(part, room, [this, link = part.link] { follow(link); });
        if (!made)
            continue;
        parts.push_back(made);
        height += made->height() + gap;
    }
    // At least as high as the view, so that a short page starts at the top. Heights count from the
    // bottom, hence y begins at the upper edge and falls.
    setContentSize({width(), std::max(height, this->height())});
    double y = std::max(height, this->height()) - pageMargin;
    for (const Ref<Node> &part : parts) {
        part->setPosition(width() / 2, y - part->height() / 2);
        y -= part->height() + gap;
        content().addChild(part);
    }
    jumpToTop();
}

// Nothing for one that isn't the game's own. A path is no name.
Ref<Node> WebView::pictureOf(const std::string &link, double width) const
{
    if (scheme.empty() || !link.starts_with(scheme + ":") || link.find('/') != link.npos)
        return nullptr;
    // Skips the scheme and its colon: with "game", "game:castle.png" becomes "castle.png".
    const PicturePtr picture = pictures().find(std::string_view(link).substr(scheme.size() + 1));
    if (!picture)
        return nullptr;
    auto sprite = make<Sprite>(picture);
    // The 1 keeps small pictures from being enlarged. One of 600 by 380 in a width of 400 gets the
    // smallest of 1, 0.67 and 0.5, and ends as 300 by 190.
    const double scale = std::min({1., width / sprite->width(), highestPicture / sprite->height()});
    sprite->setSize(sprite->width() * scale, sprite->height() * scale);
    return sprite;
}

void WebView::follow(const std::string &link)
{
    if (!scheme.empty() && link.starts_with(scheme + ":")) {
        // The number is what follows the first dot: "game:go.29" gives 29, and text that isn't a
        // number gives 0. Without a dot nothing happens, and the link is not loaded as a page
        // either.
        const std::size_t dot = link.find('.');
        if (onJsCallback && dot != link.npos)
            onJsCallback(std::atoi(link.c_str() + dot + 1));
    } else if (const std::string url = urlOfLink(address, link); !url.empty())
        load(url);
}
