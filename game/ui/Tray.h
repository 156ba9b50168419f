#pragma once
#include "engine/tree/Node.h"
#include <functional>

// What a page's lists lie on in a place that is worth seeing, so that no shred of it shines between their
// rows. It is as high as these rows are just now; where they go on beyond their list, they fade into it.
class Tray : public Node
{
public:
    // What the page may fill, from its lower left corner on. The tray begins there, too, unless the page
    // begins with a list whose rows go on up to the top bar.
    explicit Tray(std::function<Size()> room);

private:
    void draw(Canvas &, const Look &) override;

    const std::function<Size()> room;
    const PicturePtr picture;
};
