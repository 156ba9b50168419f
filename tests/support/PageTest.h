#pragma once
#include "game/ui/UINavigationController.h"
#include "phone/ScreenTest.h"
#include "support/Overheard.h"
#include <string>
#include <string_view>

// The sample player on one of the sample pages (kingdom --page NAME), before a server that only listens. The
// test sees what the client sends, and answers with serverSays().
struct PageTest : ScreenTest, Overheard {
    PageTest();
    void open(const std::string &sample, double seconds = 1);
    // Taps, and waits until the page has answered.
    void press(Node &);
    void press(std::string_view name) { press(node(name)); }
    // Among the pages that are open.
    static bool isOpen(std::string_view page) { return gNavigationController()->getLayerIsOpend(page); }
    static int pages() { return gNavigationController()->GetLayerLength(); }

    Ref<Node> stack; // of pages; it leaves the scene with its last one
};
