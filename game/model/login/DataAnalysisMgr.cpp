/*
 * Turns moments of the game into events for the phone's statistics service. Those to be told a
 * single time go through once, which asks isFirst for a flag in the phone's preferences before it
 * calls onEvent; the others call onEvent or the service directly and are told at each call. The
 * flags are kept by the guard's name alone, so a renamed guard would let its event be told again.
 */
#include "game/model/login/DataAnalysisMgr.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/times.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/MailPB.pb.h"

namespace
{
constexpr std::pair<std::int64_t, const char *> empireTasks[] = {
    {611801, "task01_innew"}, {660001, "task02_innew"}, {640401, "task03_innew"}, {680201, "task04_innew"},
    {611901, "task05"},       {612001, "task06"},       {680301, "task07"},       {612101, "task08"},
    {610901, "task09"},       {623301, "task10"},       {670101, "task11"},       {670201, "task12"},
    {670301, "task13"},       {670401, "task14"},       {670501, "task15"},       {630101, "task16"},
    {630201, "task17"},       {670701, "task18"},       {660101, "task19"},       {610001, "task20"},
    {640301, "task21"},
};

// True once a device.
bool isFirst(const std::string &guard)
{
    // A guard that was never stored reads as "no" and counts as first.
    if (preferences().text(guard, "no") != "no")
        return false;
    preferences().set(guard, "yes");
    // Written out at once, so that a game that ends right afterwards doesn't tell the event a
    // second time.
    preferences().flush();
    return true;
}
}

void DataAnalysisMgr::onEvent(const std::string &id, const std::string &value)
{
    if (!id.empty())
        phone().analytics.event(id, value);
}

void DataAnalysisMgr::once(const std::string &guard, const std::string &id)
{
    if (isFirst(guard))
        onEvent(id);
}

void DataAnalysisMgr::NextDayLogin()
{
    const std::int64_t now = scheduler().unixTime(), before = preferences().integer("login_Time");
    preferences().set("login_Time", now);
    // Whole days since 1970 are compared, not the hours between two logins. With a day of 86400
    // seconds, logins at 86000 and 90000 fall on days 0 and 1 and count; the subtracted second
    // puts midnight itself into the day before. A stored time of 0 means that there was no earlier
    // login.
    if (before && (now - 1) / ONE_DAY_SEC > (before - 1) / ONE_DAY_SEC)
        once("SendNextDayLoginFlag", "LoginNextDay");
}

void DataAnalysisMgr::DoGuideStep(int guide)
{
    // The number is part of the guard, so each guide has a flag of its own.
    once("guidestep_" + std::to_string(guide), "GuideStep_" + std::to_string(guide));
}

void DataAnalysisMgr::FinishGuide()
{
    once("TutorialCompletion", "TutorialCompletion");
}

void DataAnalysisMgr::FinishEmpireTask(std::int64_t task)
{
    // Tasks that aren't in the table are passed over. There is no guard here: a listed task is
    // told at each call.
    for (const auto &[id, event] : empireTasks)
        if (id == task)
            onEvent(event);
}

void DataAnalysisMgr::firstForgeEquip()
{
    once("firstForgeEquip", "FirstForgeEquip");
}

void DataAnalysisMgr::firstUpgradeTech()
{
    once("firstUpgradeTech", "FirstUpgradeTech");
}

void DataAnalysisMgr::openIntegralChests()
{
    once("openIntegralChests", "FirstOpenIntegralChests");
}

void DataAnalysisMgr::firstGetOnlineReward()
{
    once("firstGetOnlineReward", "5-MinClaimRewards");
}

void DataAnalysisMgr::cityUpgrade(int level)
{
    if (level == 2 || level == 5 || level == 8 || level == 10)
        once("cityUpgrade_" + std::to_string(level), "CityHall Lv." + std::to_string(level) + " Achieved");
}

void DataAnalysisMgr::cityHallUpgrade(int level)
{
    // The level goes out as the value of a plain event on Android, and through the service's own
    // call for castles elsewhere.
    if (phone().isAndroid())
        onEvent("CityHallUpdate", std::to_string(level));
    else
        phone().analytics.castleLevel(level);
}

void DataAnalysisMgr::firstBattleFailure(const tutorial::BattleResultPB &battle)
{
    // The guard is the same for all levels and monsters, so a single defeat is told. A hero of
    // level 3 losing to id 12 gives "FirstFail_Hlv_3_Mid_12", and later defeats give nothing.
    if (!battle.win() && battle.isnpc())
        once("firstBattleFailure", "FirstFail_Hlv_" + std::to_string(battle.atkinfo().herolv()) + "_Mid_" +
                                       std::to_string(battle.definfo().id()));
}

void DataAnalysisMgr::firstFailureBySiege(const tutorial::BattleResultPB &battle, int defenderLevel)
{
    // The defender has to be this player; attacks that the player lost against others don't count.
    if (!battle.win() && !battle.isnpc() && battle.definfo().id() == playerMgr().GetPlayerid())
        once("firstFailureBySiege", "FirstBeAtked_Alv_" + std::to_string(battle.atkinfo().herolv()) +
                                        "_Dlv_" + std::to_string(defenderLevel));
}

void DataAnalysisMgr::BattleToBlockData(BattleQueue_Cate march, MapBlockCate block)
{
    if (march == BattleQueue_Battle && (block == Block_City || block == Block_BeStationed))
        once("FirstPVP", "FirstPVP");
}

void DataAnalysisMgr::getMailGift(const std::string &title)
{
    if (title == "103")
        onEvent("Mail_GetGuide");
    else if (title == "101")
        onEvent("Mail_Lv2Hall");
}

void DataAnalysisMgr::firstPaySuccess()
{
    once("firstPaySuccess", "firstPaySuccess");
}

void DataAnalysisMgr::onPravikEvent(const std::string &product, double price, const std::string &receipt,
                                    const std::string &currency)
{
    if (!product.empty() && phone().isIos())
        phone().analytics.purchase({product, receipt, currency, price});
}

void DataAnalysisMgr::FBRechargeEvent(double price, const std::string &currency)
{
    if (phone().isIos())
        phone().analytics.socialPurchase(price, currency);
}
