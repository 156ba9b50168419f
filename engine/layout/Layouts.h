#pragma once
#include "engine/layout/LayoutPart.h"
#include "engine/tree/Node.h"
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Makes the screens, windows and rows that stand in layout files. A file is read once; each call makes a
// new tree of it, arranged for the room that it gets.
class Layouts
{
public:
    // Without a room, one as large as the display. Right to left, the tree is mirrored: every part within
    // the one that it stands in, but for those whose names are kept. An unknown file gives an empty node.
    Ref<Node> make(std::string_view file, std::optional<Size> room = std::nullopt,
                   const std::vector<std::string> &kept = {});
    Ref<Node> make(const LayoutPart &, Size room, const std::vector<std::string> &kept = {});

    void setRightToLeft(bool on) { rightToLeft = on; }
    bool isRightToLeft() const { return rightToLeft; }
    // Gives the words for a text that a layout names with "@key".
    void setWords(std::function<std::string(std::string_view key)> lookup) { words = std::move(lookup); }
    std::string wordsOf(std::string_view text) const;

    // A kind of element beside those of the engine.
    using Maker = std::function<Ref<Node>(const LayoutPart &)>;
    void addKind(std::string kind, Maker);

    // Whether this file was needed.
    bool knows(std::string_view file) const { return files.contains(file); }
    // Reads every file again when it is needed next.
    void forget() { files.clear(); }

private:
    std::map<std::string, std::shared_ptr<const LayoutPart>, std::less<>> files;
    std::map<std::string, Maker, std::less<>> kinds;
    std::function<std::string(std::string_view)> words;
    bool rightToLeft = false;

    friend struct Arranger;
};

Layouts &layouts();
