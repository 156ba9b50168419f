#include "game/screens/marches/setup/MarchController.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/troops/HospitalLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/marches/BattleRules.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/heroes/posts/HeroSelectLayer.h"
#include "game/screens/marches/setup/BarracksPicker.h"
#include "game/screens/marches/setup/MarchHeroCell.h"
#include "game/screens/marches/setup/MarchInfoPanel.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

namespace
{
void pushMarchPage(const MarchParam &param)
{
    openOver<MarchController>(param);
}

void chooseBarracks()
{
    make<BarracksPicker>()->open();
}

// The heroes' page may show another post, so this one's choice lies over it, unless a guide begins there.
void appointCommander()
{
    pushPage(HeroesPage);
    if (!newGuideMgr().isGuideing())
        pushPage(HeroGoFightPage, City_Position::Commander);
}

// Another hero can help while a post is empty. Else a higher altar makes room for one, as long as it grows.
EmptyListLayer::Contents helpWithoutLeader()
{
    const auto leaders =
        std::ranges::count(heroMgr().GetSelfHeroItemList(), City_Position::Commander, &HeroItem::GetPosition);
    if (leaders == 0 || leaders < HeroLogic::openSlots() - CityPostSlots)
        return {i18n("no_hero_tip"), appointCommander, i18n("btn_to_heroes")};
    const auto level = CityItem::GetArmyUnlockLv(std::size_t(leaders) + 1);
    return {i18n("hero_returns_tip") + (level ? "\n" + i18n("room_for_hero_tip", {{"lv", *level}}) : "")};
}

// Who can't march for want of something: what is missing, and where there is more.
EmptyListLayer::Contents helpFor(MarchChoice::Lack lack)
{
    if (lack == MarchChoice::Lack::Room)
        return {i18n("rally_full_tip")};
    if (lack == MarchChoice::Lack::Troops)
        return helpWithoutTroops();
    return helpWithoutLeader();
}

// Says so when something else stands there by now, or belongs to somebody else.
bool isAsChosen(const BlockPtr &target)
{
    const BlockPtr now = target ? worldMapMgr().GetPointData(target->point) : nullptr;
    if (!now || now->isStill(*target))
        return true;
    refuseWay(i18n("tip_errdefine_89001"), target->point);
    return false;
}

// Small cities neither attack cities nor are attacked.
bool citiesAreGrown(const MarchChoice &choice)
{
    const BlockPtr &tile = choice.param.blockData;
    if (!tile || tile->cate != Block_City)
        return true;
    const OtherCity *city = tile->GetCityData();
    if (cityMgr().castleLevel() < Limit_City_lv)
        popUnlockTip(i18n("own_cityLv_Less"), {1, 0});
    else if (city && city->playerID != playerMgr().GetPlayerid() && city->cityLv < Limit_City_lv)
        popUnlockTip(i18n("other_cityLv_Less"), {1, 0});
    else
        return true;
    return false;
}

// Why he would come too late; nothing if he is in time.
const char *lateness(const MarchChoice &choice)
{
    const double time = choice.moveTime();
    if (choice.param.moveTime && time >= double(choice.param.moveTime->remaining()))
        return "march_too_long";
    return time > Max_Limit_distance ? "tip_over_limit_distance" : nullptr;
}

bool arrivesInTime(const MarchChoice &choice)
{
    const char *why = lateness(choice);
    if (why)
        refuseWay(i18n(why), MapPoint(choice.param.point));
    return !why;
}

// Asks, unless the march couldn't set out anyway. Of those who arrive in time, the best is offered then.
void giveUpProtection(MarchParam param)
{
    MarchChoice choice(param);
    if (const MarchChoice::Lack lack = choice.lack(); lack != MarchChoice::Lack::Nothing) {
        const auto [text, help, button] = helpFor(lack);
        return ErrHandle::PopupTip({.content = text, .btnTitle = button, .callback = help});
    }
    const auto rank = [&choice](const MarchChoice::Leader &leader) {
        choice.select(leader.hero);
        return std::pair(bool(lateness(choice)), -heroMgr().GetLevel(leader.hero));
    };
    param.hero = std::ranges::min(choice.leaders(), {}, rank).hero;
    choice.select(param.hero);
    if (!citiesAreGrown(choice) || !arrivesInTime(choice))
        return;
    ErrHandle::PopupTip({.content = i18n("tip_my_deleteprotection"), .callback = [param] {
                             buffMgr().DeleteProtect();
                             pushMarchPage(param);
                             gViewEvent().dispatch(event_delete_new_protect, TileChange{homePoint()});
                         }});
}
}

