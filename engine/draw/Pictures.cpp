/*
 * Turns names into pictures, which come from sheets (a text file that lists parts of textures) or
 * from single image files. A name is sought among the loaded sheets, then among the names noted
 * for sheets not yet loaded, which loads the sheet on the spot, and last as a file. A sheet can
 * also be fetched in the background: its text is parsed at once, its pixels are read on another
 * thread, and a callback run each frame hands both over. The maps and the queue are changed
 * outside that thread, which gets nothing but copied paths.
 */
#include "engine/draw/Pictures.h"
#include "engine/base/Log.h"
#include "engine/draw/Canvas.h"
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include <SDL.h>
#include <algorithm>
#include <chrono>
#include <future>
#include <list>
#include <sstream>

Pictures &pictures()
{
    static Pictures instance;
    return instance;
}

namespace
{
// 1,048,576 pixels: a texture of 1024 by 1024 is not above it, one of 2048 by 1024 is and gets
// queued for uploadNext().
constexpr int SlowUploadPixels = 1 << 20;

using Surfaces = std::vector<SDL_Surface *>;

// Compares with the previous texture only, which is enough because readSheet() lists the pictures
// of one texture in a row: A A B gives A B. The pointers live as long as the list does.
std::vector<Texture *> texturesOf(const std::vector<PicturePtr> &sheet)
{
    std::vector<Texture *> textures;
    for (const PicturePtr &picture : sheet)
        if (textures.empty() || textures.back() != picture->texture.get())
            textures.push_back(picture->texture.get());
    return textures;
}

// The result has one entry for each texture, in the same order, so that the caller can match them
// by index.
std::future<Surfaces> readBesideTheGame(const std::vector<Texture *> &textures)
{
    std::vector<std::string> paths;
    for (const Texture *texture : textures)
        paths.push_back(texture->file());
    return std::async(std::launch::async, [paths] {
        Surfaces all;
        for (const std::string &path : paths)
            all.push_back(Texture::read(path));
        SDL_TLSCleanup(); // the thread ends here
        return all;
    });
}
}

// The sheets that are read beside the game; they arrive in the order in which they were asked for.
struct Pictures::Reader {
    struct Waiting {
        std::string sheet;
        std::vector<PicturePtr> list;
        // Not valid if there is nothing to read, so check that before waiting or getting.
        std::future<Surfaces> pixels;
        std::function<void()> done;
    };
    std::list<Waiting> waiting;
    // Weak, so that the queue keeps no texture alive whose pictures are gone.
    std::list<Weak<Texture>> toUpload;
    Subscription frame;
};

Pictures::Pictures() : reader(std::make_unique<Reader>())
{
    // Loud on purpose: who sees it knows that a picture is missing.
    constexpr int side = 16;
    std::uint32_t pixels[side * side];
    // Row plus column, in steps of 4, gives diagonal stripes: in row 0 the columns 0 to 3 are dark
    // and 4 to 7 bright, in row 1 the bright ones start at column 3.
    for (int i = 0; i < side * side; ++i)
        pixels[i] = ((i / side + i % side) / 4) % 2 ? 0xffd040ff : 0xff302030;
    auto texture = make<Texture>(side, side);
    texture->write(0, 0, side, side, pixels);
    missing = std::make_shared<Picture>(
        Picture{"", texture, {0, 0, side, side}, {48, 48}, {0, 0, 48, 48}, side / 48.0});
}

// Surfaces still in the queue were never given to a texture, so they are freed here; get() waits
// for a thread that is still reading.
Pictures::~Pictures()
{
    for (auto &job : reader->waiting)
        if (job.pixels.valid())
            std::ranges::for_each(job.pixels.get(), SDL_FreeSurface);
}

PicturePtr Pictures::get(std::string_view name)
{
    if (PicturePtr picture = find(name))
        return picture;
    logOnce("there is no picture \"" + std::string(name) + "\"");
    return missing;
}

