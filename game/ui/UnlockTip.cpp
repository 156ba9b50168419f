/*
 * Shows one short tip at a time. A weak reference remembers what is on screen: a call about the
 * same source is dropped, one about another source changes the words of the running tip, and
 * otherwise a new tip takes the place of what was there. The tip's own chain of actions ends with
 * its removal.
 */
#include "game/ui/UnlockTip.h"
#include "engine/app/Display.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "engine/widget/Panel.h"
#include "game/ui/effects/nodeEffects.h"

namespace
{

class UnlockTip : public Panel
{
public:
    UnlockTip(const std::string &text, TipSource about) : Panel("tip.png"), source(about)
    {
        setName("unLockLayer");
        setAnchor(0.5, 0.5);
        // It starts 30 below the middle, so that the move by 30 on entry ends in the middle.
        setPosition(display().cx, display().cy - 30);
        words->setName("lab_des");
        words->setAlignment(TextAlign::Center);
        words->setWidth(460);
        addChild(words);
        setText(text);

        setOpacity(0);
        run(sequence(together(fadeIn(0.1), ease(Ease::SineOut, moveBy(0.1, {0, 30}))), leave()));
    }

    void replace(const std::string &text, TipSource about)
    {
        source = about;
        // Stops the departure that is already counting, so the new words get their full two
        // seconds.
        stopActions();
        run(sequence(together(fadeTo(0.1, 0), scaleTo(0.1, 0.8)), call([this, text] { setText(text); }),
                     together(fadeTo(0.1, 255), scaleTo(0.1, 1)), leave()));
    }

    TipSource source;

private:
    static ActionPtr leave()
    {
        return sequence(wait(2), together(fadeOut(0.3), ease(Ease::SineIn, moveBy(0.3, {0, 30}))), vanish());
    }

    void setText(const std::string &text)
    {
        words->setText(text);
        // The height follows the wrapped text, with 15 left above and below. The width is fixed:
        // 460 of words in 540 leaves 40 on either side.
        setSize(540, words->height() + 30);
        words->setPosition(size().center());
    }

    Ref<Label> words = make<Label>();
};

Weak<Node> shown;

}

void popUnlockTip(const std::string &text, TipSource source)
{
    // The remembered node may be of another kind, put there by replaceUnlockTip(). Then the cast
    // gives null and a new tip replaces it.
    if (auto *tip = dynamic_cast<UnlockTip *>(shown.get()); tip && tip->isRunning()) {
        if (!(tip->source == source))
            tip->replace(text, source);
        return;
    }
    const auto tip = make<UnlockTip>(text, source);
    replaceUnlockTip(*tip);
    addWidgetToCurWindow(tip, Layer::Tips);
}

void popUnlockTip(const std::string &text)
{
    // Without a source the words stand for it: their hash makes equal texts count as the same tip.
    popUnlockTip(text, {-1, std::int64_t(std::hash<std::string>()(text))});
}

void replaceUnlockTip(Node &tip)
{
    if (const auto before = std::exchange(shown, Weak<Node>(&tip)).lock())
        before->removeFromParent();
}

void stopUnlockTip()
{
    if (const auto tip = shown.lock(); tip && tip->opacity() > 0)
        tip->removeFromParent();
}
