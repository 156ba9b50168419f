#pragma once
#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"
#include <string_view>
#include <vector>

// Hundreds of the same picture, such as the dots of a march's way: far lighter than a node for each.
class SpriteBatch : public Node
{
public:
    struct Copy {
        Vec2 at; // the picture's centre
        double turn = 0, scale = 1;
        Color color;
    };

    explicit SpriteBatch(std::string_view picture);

    // Open to be changed at any time; what is off the screen costs next to nothing.
    std::vector<Copy> copies;

protected:
    void draw(Canvas &, const Look &) override;

private:
    PicturePtr shown;
};
