#include "engine/app/App.h"
#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Scheduler.h"
#include "engine/time/smooth.h"
#include "engine/tree/Stage.h"
#include <SDL.h>
#include <algorithm>
#include <cmath>

App &app()
{
    static App instance;
    return instance;
}

namespace
{
constexpr Size UsualSize{640, 960};
constexpr double FrameSeconds = 1 / 60.0, FastestFrame = 1 / 250.0;
// Scenery alone has fewer pictures, and a screen that has been still for a while is looked at less often; a
// touch wakes it at once.
constexpr double SceneryAfter = 2, SceneryFrame = 1 / 30.0, RestAfter = 0.5, RestFrame = 0.15;

double clockSeconds()
{
    return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency());
}

// The usual size fills the screen, as no number of points suits all of them; what was wished for is only made
// smaller. A ninth stays free for the desktop's bars, as Wayland doesn't tell how high they are.
Size windowSize(std::optional<Size> wished)
{
    const Size size = wished.value_or(UsualSize);
    double part = wished ? 1 : HUGE_VAL;
    // Under Wayland the desktop chooses the screen, so it must fit on each.
    const bool isWayland = SDL_GetCurrentVideoDriver() == std::string_view("wayland");
    for (int i = 0; i < (isWayland ? SDL_GetNumVideoDisplays() : 1); ++i) {
        SDL_Rect screen;
        SDL_GetDisplayBounds(i, &screen);
        part = std::min({part, screen.w * 8 / 9 / size.width, screen.h * 8 / 9 / size.height});
    }
    return {std::round(size.width * part), std::round(size.height * part)};
}

SDL_Window *createWindow(const App::Options &options)
{
    const bool playing = options.picture.empty();
    const Size size = playing ? windowSize(options.window) : options.window.value_or(UsualSize);
    SDL_Rect room{}; // between the panels of X11, which SDL doesn't heed when it centres a window
    SDL_GetDisplayUsableBounds(0, &room);
    return SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED,
                            room.y + (room.h - int(size.height)) / 2, int(size.width), int(size.height),
                            SDL_WINDOW_HIDDEN |
                                (playing ? SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE : 0));
}