PicturePtr Pictures::find(std::string_view name)
{
    if (name.starts_with('#'))
        name.remove_prefix(1);
    if (name.empty())
        return nullptr;
    const std::string key(name);
    if (const auto found = byName.find(key); found != byName.end())
        return found->second;
    // After the load the search starts over. If the sheet turns out not to hold the name, it now
    // counts as loaded, so the second round goes on to the file instead of repeating forever.
    if (const auto found = unloaded.find(key); found != unloaded.end())
        if (const std::string sheet = found->second; !loaded(sheet) && load(sheet))
            return find(key);
    return fromFile(key);
}

void Pictures::knowAllSheets()
{
    std::istringstream all(::files().read("sheets.txt").value_or(""));
    for (std::string sheet, line; all >> sheet;) {
        // The first word of a line is the picture's name. If two sheets share a name, the one
        // listed later is noted.
        std::istringstream lines(::files().read(sheet + ".atlas").value_or(""));
        while (std::getline(lines, line))
            if (!line.starts_with("sheet "))
                unloaded[line.substr(0, line.find(' '))] = sheet;
    }
}

PicturePtr Pictures::fromFile(const std::string &name)
{
    // Only weakly remembered: while someone holds the picture all get the same one, afterwards the
    // file is read again.
    if (const auto found = files.find(name); found != files.end())
        if (PicturePtr picture = found->second.lock())
            return picture;
    const std::string path = ::files().find(name).value_or("");
    SDL_Surface *pixels = path.empty() ? nullptr : Texture::read(path);
    if (!pixels) {
        if (!path.empty())
            logOnce("the picture " + path + " can't be read: " + SDL_GetError());
        return nullptr;
    }
    auto texture = make<Texture>(path, pixels->w, pixels->h);
    const Rect whole{0, 0, double(pixels->w), double(pixels->h)};
    texture->load(pixels);
    auto picture = std::make_shared<Picture>(Picture{name, texture, whole, whole.size(), whole});
    files[name] = picture;
    return picture;
}

// Changes no member, so the caller decides when the pictures become known. A bad texture line
// gives up the whole sheet, a bad picture line just itself.
std::optional<std::vector<PicturePtr>> Pictures::readSheet(const std::string &sheet) const
{
    const std::string file = sheet + ".atlas";
    const auto text = ::files().read(file);
    if (!text) {
        logOnce("there is no sheet \"" + sheet + "\"");
        return std::nullopt;
    }
    std::istringstream lines(*text);
    std::string line, word, image;
    std::vector<PicturePtr> list;
    Ref<Texture> texture;
    double scale = 1;
    for (int number = 1; std::getline(lines, line); ++number) {
        std::istringstream words(line);
        // The first line must describe a texture, whatever it starts with; otherwise the pictures
        // below would have none.
        if (number == 1 || line.starts_with("sheet ")) {
            int width = 0, height = 0;
            words >> word >> image >> width >> height >> scale;
            if (!words || word != "sheet" || width <= 0 || height <= 0 || scale <= 0) {
                logError(file + ":" + std::to_string(number) + ": a texture needs its image, size and scale");
                return std::nullopt;
            }
            texture = make<Texture>(::files().find(image).value_or(image), width, height);
            continue;
        }
        Picture p;
        words >> p.name >> p.part.x >> p.part.y >> p.part.width >> p.part.height >> p.inner.x >> p.inner.y >>
            p.size.width >> p.size.height;
        const Rect whole{0, 0, double(texture->width()), double(texture->height())};
        if (!words || !whole.contains({p.part.x, p.part.y}) ||
            !whole.contains({p.part.x + p.part.width, p.part.y + p.part.height})) {
            logError(file + ":" + std::to_string(number) + ": no picture in \"" + line + "\"");
            continue;
        }
        // The pivot must exist before its y is read into; >> works from left to right, so
        // emplace() comes first.
        while (words >> word) {
            if (word == "slice")
                words >> p.slice.left >> p.slice.top >> p.slice.right >> p.slice.bottom;
            else if (word == "pivot")
                words >> p.pivot.emplace().x >> p.pivot->y;
        }

        // Still in pixels here, so it must come before the division. With a scale of 2, a part of
        // 100 by 60 pixels fills 50 by 30 points; the part itself stays in pixels.
        p.inner.width = p.part.width, p.inner.height = p.part.height;
        for (double *value : {&p.inner.x, &p.inner.y, &p.inner.width, &p.inner.height, &p.size.width,
                              &p.size.height, &p.slice.left, &p.slice.top, &p.slice.right, &p.slice.bottom})
            *value /= scale; // from pixels to points
        if (p.pivot)
            p.pivot = *p.pivot * (1 / scale);
        p.texture = texture;
        p.scale = scale;
        list.push_back(std::make_shared<Picture>(std::move(p)));
    }
    return list;
}