void MarchController::March(const MarchParam &param)
{
    if (!isAsChosen(param.blockData))
        return;
    const MarchRefusal refusal = BattleLogic::CheckCanBattle(param.point, param.mType);
    if (refusal == MarchRefusal::None)
        pushMarchPage(param);
    else if (refusal == MarchRefusal::MyProtection && buffMgr().GetBuff(PropertyAdditionID::NewPlayer))
        giveUpProtection(param);
    else
        say(BattleLogic::refusalText(refusal));
}

MarchController::MarchController(MarchParam param) : choice(std::move(param)) {}

MarchController::~MarchController() = default;

void MarchController::loadView()
{
    setTitle(i18n("march"));
    load("march_page.csb");
    info = make<MarchInfoPanel>(*this);
    panel_info->addChild(info);
    btn_march->onTap([this] { btnMarchCallback(); });
    btn_all_queue->onTap([this] {
        choice.quickFill();
        refreshDataAndTip();
    });
    addGuide();
}

void MarchController::viewDidLoad()
{
    choice.AllQueueCall();
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    // Who touches the list, or turns the wheel on it, goes on with the commander who is offered.
    const auto accept = [this](auto &&...) { choice.acceptLeader(); };
    list->tableView().onTouchEventBack(accept);
    list->tableView().onScroll(accept);
    refreshDataAndTip();

    heroMgr().addModuleEventListener(this, [this](auto &) { TroopChange(); });
    gViewEvent().on(this, {event_ArmyCount_Change, event_Select_Hero_Post, event_call_buff_back},
                    [this] { TroopChange(); });
}

void MarchController::addGuide()
{
    NewGuideMgr &guide = newGuideMgr();
    guide.SetGuideWidget(GuidePlace::MarchButton, *btn_march, [this] { btnMarchCallback(); });
    guide.stepDone(GuidePlace::NearestMonster);
}

// --- Choosing

TableViewController::Rows MarchController::GetAllResourceCell()
{
    const BlockPtr &tile = choice.param.blockData;
    const PlayerData *ruler = tile ? otherMgr().GetPlayerData(tile->playerID) : nullptr;
    const bool captures = ruler && tile->cate == Block_City && !ruler->loginTime.empty(); // no settler does
    TableViewController::Rows rows;
    for (const MarchChoice::Leader &leader : choice.leaders()) {
        MarchHeroRowData row{.leader = leader,
                             .isDefaultSelect = &leader == choice.selected(),
                             .callback = [this, hero = leader.hero] { rowTapped(hero); },
                             .risk = captures ? i18n("commander_risk_tip") : "",
                             .isThroneMarch = choice.param.throneType == BattleQueue_ThroneBattle,
                             .ArmyCount = BattleLogic::GetArmyPeopleyCount(
                                 leader.throneID ? leader.garrison : choice.idleTroops())};
        if (row.isDefaultSelect && !leader.throneID) {
            row.TroopsData = choice.idleTroops();
            row.SelectTroopsData = choice.getSendTroopList();
            row.Troopcallback = std::bind_front(&MarchController::sliderCallback, this);
        }
        rows.push_back(
            tableRow<MarchHeroCell>(row, {.cellHeight = row.cellHeight(), .objID = leader.hero.PrivateID}));
    }
    return rows;
}

void MarchController::refreshDataAndTip()
{
    const MarchChoice::Lack lack = choice.lack();
    const bool ready = lack == MarchChoice::Lack::Nothing;
    panel_choice->setVisible(ready);
    btn_all_queue->setEnabled(ready);
    nothing->setVisible(!ready);
    if (!ready)
        nothing->setContents(helpFor(lack));
    list->refreshWithLine();
    refreshChoice();
}

