/*
 * Reads figures from text, shares them among those who show them, and works out where each part
 * stands at a given moment. Each line of the text is understood by its first word and added to
 * what came before: a parent must precede its children, and a track belongs to the latest movement
 * and names a part already read. pose() relies on this order, and Track::at() on the keys that
 * readLine() has checked.
 */
#include "engine/anim/Animation.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include <algorithm>
#include <sstream>

namespace
{

constexpr std::pair<std::string_view, Animation::Property> properties[] = {
    {"x", Animation::Property::X},           {"y", Animation::Property::Y},
    {"turn", Animation::Property::Turn},     {"scale", Animation::Property::Scale},
    {"scalex", Animation::Property::ScaleX}, {"scaley", Animation::Property::ScaleY},
    {"alpha", Animation::Property::Alpha},
};
constexpr std::pair<std::string_view, Ease> eases[] = {
    {"smooth", Ease::SineInOut}, {"linear", Ease::Linear}, {"in", Ease::SineIn},
    {"out", Ease::SineOut},      {"over", Ease::BackOut},  {"bounce", Ease::BounceOut},
    {"spring", Ease::ElasticOut}};

// A word that isn't in the table gives an empty optional, which readLine() treats as a mistake in
// the line.
template <class Table>
auto lookUp(const Table &table, std::string_view word)
{
    const auto found = std::ranges::find(table, word, [](const auto &row) { return row.first; });
    return found == std::end(table) ? std::nullopt : std::optional(found->second);
}

// One line of the file. Returns false when it can't be understood.
bool readLine(Animation &animation, std::istringstream &words)
{
    std::string kind, name, text;
    words >> kind;
    if (kind == "size")
        return bool(words >> animation.size.width >> animation.size.height);
    if (kind == "sheet") {
        animation.sheets.emplace_back();
        return bool(words >> animation.sheets.back());
    }
    // A name that isn't found gives the number of parts, one past the last index, so callers must
    // compare with that before they use it.
    const auto partNumber = [&](std::string_view wanted) {
        return int(std::ranges::find(animation.parts, wanted, &Animation::Part::name) -
                   animation.parts.begin());
    };
    if (kind == "part") {
        Animation::Part part;
        std::string parent;
        words >> part.name >> part.picture >> parent >> part.rest.at.x >> part.rest.at.y >> part.rest.turn >>
            part.rest.stretch.x >> part.rest.stretch.y >> part.rest.alpha >> text >> part.order;
        // Checked before the optional last word is read: a failure there only means that the line
        // doesn't ask for "add".
        if (!words)
            return false;
        if (part.picture == "-")
            part.picture.clear();
        part.color = Color::parse(text.c_str());
        if (words >> text && text == "add")
            part.blend = Blend::Add;
        // The part itself isn't in the list yet, so only an earlier one can be found. This rules
        // out circles and lets pose() place all parts in one pass.
        if (parent != "-") {
            part.parent = partNumber(parent);
            if (part.parent == int(animation.parts.size()))
                return false;
        }
        animation.parts.push_back(std::move(part));
        return true;
    }
    if (kind == "movement") {
        Animation::Movement movement;
        words >> movement.name >> movement.seconds >> text;
        movement.loops = text == "loop";
        // Armature divides by this length when a movement loops, so it must be above zero.
        if (!words || movement.seconds <= 0)
            return false;
        animation.movements.push_back(std::move(movement));
        return true;
    }
    if (kind == "track") {
        std::string property, ease;
        words >> name >> property >> ease;
        const int part = partNumber(name);
        const auto what = lookUp(properties, property);
        const auto how = lookUp(eases, ease);
        if (!words || !what || !how || animation.movements.empty())
            return false;
        if (part == int(animation.parts.size()))
            return true; // movements are shared by figures of which not all have a cape
        Animation::Track track{part, *what, *how, {}};
        // The rest of the line is pairs: "0 0 0.5 10 1 0" makes three keys, with the value 10 at
        // half a second.
        for (Animation::Key key; words >> key.time >> key.value;)
            track.keys.push_back(key);
        // Track::at() takes the first and last key unasked and searches by halves, so there must
        // be a key and their times must not fall. Equal times are allowed.
        if (track.keys.empty() || !std::ranges::is_sorted(track.keys, {}, &Animation::Key::time))
            return false;
        animation.movements.back().tracks.push_back(std::move(track));
        return true;
    }
    return false;
}

}

