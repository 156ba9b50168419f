/*
 * Keeps a grid of pictures row by row in one array and draws it as a field of diamonds. load()
 * reads the size, the letters and the rows from a text file and fills the node through setTile().
 * draw() takes the screen into the node's own coordinates, works out which lines of tiles may
 * touch it and places their pictures by tileCentre().
 */
#include "engine/effect/TileMap.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include <algorithm>
#include <cmath>
#include <sstream>

TileMap::TileMap(int columns, int rows, Size tile)
    : columns(columns), rows(rows), tile(tile), tiles(std::size_t(columns * rows))
{
    // One step along a row or a column goes half a tile sideways and half a tile down: 3 columns
    // and 2 rows of 100 by 50 tiles take 250 by 125.
    setSize((columns + rows) * tile.width / 2, (columns + rows) * tile.height / 2);
}

Ref<TileMap> TileMap::load(std::string_view name)
{
    const std::string file = "maps/" + std::string(name.substr(0, name.rfind('.'))) + ".tiles";
    // A missing file reads as an empty text, so the numbers below fail and the check catches it.
    std::istringstream text(files().read(file).value_or(""));
    int columns = 0, rows = 0;
    Size tile;
    text >> columns >> rows >> tile.width >> tile.height;
    constexpr int most = 1000;
    if (!text || columns < 1 || rows < 1 || columns > most || rows > most || tile.width <= 0 ||
        tile.height <= 0) {
        logOnce("there is no ground \"" + std::string(name) + "\"");
        return make<TileMap>(0, 0, Size{});
    }
    auto result = make<TileMap>(columns, rows, tile);
    // Then what each letter stands for, and the rows of letters.
    std::map<char, PicturePtr> meaning;
    int row = 0;
    for (std::string word, picture; text >> word;) {
        if (word == "sheet") {
            text >> picture;
            pictures().load(picture);
            continue;
        }
        if (word.size() == 1 && columns > 1) {
            text >> picture;
            meaning[word[0]] = pictures().get(picture);
            continue;
        }
        if (row == rows || int(word.size()) != columns) {
            logError(file + ": a row is \"" + word + "\"");
            break;
        }
        // A letter without a meaning gives a null picture, which draw() passes over.
        for (int column = 0; column < columns; ++column)
            result->setTile(column, row, meaning[word[std::size_t(column)]]);
        ++row;
    }
    return result;
}

void TileMap::setTile(int column, int row, PicturePtr picture, std::array<Color, 4> tints)
{
    if (column >= 0 && row >= 0 && column < columns && row < rows)
        tiles[std::size_t(row * columns + column)] = {std::move(picture), tints};
}

Vec2 TileMap::tileCentre(int column, int row) const
{
    // y grows upwards. In a field of 3 columns and 2 rows with 100 by 50 tiles, tile (0, 0) has
    // its centre at (100, 100), 25 below the top.
    return {(rows + column - row) * tile.width / 2, height() - (column + row + 1) * tile.height / 2};
}

void TileMap::draw(Canvas &canvas, const Look &look)
{
    // An empty map may have tiles of height 0, and line() divides by that.
    if (tiles.empty())
        return;
    // Only lines of tiles that cross the screen, from the top down, so that what stands on a tile hides what
    // lies behind it.
    const Rect seen = look.at.inverse().bounds({0, 0, canvas.size().width, canvas.size().height});
    const auto line = [&](double y) { return (height() - y) / tile.height * 2; };
    const int first = std::max(0, int(line(seen.y + seen.height)) - 2);
    const int last = std::min(columns + rows - 2, int(line(seen.y)) + 6); // trees reach up from below
    Look each = look;
    for (int i = first; i <= last; ++i) {
        // On line i, column - row = 2 * column - i.
        const double left = seen.x / tile.width * 2 - rows - 2,
                     right = (seen.x + seen.width) / tile.width * 2 - rows + 2;
        const int from = std::max({0, i - rows + 1, int(std::floor((left + i) / 2))});
        const int to = std::min({columns - 1, i, int(std::ceil((right + i) / 2))});
        for (int column = from; column <= to; ++column) {
            const auto &[picture, tints] = tiles[std::size_t((i - column) * columns + column)];
            if (!picture)
                continue;
            // The picture's lower edge sits at the diamond's lowest corner, so a tall one rises
            // over the tiles behind.
            const Vec2 centre = tileCentre(column, i - column);
            each.at =
                look.at * Affine{1, 0, 0, 1, centre.x - picture->size.width / 2, centre.y - tile.height / 2};
            canvas.box(each, picture->texture.get(), picture->part, picture->inner, &tints);
        }
    }
}
