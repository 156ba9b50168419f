#pragma once
#include "game/core/constants/Build_Cate.h"
#include "game/core/tables/TableCell.h"
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

// Where a kind of building stands, and whether a city may have more than one of it.
enum class BuildingPlace { InnerCityOne, InnerCityMore, ExterCityOne, ExterCityMore };

// What one level of a kind of building costs, needs and brings. Values that only some kinds have are absent
// for the others.
struct BuildingLevel {
    using Number = std::optional<std::int64_t>;

    std::int64_t BuildID = 0;
    BuildingPlace OnlyOne = BuildingPlace::InnerCityOne;
    int Lv = 0;
    PairList InstantCraft, BuildCond;
    std::int64_t NeedTime = 0; // seconds
    Number DeconstructTime;
    std::int64_t Power = 0;
    PairList UpgradeReward, Benefits;

    Number
        MarchSize; // troops that march, are trained or healed at once, guard the wall or wait in the embassy
    std::vector<std::int64_t> TroopList;
    PairList ProductReward; // made in each ProductTime
    Number ProductTime, Capacity;
    std::int64_t MaxNumber = 1;

    Number HeroMaxLev, Investigate;
    std::int64_t Boom = 1; // the most culture that the city can have
    std::int64_t ForceLimit = 1;
    Number CapturedCount, CapturedTime, ExecutedReduction, CapturedMaxLv, SlaveLimit;
    PairList ResourceAmount; // safe from robbers
    Number ResourceLimit;
    std::int64_t SearchNum = 0;
    double InheritExp = 0;
    Number LeadAmryNum;
    PairList ExecuteBuff;
    Number BuffTime;
    Number HelpCapacity;
    std::optional<double> Tax;
    Number TimeLimit;
    std::int64_t NeedSlave = 0;
    Number DonateAmount, DonateSlave, NeedEXP;
};

// The balance of all buildings: BuildLT::GetPower(Build_Cate::Build_Farm, 3). Levels begin with 1; one that
// doesn't exist has no values.
struct BuildLT {
    // Good until the tables are read again: for one use, not for keeps.
    static const BuildingLevel *GetBaseInfo(std::int64_t kind, int level);
    // All kinds, in the order in which the player is offered them.
    static const std::vector<std::int64_t> &GetBuildIDList();
    static int GetBuildingMaxLevel(std::int64_t kind);
    // Its looks by stages, such as "20000_1".
    static std::string GetModelID(std::int64_t kind, int level);
    // The picture's name. A young castle has several within its stage.
    static std::string GetPicture(std::int64_t kind, int level);

    // A value of a level. Where kinds are named, only they have it, and asking others for it is logged.
    template <auto Value, std::int64_t... kinds>
    struct Getter {
        auto operator()(std::int64_t kind, int level = 1) const
        {
            const BuildingLevel *row = find({kinds...}, kind, level);
            return row ? row->*Value : std::remove_cvref_t<decltype(row->*Value)>();
        }
    };
    using Level = BuildingLevel;
    using Kind = Build_Cate;

    static constexpr Getter<&Level::OnlyOne> GetOnlyOne{};
    static constexpr Getter<&Level::InstantCraft> GetInstantCraft{};
    static constexpr Getter<&Level::BuildCond> GetBuildCond{};
    static constexpr Getter<&Level::NeedTime> GetNeedTime{};
    static constexpr Getter<&Level::DeconstructTime> GetDeconstructTime{};
    static constexpr Getter<&Level::Power> GetPower{};
    static constexpr Getter<&Level::UpgradeReward> GetUpgradeReward{};
    static constexpr Getter<&Level::Benefits> GetBenefits{};
    static constexpr Getter<&Level::SearchNum> GetSearchNum{};
    static constexpr Getter<&Level::MarchSize> GetMarchSize{};
    static constexpr Getter<&Level::ProductReward> GetProductReward{};
    static constexpr Getter<&Level::ProductTime> GetProductTime{};
    static constexpr Getter<&Level::Capacity> GetCapacity{};
    static constexpr Getter<&Level::MaxNumber> GetMaxNumber{};
    static constexpr Getter<&Level::Boom> GetCultureLimit{};

    static constexpr Getter<&Level::HeroMaxLev, Kind::Build_Castle> GetHeroMaxLev{};
    static constexpr Getter<&Level::Investigate, Kind::Build_Castle> GetInvestigateFee{};
    static constexpr Getter<&Level::CapturedCount, Kind::Build_Prison> GetCapturedCount{};
    static constexpr Getter<&Level::CapturedTime, Kind::Build_Prison> GetCapturedTime{};
    static constexpr Getter<&Level::ExecutedReduction, Kind::Build_Prison> GetExecutedReduction{};
    static constexpr Getter<&Level::CapturedMaxLv, Kind::Build_Prison> GetCapturedMaxLv{};
    static constexpr Getter<&Level::SlaveLimit, Kind::Build_Prison> GetSlaveLimit{};
    static constexpr Getter<&Level::ResourceAmount, Kind::Build_Storehouse> GetResourceAmount{};
    static constexpr Getter<&Level::ResourceLimit, Kind::Build_Storehouse> GetResourceLimit{};
    static constexpr Getter<&Level::InheritExp, Kind::Build_HeroExpAltar> GetInheritExp{};
    static constexpr Getter<&Level::LeadAmryNum, Kind::Build_HeroExpAltar> GetLeadAmryNum{};
    static constexpr Getter<&Level::ExecuteBuff, Kind::Build_Altar> GetExecuteBuff{};
    static constexpr Getter<&Level::BuffTime, Kind::Build_Altar> GetBuffTime{};
    static constexpr Getter<&Level::HelpCapacity, Kind::Build_Market> GetHelpCapacity{};
    static constexpr Getter<&Level::Tax, Kind::Build_Market> GetTax{};
    static constexpr Getter<&Level::TroopList, Kind::Build_Barrack, Kind::Build_Hores,
                            Kind::Build_ShootingRange, Kind::Build_Siege>
        GetBarrackTroopList{};
    static constexpr Getter<&Level::ForceLimit, Kind::Build_Embassy> GetForceLimit{};
    static constexpr Getter<&Level::NeedEXP, Kind::Build_Gold> GetGoldOreNeedEXP{};
    static constexpr Getter<&Level::NeedSlave, Kind::Build_Gold> GetGoldOreNeedSlave{};
    static constexpr Getter<&Level::TimeLimit, Kind::Build_Gold> GetGoldOreTimeLimit{};
    static constexpr Getter<&Level::DonateAmount, Kind::Build_Gold> GetGoldOreDonateAmount{};
    static constexpr Getter<&Level::DonateSlave, Kind::Build_Gold> GetGoldOreDonateSlave{};
    // What a gold mine of this level learns when its owner gives slaves to an ally.
    static std::int64_t GetDonationExp(int level, std::int64_t slaves, double bonus);

private:
    static const BuildingLevel *find(std::initializer_list<std::int64_t> kinds, std::int64_t kind, int level);
};