// Before the first key and after the last their values hold. Between two keys the ease bends the
// way: with linear keys 0 at 0 s and 10 at 0.5 s, the time 0.25 gives part 0.5 and the value 5.
// The next key is strictly later than the time and the one before is not, so the division is never
// by zero, even where two keys share a time.
double Animation::Track::at(double time) const
{
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin())
        return keys.front().value;
    if (next == keys.end())
        return keys.back().value;
    const Key &before = *(next - 1);
    const double part = eased(ease, (time - before.time) / (next->time - before.time));
    return before.value + (next->value - before.value) * part;
}

// The exact name goes first, then the first movement in the file whose name begins the wanted one.
// With "walk" listed before "walk_fast", "walk_fast_2" therefore gives "walk". The pointer leads
// into this animation's list, so it is good only while the animation lives and its movements stay
// unchanged.
const Animation::Movement *Animation::movement(std::string_view name) const
{
    const auto found = std::ranges::find(movements, name, &Movement::name);
    if (found != movements.end())
        return &*found;
    const auto alike =
        std::ranges::find_if(movements, [name](const Movement &m) { return name.starts_with(m.name); });
    if (alike != movements.end())
        return &*alike;
    return movements.empty() ? nullptr : &movements.front();
}

// First the tracks change copies of the parts' rest poses, then these become places in the
// animation's space. The result has one entry for each part, in the order of the parts, and
// replaces what the vector held. Without a movement all parts are at rest.
void Animation::pose(const Movement *movement, double time, std::vector<Placed> &placed) const
{
    static std::vector<Pose> poses; // kept only to spare the memory a new place every frame
    poses.clear();
    for (const Part &part : parts)
        poses.push_back(part.rest);
    // Several tracks may work on one part, each upon the result of the last: a rest x of 10 and a
    // value of 5 give 15, an alpha of 0.5 and a value of 0.5 give 0.25.
    if (movement)
        for (const Track &track : movement->tracks) {
            Pose &pose = poses[std::size_t(track.part)];
            const double value = track.at(time);
            switch (track.property) {
            case Property::X:
                pose.at.x += value;
                break;
            case Property::Y:
                pose.at.y += value;
                break;
            case Property::Turn:
                pose.turn += value;
                break;
            case Property::Scale:
                pose.stretch = pose.stretch * value;
                break;
            case Property::ScaleX:
                pose.stretch.x *= value;
                break;
            case Property::ScaleY:
                pose.stretch.y *= value;
                break;
            case Property::Alpha:
                pose.alpha *= value;
                break;
            }
        }
    placed.clear();
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const Pose &p = poses[i];
        // The part is turned and stretched about its own origin first and moved afterwards; the
        // other way round, its place would be turned too.
        Placed result{Affine::moved(p.at) * Affine::turned(p.turn, p.stretch), p.alpha};
        // The parent has a lower index, so its entry already includes its own ancestors. Place and
        // alpha are both passed down, and a faded parent fades its children.
        if (parts[i].parent >= 0) {
            const Placed &parent = placed[std::size_t(parts[i].parent)];
            result = {parent.at * result.at, parent.alpha * result.alpha};
        }
        placed.push_back(result);
    }
}

// A line that fails is logged and the reading goes on, so one mistake doesn't cost the whole
// figure. Empty lines are passed over but counted, which keeps the logged numbers true to the
// file.
std::shared_ptr<Animation> readAnimation(const std::string &text, const std::string &file)
{
    auto result = std::make_shared<Animation>();
    std::istringstream lines(text);
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        std::istringstream words(line);
        if (!line.empty() && !readLine(*result, words))
            logError(file + ":" + std::to_string(number) + ": can't be understood: \"" + line + "\"");
    }
    return result;
}

AnimationPtr animation(std::string_view name)
{
    static std::map<std::string, std::weak_ptr<const Animation>, std::less<>> known;
    // The table holds weak pointers and keeps nothing alive. An entry whose last user has gone
    // can't be locked, and the file is read again.
    if (const auto found = known.find(name); found != known.end())
        if (AnimationPtr shared = found->second.lock())
            return shared;
    const std::string file = "animations/" + std::string(name) + ".anim";
    const auto text = files().read(file);
    if (!text) {
        logOnce("there is no animation \"" + std::string(name) + "\"");
        return nullptr;
    }
    AnimationPtr result = readAnimation(*text, file);
    // Must overwrite, as a dead entry of that name may still be there.
    known.insert_or_assign(std::string(name), result);
    return result;
}
