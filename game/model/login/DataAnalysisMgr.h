#pragma once
#include "game/core/ModuleMgr.h"
#include "game/core/constants/map.h"
#include "proto/MailPB.fwd.h"
#include <cstdint>
#include <string>

// Tells the phone's statistics service what players do. What is called "first" is told once a device, whoever
// plays on it.
class DataAnalysisMgr : public Manager
{
public:
    void Refresh() override {}

    void onEvent(const std::string &id, const std::string &value = "0");
    // The steps of a login: see login_event_str.
    void OnLoginEvent(const std::string &id) { onEvent(id); }
    // The first day that the player comes back.
    void NextDayLogin();

    // A guide of the main line began; its end, once the player was asked for notices.
    void DoGuideStep(int guide);
    void FinishGuide();
    void FinishEmpireTask(std::int64_t task);

    void firstForgeEquip();
    void firstUpgradeTech();
    void openIntegralChests();
    void firstGetOnlineReward();
    // The castle has reached a level.
    void cityUpgrade(int level);
    void cityHallUpgrade(int level);

    // What the news of a battle tells: lost against a monster, or against another player at home.
    void firstBattleFailure(const tutorial::BattleResultPB &);
    void firstFailureBySiege(const tutorial::BattleResultPB &, int defenderLevel);
    // An army left for this kind of tile.
    void BattleToBlockData(BattleQueue_Cate, MapBlockCate);
    // The player took what came with a mail; the operators' ones bear numbers as titles.
    void getMailGift(const std::string &title);

    // The server has confirmed what was bought in the phone's store.
    void firstPaySuccess();
    void onPravikEvent(const std::string &product, double price, const std::string &receipt,
                       const std::string &currency);
    void FBRechargeEvent(double price, const std::string &currency);

private:
    void once(const std::string &guard, const std::string &id);
};

inline constexpr auto &dataAnalysisMgr = sharedMgr<DataAnalysisMgr>;
