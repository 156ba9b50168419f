#pragma once
#include "engine/widget/Panel.h"
#include <functional>
#include <string>

// What a list says when it has nothing to show, with a button that leads to where it can be filled.
class EmptyListLayer : public Panel
{
public:
    struct Contents {
        std::string text; // empty: that there is nothing here
        std::function<void()> callBack;
        std::string btnTitle; // empty: "OK"
    };
    explicit EmptyListLayer(const Contents & = {}, Size = {612, 157});
    void setContents(const Contents &);

    void setSize(Size) override;
    using Node::setSize;

private:
    void build();

    Contents shown;
};