void setIcon(SDL_Window *window, const std::string &file)
{
    SDL_Surface *icon = Texture::read(file);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

void draw(Canvas &canvas)
{
    canvas.begin(Black);
    const Size frame = canvas.size();
    display().resize(frame);
    const Affine toPixels = display().toPixels();
    stage().draw(canvas, toPixels);
    // Nothing that waits beside the screen is seen in its borders.
    const double side = toPixels.x, top = frame.height - toPixels.y;
    for (const Rect &border :
         {Rect{0, 0, side, frame.height}, Rect{frame.width - side, 0, side, frame.height},
          Rect{0, 0, frame.width, top}, Rect{0, frame.height - top, frame.width, top}})
        canvas.box({{}, Black}, nullptr, {}, border);
}

bool awaitEvent(double seconds)
{
    const int milliseconds = std::max(0, int(1000 * seconds));
    // Without a screen no event comes, and SDL would ask for one every millisecond.
    if (std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen")
        return SDL_WaitEventTimeout(nullptr, milliseconds);
    SDL_Delay(Uint32(milliseconds));
    return false;
}

// A phone moves the caret above its keyboard, and an input method shows its choices beside it.
void followCaret(SDL_Window *window)
{
    static SDL_Rect before;
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    const Size frame = display().sizeInPixels;
    const Rect caret = display().toPixels().bounds(stage().keyboard().input()->caretPlace());
    const double across = width / frame.width, down = height / frame.height;
    const SDL_Rect place{int(caret.x * across), int(caret.y * down), int(std::ceil(caret.width * across)),
                         int(std::ceil(caret.height * down))};
    if (!SDL_RectEquals(&place, &before))
        SDL_SetTextInputRect(&place);
    before = place;
}

void openKeyboard(SDL_Window *window)
{
    followCaret(window);
    SDL_StartTextInput();
    // Some input methods type what they composed when its field has closed, which has kept it already.
    SDL_PumpEvents();
    SDL_FlushEvent(SDL_TEXTINPUT);
}

bool takePicture(Canvas &canvas, const App::Options &options)
{
    for (double time = 0; time < options.pictureAfter + FrameSeconds; time += FrameSeconds) {
        stage().advance(FrameSeconds);
        if (options.inRealTime)
            SDL_Delay(Uint32(1000 * FrameSeconds));
    }
    draw(canvas);
    const bool isKept = canvas.save(options.picture);
    if (!isKept)
        logError("the picture can't be written to " + options.picture);
    return isKept;
}
}

int App::run(const Options &options, const std::function<void()> &start)
{
    const bool playing = options.picture.empty();
    if (!playing)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    const bool needsScreen = !SDL_GetHint(SDL_HINT_VIDEODRIVER);
    // Many have it in their shell for Linux under Windows, where the game would end at once or stay black.
    unsetenv("LIBGL_ALWAYS_INDIRECT");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"); // who comes back by clicking a button means it
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // a phone that is laid down goes to sleep
    // Else SDL 3 counts in pixels, and takes those of one screen for those of another. A weaker hint is lost.
    SDL_SetHintWithPriority("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", SDL_HINT_OVERRIDE);
    const bool hasVideo = SDL_Init(SDL_INIT_VIDEO) == 0;
    // For want of a screen, SDL may draw where nobody sees it.
    if (!hasVideo || (needsScreen && SDL_GetCurrentVideoDriver() == std::string_view("offscreen"))) {
        logError("there is no screen" + (hasVideo ? "" : std::string(": ") + SDL_GetError()) +
                 "; README.md says how to try the game without one");
        return 1;
    }
    SDL_Window *window = createWindow(options);
    if (!window) {
        logError(std::string("there is no window: ") + SDL_GetError());
        return 1;
    }
    setIcon(window, options.icon);
    int result = 0;
    {
        Canvas canvas(window); // may open the window anew, so it is shown only now
        SDL_PumpEvents();      // while GNOME's libraries have other work, they may never show it
        SDL_ShowWindow(window);
        canvas.begin(Black);
        display().fit(canvas.size());
        canvas.end();
        SDL_StopTextInput();
        stage().keyboard().onToggle = [window](bool open) {
            open ? openKeyboard(window) : SDL_StopTextInput();
        };
        if (playing)
            sounds().start();
        guarded(start);

        if (playing)
            play(canvas, window);
        else
            result = takePicture(canvas, options) ? 0 : 1;
        stage().show(nullptr);
        stage().keyboard().onToggle = nullptr;
    }
    sounds().close();
    SDL_DestroyWindow(window);
    SDL_Quit();
    return result;
}

void App::play(Canvas &canvas, SDL_Window *window)
{
    double before = clockSeconds(), changedAt = before;
    const auto letTimePass = [&before] {
        const double now = clockSeconds();
        // After a long sleep the game goes on where it was, it doesn't jump.
        stage().advance(std::min(0.25, now - std::exchange(before, now)));
    };
    while (!quitting) {
        handleEvents(canvas);
        if (away) { // as on a phone: nothing moves
            SDL_Delay(100);
            continue;
        }
        letTimePass();
        draw(canvas);
        if (stage().keyboard().isOpen())
            followCaret(window);
        pictures().uploadNext(canvas);
        const bool isNew = canvas.endIfNew();
        if (isNew)
            changedAt = before;

        // A new picture waits for the screen, be it one of 60 or of 240 a second. Where none waits, as nothing
        // has changed yet under a finger or the window is hidden, the processor has its rests all the same.
        const double least = canvas.waitsForScreen() ? FastestFrame : FrameSeconds;
        const double used = clockSeconds() - before;
        const bool isStill = before - changedAt > RestAfter;
        if (isStill || !isSmooth()) {
            if (awaitEvent(isStill ? RestFrame : SceneryFrame - used)) {
                letTimePass(); // what the touch sets in motion begins at its beginning
                changedAt = before;
            }
        } else if (used < least)
            SDL_Delay(Uint32(1000 * (least - used)));
    }
}

void App::setAway(bool now)
{
    if (away == now)
        return;
    away = now;
    const auto &hook = away ? onBackground : onForeground;
    if (hook)
        guarded(hook);
    if (away) { // a phone may end it there, and those first that hold most memory
        sounds().close();
        preferences().flush();
        Texture::makeRoom();
    }
}

// The keys that write no character themselves.
static void typeKey(const SDL_Keysym &key)
{
    Keyboard &keyboard = stage().keyboard();
    if (!keyboard.isOpen() || keyboard.isComposing())
        return;
    // Where others have the V, an Arabic keyboard has a letter of its own.
    switch (key.sym > 0x7F && key.scancode == SDL_SCANCODE_V ? SDLK_v : key.sym) {
    case SDLK_BACKSPACE:
        return keyboard.erase();
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
        return keyboard.enter();
    case SDLK_LEFT:
        return keyboard.moveCaret(-1);
    case SDLK_RIGHT:
        return keyboard.moveCaret(1);
    case SDLK_DELETE:
        return keyboard.press(TextKey::Delete);
    case SDLK_HOME:
        return keyboard.press(TextKey::Home);
    case SDLK_END:
        return keyboard.press(TextKey::End);
    case SDLK_v:
        if (!(key.mod & (KMOD_CTRL | KMOD_GUI)))
            return;
        if (key.sym != SDLK_v)
            SDL_FlushEvent(SDL_TEXTINPUT); // that letter
        if (char *text = SDL_GetClipboardText()) {
            keyboard.type(text);
            SDL_free(text);
        }
    }
}

// The caret stands behind what is being chosen, if anything is, and else where the editing begins.
static void compose(const auto &edit)
{
    if (edit.windowID == 0)
        return; // the player looks at another window, where some input methods forget his word
    const int length = int(SDL_utf8strlen(edit.text));
    stage().keyboard().compose(edit.text, edit.start < 0 ? length : edit.start + std::max(0, edit.length));
}

void App::handleEvents(Canvas &canvas)
{
    // From a part of the window's width and height.
    const auto inScene = [](double x, double y) {
        const Size frame = display().sizeInPixels;
        return display().toPixels().inverse() * Vec2{x * frame.width, y * frame.height};
    };
    const auto mouseAt = [&](Uint32 window, int x, int y) {
        int width = 1, height = 1;
        SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
        return inScene(double(x) / width, double(y) / height);
    };
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        keepSmooth(SceneryAfter);
        switch (event.type) {
        case SDL_QUIT:
            quit();
            break;
        case SDL_APP_DIDENTERBACKGROUND:
            setAway(true);
            break;
        case SDL_APP_WILLENTERFOREGROUND:
            setAway(false);
            break;
        case SDL_APP_LOWMEMORY:
            Texture::makeRoom();
            break;
        case SDL_RENDER_TARGETS_RESET:
        case SDL_RENDER_DEVICE_RESET:
            Texture::rendererLost();
            canvas.showAnew();
            break;
        case SDL_AUDIODEVICEREMOVED:
            if (!event.adevice.iscapture) // SDL 3 doesn't say whether it was ours
                sounds().close();
            break;
        case SDL_WINDOWEVENT:
            canvas.showAnew();
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED)
                setAway(true);
            else if (event.window.event == SDL_WINDOWEVENT_RESTORED)
                setAway(false);
            else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
                stage().cancelTouches(); // the desktop may have taken them for a gesture, and not say so
            else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) {
                stage().inFrontSince = scheduler().now();
                stage().keyboard().keepComposed(); // unless the input method has typed it meanwhile
            }
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
        case SDL_MOUSEMOTION: {
            const bool motion = event.type == SDL_MOUSEMOTION;
            if ((motion ? event.motion.which : event.button.which) == SDL_TOUCH_MOUSEID)
                break;
            if (motion ? !(event.motion.state & SDL_BUTTON_LMASK) : event.button.button != SDL_BUTTON_LEFT)
                break;
            stage().touch(motion                              ? TouchPhase::Moved
                          : event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began
                                                              : TouchPhase::Ended,
                          0,
                          motion ? mouseAt(event.motion.windowID, event.motion.x, event.motion.y)
                                 : mouseAt(event.button.windowID, event.button.x, event.button.y));
            break;
        }
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION:
            stage().touch(event.type == SDL_FINGERDOWN ? TouchPhase::Began
                          : event.type == SDL_FINGERUP ? TouchPhase::Ended
                                                       : TouchPhase::Moved,
                          1 + int(event.tfinger.fingerId), inScene(event.tfinger.x, event.tfinger.y));
            break;
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            SDL_GetMouseState(&x, &y);
            stage().turnWheel(mouseAt(event.wheel.windowID, x, y),
                              {event.wheel.preciseX, event.wheel.preciseY});
            break;
        }
        case SDL_TEXTINPUT:
            stage().keyboard().type(event.text.text);
            break;
        case SDL_TEXTEDITING:
            compose(event.edit);
            break;
        case SDL_TEXTEDITING_EXT:
            compose(event.editExt);
            SDL_free(event.editExt.text);
            break;
        case SDL_KEYDOWN:
            typeKey(event.key.keysym);
            break;
        case SDL_KEYUP:
            switch (event.key.keysym.sym) {
            case SDLK_ESCAPE:
            case SDLK_AC_BACK:
                if (!phone().alert.takeBackKey())
                    stage().key("back");
                break;
            case SDLK_MENU:
                stage().key("menu");
                break;
            default:
                stage().key(SDL_GetKeyName(event.key.keysym.sym));
            }
            break;
        }
    }
}
