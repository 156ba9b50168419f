#pragma once
#include "engine/layout/Parts.h"
#include "engine/tree/Node.h"
#include <string>
#include <vector>

// A full screen of the game: a page on the navigation stack, with its title in the top bar. While others
// cover it, it is out of the scene but keeps listening and counting.
//
// The stack calls the hooks in this order: loadView, bindWidget, translateWidget, viewDidLoad, viewDidAppear;
// and viewDidDisappear when the page is left for good. A page that overrides one calls its base's.
class UIViewController : public Node, public Parts
{
public:
    UIViewController();

    const std::string &title() const { return heading; }
    void setTitle(std::string text) { heading = std::move(text); }

    virtual void loadView() {}
    virtual void bindWidget() {}
    virtual void translateWidget() {}
    virtual void viewDidLoad() {}
    virtual void viewDidAppear() {}
    virtual void viewDidDisappear() {}

    // The phone's back key.
    virtual void OutWindView();

protected:
    // Puts a layout on the page and finds the page's parts in it. Right to left it is mirrored, but for the
    // parts named.
    Node &load(std::string_view layout, int order = 0, const std::vector<std::string> &kept = {});
    // What a layout that is loaded may fill, from the lower left corner on.
    virtual Size room() const { return size(); }

private:
    std::string heading;
};

// A page below the top bar, on the common background or in a place that its feature's pages share.
class SimpleControllerBase : public UIViewController
{
public:
    // The layout of the place, which reaches up behind the bar.
    explicit SimpleControllerBase(std::string_view place = "common_bk.csb");

protected:
    Size room() const override;
    Node &load(std::string_view layout, int order = 100, const std::vector<std::string> &kept = {})
    {
        return UIViewController::load(layout, order, kept);
    }
};
