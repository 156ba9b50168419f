/*
 * Peoples the city map with advisers and walkers and hangs two signs over them. Figures and signs
 * become children of the ground, not of this node, which keeps references just to the treasurer,
 * the officer and their signs. Each sign follows a model: news of a change reaches a refresh
 * method, which shows or hides the sign and switches the adviser's bubble the opposite way, so
 * that the two never compete for the place over his head.
 */
#include "game/screens/city/extras/CityAdvisers.h"
#include "engine/widget/Button.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/chests/chestsPages.h"
#include "game/screens/city/extras/NPCDialogue.h"
#include "game/screens/city/scene/mapPieces.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/settings/MoreHelpController.h"
#include "game/screens/troops/troopsPages.h"
#include "game/ui/pages.h"

namespace
{
constexpr Size SignSize{100, 100};

void openChests()
{
    openPage(ChestsPage);
}

void warnOfHunger()
{
    ask(i18n("btn_tittle_notity"), i18n("troop_dead_tip"), [] { screens().openGetResource(FOOD); });
}

Ref<NPCDialogueBase> saying(std::vector<const char *> lines)
{
    return make<LinesDialogueLayer>(std::move(lines));
}
}

CityAdvisers::CityAdvisers(Node &ground) : ground(ground)
{
    addTreasurer();
    addOfficer();
    add(make<Adviser>("king", Vec2{1435, 2455},
                      saying({"gw_dialogue_des_1", "gw_dialogue_des_2", "gw_dialogue_des_3"}),
                      [] { openPage(DebrisManagePage); }));
    add(make<Adviser>("minister", Vec2{2380, 2800}, saying({"helpandSupport"}), askForHelp));
    add(make<Adviser>("city_herald", Vec2{4015, 1160}, make<HdDialogueLayer>()));
    // The offset moves the point where a walker first sets out, and with it the time his first leg
    // takes.
    for (const auto &[figure, aside] :
         {std::pair{"city_maid", Vec2{}}, {"city_farmer", {55, -30}}, {"city_rider", {-110, 50}}})
        ground.addChild(make<Walker>(figure, aside));
}

// The ground holds the adviser from here on. The returned reference matters only to callers that
// must reach him again, as the treasurer's and the officer's signs do.
Ref<Adviser> CityAdvisers::add(Ref<Adviser> adviser)
{
    ground.addChild(adviser, AdviserDepth);
    return adviser;
}

void CityAdvisers::addTreasurer()
{
    treasurer = add(make<Adviser>("city_treasurer", Vec2{680, 2410}, make<YjyDialogueLayer>(), openChests));
    // The tutorial gets the same action as the treasurer, his bubble and the chest, so a change to
    // openChests reaches all four.
    newGuideMgr().SetGuideWidget(GuidePlace::Treasurer, *treasurer, openChests);

    chest = make<Button>("Icon_harvest_box.png", openChests);
    chest->setName("chest_ready");
    chest->setSize(SignSize);
    chest->setPosition(treasurer->position() + Vec2{0, 220});
    chest->addChild(playing("BG_guangquan", SignSize.center(), 2.4), -1);
    chest->run(forever(sequence(ease(Ease::SineOut, scaleTo(1, 1.3)), ease(Ease::SineOut, scaleTo(1, 1)))));
    ground.addChild(chest, SignDepth);
    chestsMgr().addModuleEventListener(this, [this](auto &) { ShowBoxIsCanOpen(); });
    // The listener hears only of later changes, so the first state is set by hand, once both chest
    // and treasurer exist.
    ShowBoxIsCanOpen();
}

void CityAdvisers::addOfficer()
{
    officer =
        add(make<Adviser>("general", Vec2{320, 1520}, saying({"jc_dialogue_des_1", "jc_dialogue_des_2"}),
                          [] { openPage(DrillGroundPage); }));
    hunger = make<Button>("building_gantanhao.png", warnOfHunger);
    hunger->setName("troops_starve");
    hunger->setSize(SignSize);
    hunger->setPosition(officer->position() + Vec2{0, 220});
    hunger->run(forever(sequence(jumpBy(0.4, {}, 30, 1), jumpBy(0.4, {}, 20, 1), wait(5))));
    ground.addChild(hunger, SignDepth);
    gViewEvent().on(this, event_Update_AllResource_back, [this] { showSoldiersIsDead(); });
    showSoldiersIsDead();
}

void CityAdvisers::ShowBoxIsCanOpen()
{
    chest->setVisible(chestsMgr().GetReadyNum() > 0);
    // Reading the sign back keeps the two opposite: with 2 chests ready the sign shows and he is
    // silent, with 0 he talks.
    treasurer->showDialogue(!chest->isVisible());
}

void CityAdvisers::showSoldiersIsDead()
{
    hunger->setVisible(playerMgr().GetGoodsCount(FOOD) <= 0);
    officer->showDialogue(!hunger->isVisible());
}
