/*
 * Runs a reward popup from its first frame to its removal. The constructor loads the layout, picks
 * title and heights by kind and starts the opening flight; when the top banner lands, loadItem()
 * lets the subclass fill panel_content. The subclass ends with fadeContentIn(), which calls
 * settle() and so allows closing. leave() then plays the same movements backwards and takes the
 * popup off the tree. The helpers for heroes and name lines add to panel_content, so their work
 * fades and shrinks along with it.
 */
#include "game/screens/heroes/rewards/PopWindownBase.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/sounds.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/effects/nodeEffects.h"

namespace
{
constexpr Vec2 Middle{320, 568}; // where the banners come from

// A title's text key, and the heights at which the two banners come to rest.
struct Banners {
    const char *title;
    double top, bottom; // of the banners
};

Banners lookOf(PopWindownType type)
{
    switch (type) {
    case PopWindownType::DebrisOne:
        return {"get_debris_title", 781, 338};
    case PopWindownType::HeroOne:
    case PopWindownType::armyOne:
        return {"get_hero_title", 819, 266};
    case PopWindownType::DebrisTen:
        return {"ten_even_smoke_title", 781, 338};
    case PopWindownType::GetItem:
        // GetItem breaks out of the switch to this line, which also catches a value that no case
        // names, so there is a look for each type.
        break;
    }
    return {"bottom_pop_info_get_item", 781, 338};
}

// The banner grows for 0.1 + 0.2 = 0.3 seconds, while its move waits 0.1 and takes 0.4. The whole
// therefore ends after 0.5 seconds, with the move.
ActionPtr flyOut(double y)
{
    return together(sequence(ease(Ease::SineIn, scaleTo(0.1, 0.4)), ease(Ease::SineIn, scaleTo(0.2, 1))),
                    sequence(wait(0.1), ease(Ease::BackOut, moveTo(0.4, {Middle.x, y}))));
}

ActionPtr flyBack()
{
    return together(sequence(ease(Ease::SineOut, scaleTo(0.25, 1.1)), ease(Ease::SineIn, scaleTo(0.25, 0))),
                    ease(Ease::BackIn, moveTo(0.5, Middle)));
}
}

PopWindownBase::PopWindownBase(PopWindownType type, const std::string &title)
{
    load("get_pop_win.csb", Sound::GetItem);
    closeOnBack();
    setName("PopWindown");
    const Banners look = lookOf(type);
    lab_title->setText(title.empty() ? i18n(look.title) : title);
    // The foot hangs 18 below the lower banner's place: at 320 for most kinds (338 - 18), at 248
    // for a hero (266 - 18).
    panel_foot->setPosition(Middle.x, look.bottom - 18);
    if (UINavigationController *pages = gNavigationController())
        pages->SetAndroidReturnIsOff(false);
    panel_container->addChild(sparks("hdwp_1", Middle), 2);
    playOpenAction(look.top, look.bottom);
}

void PopWindownBase::open()
{
    addWidgetToCurWindow(this, Layer::Windows);
}

void PopWindownBase::playOpenAction(double top, double bottom)
{
    // All three start from nothing, since the actions below only scale up from the size they find.
    for (Node *part : {&*img_top, &*img_bottom, &*img_halo})
        part->setScale(0);
    // loadItem() is virtual and this runs within the constructor, so it must wait for the end of
    // the flight: by then the subclass is fully built and its override is the one called.
    img_top->run(sequence(flyOut(top), call([this] {
                              effNode = sparks("hdwp_2", Middle);
                              panel_container->addChild(effNode, 2);
                              loadItem();
                          })));
    img_bottom->run(flyOut(bottom));
    img_halo->run(sequence(wait(0.1), ease(Ease::SineIn, scaleTo(0.4, 1))));
}

void PopWindownBase::leave()
{
    // effNode is set when the top banner lands, so leave() relies on the opening being over.
    stopUnlockTip();
    effNode->removeFromParent();
    panel_foot->setVisible(false);
    // The removal hangs on this banner alone. That cuts nothing short, because the halo (0.1 +
    // 0.4) and the content (0.25 + 0.25) also need just the 0.5 seconds of flyBack().
    img_top->run(sequence(flyBack(), call([this] { removeFromParent(); })));
    img_bottom->run(flyBack());
    img_halo->run(sequence(wait(0.1), ease(Ease::SineIn, scaleTo(0.4, 0))));
    panel_content->run(
        sequence(wait(0.25), ease(Ease::SineIn, together(scaleTo(0.25, 0), moveTo(0.25, Middle)))));
}

void PopWindownBase::showTip(const std::string &text)
{
    lab_tip->setText(text);
    lab_tip->setVisible(true);
}

void PopWindownBase::fadeContentIn(std::function<void()> then)
{
    panel_content->setOpacity(0);
    // settle() comes before the subclass's callback, so whatever that starts, such as a timed
    // closing, finds a popup that may already be closed.
    panel_content->run(sequence(fadeIn(0.1), call([this] { settle(); }), call(std::move(then))));
}

void PopWindownBase::addHero(std::int64_t kind)
{
    auto hero = make<SpineAnimationCreate>(kind);
    hero->setScale(0.56);
    hero->setPosition(panel_content->width() / 2, panel_content->height() * 0.1);
    hero->cheer();
    panel_content->addChild(hero);
    addNameLine(DescriptionLT::GetName(kind) + " " + characterOf(kind),
                getHeroQualityColor(HeroLT::GetHeroQuality(kind)));
}

void PopWindownBase::addNameLine(const std::string &name, Color color)
{
    const Ref<Node> line = layouts().make("reward_name.csb");
    Label &lab_name = line->part<Label>("lab_name");
    lab_name.setText(name);
    lab_name.setColor(color);
    line->setPosition(panel_content->width() / 2, -40);
    panel_content->addChild(line);
}
