#pragma once
#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"
#include <array>
#include <string_view>
#include <vector>

// A piece of ground made of diamonds. Tile (0, 0) is the top corner; columns run to the lower right, rows to
// the lower left. It stands by its lower left corner, and moving or hiding it costs nothing: only the tiles
// on the screen are drawn.
class TileMap : public Node
{
public:
    TileMap(int columns, int rows, Size tile);
    // From "maps/NAME.tiles"; a missing one is empty and logged. The ending of the name doesn't matter.
    static Ref<TileMap> load(std::string_view name);

    // Tints are those of a picture's corners, clockwise from the upper left.
    void setTile(int column, int row, PicturePtr, std::array<Color, 4> tints = {});
    // The middle of a tile.
    Vec2 tileCentre(int column, int row) const;

protected:
    void draw(Canvas &, const Look &) override;

private:
    int columns, rows;
    Size tile;
    struct Tile {
        PicturePtr picture;
        std::array<Color, 4> tints;
    };
    std::vector<Tile> tiles;
};