void MarchController::refreshChoice()
{
    info->show(choice);
    lab_time->setText(getTimeStringBySeconds(choice.moveTime()));
    btn_march->setEnabled(choice.troopCount() > 0);
}

void MarchController::TroopChange()
{
    choice.follow();
    refreshDataAndTip();
}

void MarchController::rowTapped(ObjectId hero)
{
    if (choice.selected() && choice.selected()->hero == hero)
        choice.unSelect();
    else
        choice.select(hero);
    const auto &leaders = choice.leaders();
    list->refreshUnfolding(
        int(std::ranges::find(leaders, hero, &MarchChoice::Leader::hero) - leaders.begin()));
    refreshChoice();
}

void MarchController::sliderCallback(std::int64_t kind, std::int64_t count)
{
    if (!choice.selected())
        return;
    choice.setTroop(kind, count);
    list->refreshOneLine(int(choice.selected() - choice.leaders().data()));
    refreshChoice();
}

// --- Sending

namespace
{
// In the hospitals, beside those whom his armies bring home.
std::int64_t freeBeds()
{
    const HospitalLogic::Info hospital = HospitalLogic::GetHospitalInfo();
    std::int64_t beds = hospital.MarchSize - hospital.patients();
    for (const MarchRecord &army : worldMapMgr().GetArmyList())
        beds -= army.peopleCount() - army.peopleNoCount();
    return std::max<std::int64_t>(0, beds);
}

// What a beginner is asked who sends fewer troops than he could. The first words say how a hunt will end, and
// the green button does what they advise.
MessageBox rookieQuestion(const MarchChoice &choice, std::function<void()> march)
{
    MessageBox question{.content = i18n("rookie_march"),
                        .altertype = BtnAlter_YesNo,
                        .btnTitle = i18n("train_troop"),
                        .callback = chooseBarracks,
                        .rBtnTitle = i18n("go_march"),
                        .rBtnCallback = std::move(march)};
    const BlockData &tile = *choice.param.blockData;
    const WorldTileRow *monster = WorldMapLT::monster(tile.blockID);
    if (!monster)
        return question;
    double own = 0, theirs = double(BattleRules::packPower(*monster));
    for (const ObjectCount &troop : choice.getSendTroopList())
        own += double(troop.count) * BattleRules::huntingPower(troop.id, barracksMgr().getTroopLv(troop.id));
    if (tile.progress > 0) // others have fought it already
        theirs *= tile.progress;
    question.advisesRight = own >= BattleRules::CertainVictory * theirs;
    const char *outlook = question.advisesRight                       ? "rookie_hunt_won"
                          : own >= BattleRules::LikelyDefeat * theirs ? "rookie_hunt_hard"
                                                                      : "rookie_hunt_lost";
    question.content = i18n(outlook, {{"own", std::int64_t(own)}, {"theirs", std::int64_t(theirs)}});
    // As many of his men may fall as the pack is worth.
    const double men = double(choice.troopCount()), atRisk = std::min(men, men * theirs / own);
    if (const std::int64_t beds = freeBeds(); atRisk > double(beds))
        question.content += "\n" + i18n("rookie_hunt_beds", {{"beds", beds}});
    return question;
}
}

void MarchController::btnMarchCallback()
{
    if (!citiesAreGrown(choice))
        return;
    if (!choice.isRookieMarch())
        return btnGoOnMarch();
    screens().showMessage(rookieQuestion(choice, [page = Weak<MarchController>(this)] {
        if (page && page.get()->isRunning())
            page.get()->btnGoOnMarch();
    }));
}

void MarchController::btnGoOnMarch()
{
    if (choice.troopCount() == 0 || !isAsChosen(choice.param.blockData) || !arrivesInTime(choice))
        return;
    playSoundDeffect(Sound::EXPEDITION);
    if (choice.param.mType == BattleQueue_Battle && choice.load() <= 0)
        return say(i18n("march_tip"));
    choice.send();
    if (choice.param.callback)
        choice.param.callback();
    closePage(*this);
}
