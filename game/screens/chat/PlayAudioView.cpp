/*
 * Turns a tap into sound. The tapped bubble shows as playing and its countdown starts at once,
 * while a file that isn't stored is fetched first. Bubble, note, sound and countdown all describe
 * the one current message, so stopPlaying runs before they are replaced.
 */
#include "game/screens/chat/PlayAudioView.h"
#include "engine/files/Files.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Scheduler.h"
#include "game/core/sound.h"
#include "game/model/chat/DownloaderManager.h"
#include <algorithm>

void PlayAudioView::playAudioCallBack(VoiceBubble &tapped, const VoiceNote &wanted)
{
    // Asked before stopPlaying, which ends the countdown and would make the answer false.
    const bool isPlaying = bubble.get() == &tapped && countdown.active();
    stopPlaying();
    if (isPlaying || wanted.file.empty())
        return;
    bubble = &tapped;
    note = wanted;
    beginCountdown();
    if (files().exists(DownloaderManager::pathOf(note.file)))
        play();
    else
        fetch();
}

void PlayAudioView::stopPlaying()
{
    if (sound) {
        sounds().stop(std::exchange(sound, 0));
        sounds().unload(DownloaderManager::pathOf(note.file));
    }
    note = {};
    if (countdown.active())
        endCountdown();
}

void PlayAudioView::fetch()
{
    if (!loading.insert(note.file).second)
        return;
    downloaderManager().download(note.file, [self = Weak(this), file = note.file](bool stored) {
        if (const auto held = self.lock())
            held->fetched(file, stored);
    });
}

void PlayAudioView::fetched(const std::string &file, bool stored)
{
    loading.erase(file);
    // Another message may have been tapped meanwhile; then the file that came isn't played.
    if (!stored || file != note.file)
        return;
    // Starts the time anew, so that the download doesn't shorten the playing.
    beginCountdown();
    play();
}

void PlayAudioView::play()
{
    sound = sounds().play(DownloaderManager::pathOf(note.file));
}

void PlayAudioView::beginCountdown()
{
    stopBackgroundMusic();
    if (const auto shown = bubble.lock())
        shown->showPlaying(true);
    // An unknown or zero length still gets 1 second.
    countdown = scheduler().after(std::max(1, note.seconds.value_or(0)), [this] { endCountdown(); });
}

void PlayAudioView::endCountdown()
{
    countdown.end();
    if (const auto shown = bubble.lock())
        shown->showPlaying(false);
    playBackgroudMusic();
}
