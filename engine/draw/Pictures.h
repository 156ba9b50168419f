#pragma once
#include "engine/base/Subscription.h"
#include "engine/draw/Picture.h"
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class Canvas;

// All pictures that can be shown by name: those of the loaded sheets, then files of their own.
class Pictures
{
public:
    Pictures();
    ~Pictures();

    // A leading "#" is allowed. An unknown name gives a marked placeholder and is logged once.
    PicturePtr get(std::string_view name);
    // The same, but nothing for an unknown name.
    PicturePtr find(std::string_view name);

    // A sheet is a list of pictures and the textures that hold them: "atlas/NAME.atlas". Loading one twice is
    // harmless.
    bool load(const std::string &sheet);
    // Reads the textures beside the game; the sheet's pictures are there when the callback runs.
    void loadInBackground(const std::string &sheet, std::function<void()> done);
    // Until the textures that are being read are in memory. Their sheets arrive at the next frame.
    void awaitReaders() const;
    // Once a frame: one large texture that was read like this goes to the graphics memory before it is
    // needed.
    void uploadNext(Canvas &);
    // Forgets the callbacks of loadInBackground() that still wait.
    void dropWaiting();
    // Lets go of the textures; screens that show one of the pictures keep it, and who asks for one of them
    // again brings the sheet back.
    void unload(const std::string &sheet);
    // Reads the lists of all loaded sheets again, and their textures when they are drawn next.
    void reload();
    // From now on, who asks for a picture of any sheet brings that sheet in, as if it had been unloaded.
    void knowAllSheets();
    bool loaded(const std::string &sheet) const { return sheets.contains(sheet); }

private:
    struct Reader;

    std::optional<std::vector<PicturePtr>> readSheet(const std::string &sheet) const;
    void add(const std::string &sheet, std::vector<PicturePtr>);
    PicturePtr fromFile(const std::string &name);

    std::map<std::string, std::vector<PicturePtr>> sheets;
    std::unordered_map<std::string, PicturePtr> byName;
    std::unordered_map<std::string, std::string> unloaded; // picture -> its sheet
    std::unordered_map<std::string, std::weak_ptr<const Picture>> files;
    PicturePtr missing;
    std::unique_ptr<Reader> reader;
};

Pictures &pictures();
