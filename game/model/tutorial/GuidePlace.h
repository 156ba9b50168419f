#pragma once

// What a guide can point at. A page offers it and says when a tap there has led to something; in which order
// they come is the scripts' affair.
enum class GuidePlace {
    None,

    // The city
    FirstFarm,
    FirstHarvest,
    HeroesAltar,
    Barracks,
    Treasurer,
    BesideTreasurer, // where the city scrolls for him
    BuildButton,
    FreeFinish,
    TrainAtOnce,

    // The main screen, the map, and the bar over all pages
    Portrait,
    BagButton,
    LessonsButton,
    MapButton,
    CityButton,
    SearchButton,
    BackButton,

    // Heroes
    SilverDraw,
    GoldDraw,
    MoreHeroes,
    FirstShards,
    RecruitButton,
    CommandersPlace,
    BestCommander,
    BoostButton,
    UseExperience,
    SkillsButton,

    // The first fight
    NearestMonster,
    MarchButton,
    WonCaptives,
    WonChest,
    WonExperience,

    // Chests and the bag
    FirstChest,
    BeginToOpen,
    OpenAtOnce,
    FreeChest,
    PointsChest,
    DeedOfNaming,
    NameBox,

    // Research
    EconomyTree,
    FirstTechnology,
    LookAtTechnology,
    ResearchButton,

    // The smithy
    CraftEntry,
    FirstDesign,
    FirstMaterial,
    MissingMaterial,
    CraftButton,
    EquipmentEntry,
    FirstPiece,
    FirstSocket,
    FirstGem,
    ChooseGem,

    // Other buildings
    CastleGifts,
    FirstGift,
    HealButton,
    MinersButton,
};