// A name that is already known goes to the newer picture, while the older sheet still lists its
// own.
void Pictures::add(const std::string &sheet, std::vector<PicturePtr> list)
{
    for (const PicturePtr &picture : list)
        byName[picture->name] = picture;
    sheets[sheet] = std::move(list);
}

bool Pictures::load(const std::string &sheet)
{
    if (loaded(sheet))
        return true;
    auto list = readSheet(sheet);
    if (!list)
        return false;
    add(sheet, std::move(*list));
    return true;
}

// A sheet that is already loaded or can't be read is queued too, without pixels, so done is called
// in its turn nevertheless.
void Pictures::loadInBackground(const std::string &sheet, std::function<void()> done)
{
    Reader::Waiting job{sheet, {}, {}, std::move(done)};
    if (!loaded(sheet))
        if (auto list = readSheet(sheet); list && !list->empty()) {
            job.list = std::move(*list);
            job.pixels = readBesideTheGame(texturesOf(job.list));
        }
    reader->waiting.push_back(std::move(job));
    if (reader->frame.active())
        return;
    reader->frame = scheduler().everyFrame([this](double) {
        while (!reader->waiting.empty()) {
            Reader::Waiting &first = reader->waiting.front();
            // Only a glance, without waiting. An unfinished first job holds back the later ones,
            // even if they are ready.
            if (first.pixels.valid() &&
                first.pixels.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
                return;
            // Taken out of the queue before done runs, as done may ask for further sheets; these
            // are appended and met by this same loop.
            Reader::Waiting job = std::move(first);
            reader->waiting.pop_front();
            if (job.pixels.valid()) {
                const Surfaces pixels = job.pixels.get();
                for (std::size_t i = 0; Texture * texture : texturesOf(job.list)) {
                    texture->load(pixels[i++]);
                    if (texture->width() * texture->height() > SlowUploadPixels)
                        reader->toUpload.emplace_back(texture);
                }
            }
            // find() or load() may have brought the sheet in the meantime; then those pictures
            // stay and this list is dropped.
            if (!loaded(job.sheet) && !job.list.empty())
                add(job.sheet, std::move(job.list));
            if (job.done)
                guarded(job.done);
        }
        reader->frame.end();
    });
}

// Blocks until the pixels are read, but hands nothing over: that is left to the frame callback.
void Pictures::awaitReaders() const
{
    for (const auto &job : reader->waiting)
        if (job.pixels.valid())
            job.pixels.wait();
}

// At most one texture a call, to spread the work; one that has vanished uses up its call.
void Pictures::uploadNext(Canvas &canvas)
{
    if (reader->toUpload.empty())
        return;
    if (const Ref<Texture> texture = reader->toUpload.front().lock())
        canvas.prepare(*texture);
    reader->toUpload.pop_front();
}

// The sheets still arrive, just without telling anyone.
void Pictures::dropWaiting()
{
    for (auto &job : reader->waiting)
        job.done = nullptr;
}

void Pictures::unload(const std::string &sheet)
{
    const auto found = sheets.find(sheet);
    if (found == sheets.end())
        return;
    // A name that a later sheet took over stays with that sheet. The others are noted as unloaded,
    // so that find() can bring this sheet back.
    for (const PicturePtr &picture : found->second)
        if (const auto named = byName.find(picture->name);
            named != byName.end() && named->second == picture) {
            byName.erase(named);
            unloaded[picture->name] = sheet;
        }
    sheets.erase(found);
}

void Pictures::reload()
{
    byName.clear();
    files.clear();
    // The map is emptied first, or load() would take each sheet for loaded and read nothing; the
    // loop runs over the old content while load() fills the new.
    for (const auto &[sheet, pictures] : std::exchange(sheets, {}))
        load(sheet);
}
