#pragma once
#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"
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

    // Tints flow into one another from tile to tile; a tile without one stays as it is drawn.
    void setTile(int column, int row, PicturePtr, Color tint = White, bool isFlipped = false);
    // The middle of a tile.
    Vec2 tileCentre(int column, int row) const;

protected:
    void draw(Canvas &, const Look &) override;

private:
    struct Tile {
        PicturePtr picture;
        Color tint;
        bool isFlipped = false;
    };
    void drawTinted(Canvas &, const Look &, int column, int row) const;

    int columns, rows;
    Size tile;
    std::vector<Tile> tiles;
};
