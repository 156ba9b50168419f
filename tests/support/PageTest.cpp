/*
 * Shows sample pages at a fixed time of day and year, set before a page is built, so that what
 * depends on the clock is the same in each run.
 */
#include "support/PageTest.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/text/I18n.h"

PageTest::PageTest()
{
    scheduler().setUnixTime(1'800'000'000);
    i18n.load();
}

void PageTest::open(const std::string &sample, double seconds)
{
    ASSERT_TRUE(showSamplePage(sample)) << "there is no sample page " << sample;
    // The shown page has its own scene, so the members must follow it; listening again takes the
    // callback back from whoever set it meanwhile.
    scene = stage().scene();
    stack = Ref<Node>(gNavigationController());
    listen();
    advance(seconds);
}

void PageTest::press(Node &node)
{
    tap(node);
    advance(1);
}
