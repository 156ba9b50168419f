/*
 * Plays effects and one tune through SDL_mixer, and keeps the books on both so that they outlive
 * the device. Sounds open the device when they need it; opening starts the listed loops and the
 * tune, closing notes how far the tune had come. The one subscription "change" serves both the
 * reopening after close() and the wait for a fade, and beginTune() ends it in either case.
 */
#include "engine/sound/Sounds.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>

constexpr int FadeMilliseconds = 500;

Sounds &sounds()
{
    static Sounds instance;
    return instance;
}

struct Sounds::Device {
    std::map<std::string, Mix_Chunk *, std::less<>> effects;
    Mix_Music *music = nullptr;

    ~Device()
    {
        // The order matters: everything falls silent before its data is freed, and all data is
        // freed before the mixer closes.
        Mix_HaltChannel(-1);
        for (const auto &[file, effect] : effects)
            Mix_FreeChunk(effect);
        setMusic(nullptr);
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    void setMusic(Mix_Music *next)
    {
        Mix_HaltMusic();
        Mix_FreeMusic(music);
        music = next;
    }
    Mix_Chunk *effect(std::string_view file)
    {
        if (const auto found = effects.find(file); found != effects.end())
            return found->second;
        const auto path = files().find(file);
        Mix_Chunk *read = path ? Mix_LoadWAV(path->c_str()) : nullptr;
        if (!read)
            logOnce("the sound \"" + std::string(file) + "\" can't be played");
        // A file that can't be read is kept as null, so it isn't read again at the next call.
        return effects[std::string(file)] = read;
    }
};

// Both stand here because Device is complete only in this file, and unique_ptr needs that to
// delete it.
Sounds::Sounds() = default;
Sounds::~Sounds() = default;

bool Sounds::open()
{
    closing.end();
    if (device || !isStarted)
        return bool(device);
    // After a failure only start() or the timer of close() allows another try.
    isStarted = false; // one that fails isn't tried again at every tap
    // Begins SDL's part, too. It stays where this fails: ending ALSA's holds up the picture for 0.1 s.
    if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 2048) != 0) {
        logOnce(std::string("there is no sound: ") + Mix_GetError());
        return false;
    }
    isStarted = true;
    device = std::make_unique<Device>();
    Mix_AllocateChannels(32);
    // Only loops can be listed here: without a device play() lists nothing else, and close() drops
    // the rest. They get new channels and keep their handles.
    for (Effect &effect : effects)
        effect.channel = Mix_PlayChannel(-1, device->effect(effect.file), -1);
    beginTune();
    return true;
}

void Sounds::close()
{
    if (!device)
        return;
    // Has to come before the device goes, which frees the music. During a fade the old tune is the
    // one heard, so the position is noted under its name.
    leftAt[tuneHeard] = Mix_GetMusicPosition(device->music);
    std::erase_if(effects, [](const Effect &effect) { return !effect.loop; });
    closing.end();
    // Without its server SDL would take the sound card itself, and keep it from the next one.
    SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
    device = nullptr;
    // Tries once a second until a device opens; beginTune() then ends this.
    change = scheduler().every(1, [this] {
        isStarted = true;
        if (!tune.empty() || !effects.empty())
            open();
    });
}

void Sounds::rest()
{
    if (device)
        closing = scheduler().every(1, [this] {
            // A loop or a running tune keeps the device open.
            if (!Mix_Playing(-1) && !Mix_PlayingMusic())
                close();
        });
}

int Sounds::play(std::string_view file, bool loop)
{
    if (!files().exists(file)) {
        logOnce("there is no sound \"" + std::string(file) + "\"");
        return 0;
    }
    int channel = -1;
    if (open()) {
        // The mixer gives the channels of ended effects to new ones. Were the old entries kept,
        // stop() with an old handle would silence a newer sound.
        std::erase_if(effects, [](const Effect &effect) { return !Mix_Playing(effect.channel); });
        if (Mix_Chunk *effect = device->effect(file))
            channel = Mix_PlayChannel(-1, effect, loop ? -1 : 0);
        if (channel < 0) // broken, or too many at once
            return 0;
    }
    constexpr std::size_t remembered = 32;
    if (begun.size() == remembered)
        begun.erase(begun.begin());
    begun.emplace_back(file);
    // Counted up before its use, so the first handle is 1 and 0 stays free for "none". A single
    // effect gets one even without a device.
    ++last;
    if (device || loop)
        effects.push_back({last, std::string(file), loop, channel});
    return last;
}

void Sounds::stop(int id)
{
    const auto found = std::ranges::find(effects, id, &Effect::id);
    if (found == effects.end())
        return;
    if (device)
        Mix_HaltChannel(found->channel);
    effects.erase(found);
}

void Sounds::stopAll()
{
    if (device)
        Mix_HaltChannel(-1);
    effects.clear();
}

void Sounds::unload(std::string_view file)
{
    if (!device)
        return;
    const auto found = device->effects.find(file);
    if (found == device->effects.end())
        return;
    Mix_FreeChunk(found->second); // silences it first
    device->effects.erase(found);
}

void Sounds::playMusic(std::string_view file)
{
    if (tune == file)
        return;
    tune = file;
    if (!device) {
        if (!tune.empty())
            open(); // and begins it
        return;
    }
    closing.end();
    if (!Mix_FadeOutMusic(FadeMilliseconds)) // nothing is heard that could fade
        return beginTune();
    leftAt[tuneHeard] = Mix_GetMusicPosition(device->music);
    // A further change during the fade only replaces the name: from A to B and then to C, the end
    // of A begins C.
    change = scheduler().everyFrame([this](double) {
        if (!Mix_PlayingMusic())
            beginTune();
    });
}

void Sounds::beginTune()
{
    change.end();
    tuneHeard = tune;
    const auto path = files().find(tune);
    device->setMusic(path ? Mix_LoadMUS(path->c_str()) : nullptr);
    if (tune.empty())
        return;
    // A tune not heard before starts at 0. The mixer answers -1 where it can't tell a position,
    // which counts as 0, too.
    if (!device->music ||
        Mix_FadeInMusicPos(device->music, -1, FadeMilliseconds, std::max(0.0, leftAt[tune])) != 0)
        logOnce("the music \"" + tune + "\" can't be played");
}

std::vector<std::string> Sounds::looping() const
{
    std::vector<std::string> result;
    for (const Effect &effect : effects)
        if (effect.loop)
            result.push_back(effect.file);
    return result;
}
