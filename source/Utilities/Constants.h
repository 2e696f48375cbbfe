#pragma once

// Texts that the content, the backend and the device's preferences have in common with the code, by subject.
namespace Tessarin::Constants {

using Name = std::string_view;

// The scaling values of a character and of a mission, by which prices, effects and conditions grow.
namespace UnlockType {
inline constexpr Name Level = "Level", Rank = "Rank", Mastery = "Mastery", MissionCount = "MissionCount",
                      DifficultyCount = "DifficultyCount";
// The level of what a character wears in each slot.
inline constexpr Name EquipmentByIndex[] = {
    "Equipment01Level", "Equipment02Level", "Equipment03Level", "Equipment04Level", "Equipment05Level",
    "Equipment06Level", "Equipment07Level", "Equipment08Level", "Equipment09Level", "Equipment10Level"};
}  // namespace UnlockType

namespace Currencies {
inline constexpr Name SoftCurrency = "SC", HardCurrency = "HC", GachaKeyCurrency = "GachaKey",
                      StaminaCurrency = "Stamina", SquadFreeSkip = "SquadFreeSkip",
                      SquadAccessFree = "SquadAccessFree", SquadAccessPaid = "SquadAccessPaid",
                      DinoXP = "DinoXP", HandlerXP = "HandlerXP", Dynamic = "Dynamic",
                      Sanctuary = "Sanctuary", DNA = "DNA", Currency = "currency", Experience = "Experience",
                      BasicCurrency = "BasicCurrency", Blueprint = "Blueprint";
}

// The types of costs and rewards.
namespace RewardTypes {
inline constexpr Name Gacha = "Gacha", Shard = "Shard", Item = "Item", Effect = "Effect",
                      HeroAndCompanionAbility = "HeroAndCompanionAbility", HeroAbility = "HeroAbility",
                      CompanionAbility = "CompanionAbility", Blueprint = "Blueprint", ExperiencePoints = "xp",
                      Currency = "currency", WalletTier = "walletTier", LootTable = "lootTable",
                      Inventory = "inventory", Collection = "collection", Leaderboard = "leaderboard",
                      Advert = "ad", Level = "level", Character = "character", Offerwall = "offerwall",
                      Calendar = "calendar";
}

namespace CharacterTypes {
inline constexpr Name Hero = "Hero", Companion = "Companion", Mob = "Mob", Boss = "Boss";
}

namespace Rarity {
inline constexpr Name Common = "Common", Uncommon = "Uncommon", Rare = "Rare", Epic = "Epic",
                      Legendary = "Legendary", Ultimate = "Ultimate", Locked = "Locked", Handler = "Handler",
                      HandlerSetup = "HandlerSetup";
enum class Order { Legendary, Epic, Rare, Common };
}  // namespace Rarity

// In which rewards are shown.
enum class RewardsOrder {
  GachaKeyCurrency,
  Character,
  DNA,
  HardCurrency,
  HandlerXP,
  DinoXP,
  SoftCurrency,
  Blueprint,
  StaminaCurrency,
  SquadAccessFree,
  SquadAccessPaid,
  Dynamic,
  Sanctuary,
  Currency,
  Experience,
  BasicCurrency
};

namespace ChapterAndMissionConstants {
inline constexpr Name LocalizationKeyFormatString = "difficulties_{0}", EasyDifficulty = "Easy",
                      MediumDifficulty = "Medium", HardDifficulty = "Hard",
                      DefaultDifficulty = EasyDifficulty;
}

namespace MaxCompanionCount {
inline constexpr int Default = 3;
}

namespace Scenes {
inline constexpr Name Empty = "Empty", WorldMap = "WorldMapScene";
}

// For plain numbers; Duration (engine/time/Duration.h) needs none of these.
namespace Time {
inline constexpr float MillisecondsInSeconds = 1000, SecondsInMilliseconds = 0.001f;
inline constexpr int SecondsInMinute = 60, SecondsInHour = 3600, SecondsInDay = 86400;
inline constexpr Name MinutesSecondsStringFormat = "mm\\:ss";
}  // namespace Time

namespace ConsentIds {
inline constexpr Name MandatoryGDPR = "mandatory_gdpr", TrackingConsent = "tracking_consent",
                      LocalAcceptedPrefix = "ConsentAccepted_{0}";
}

// Keys of what the game stores on the device. Whoever writes one fills {0} and {1}, mostly with ids.
namespace PlayerPrefStrings {
inline constexpr Name MusicEnabled = "Music Enabled", SFXEnabled = "Effects Enabled",
                      LeftHanded = "Left Handed", Quality = "Quality", WasQualityForced = "WasQualityForced",
                      SavedCompanionFormat = "{0}Mission_Companion{1}", SavedHeroFormat = "{0}Mission_Hero",
                      SavedDifficultyFormat = "{0}_LastSelectedDifficulty",
                      ShopOfferIsNewlyUpdated = "{0}_Is_Newly_Updated",
                      CharacterIsNewlyUpdated = "{0}_Is_Newly_Updated",
                      EquipmentIsNewlyUnlocked = "{0}_{1}_Is_Newly_Unlocked",
                      NotificationsAreEnabled = "Notifications_Are_Enabled",
                      NotificationIsToggledOn = "Notification_{0}_Is_On",
                      FirstShopOffersLoad = "ShopOffersLoaded", ShowGachaSequence = "ShowGachaSequence",
                      EventViewedUnixSeconds = "{0}_LastViewedUnixSeconds",
                      LastSeenState = "{0}_LastViewedState", AchievementsRefreshed = "AchievementsRefreshed",
                      SquadMissionNextRefreshTime = "SquadMissionNextRefreshTime",
                      PreviousAuthorizationTrackingStatus = "PreviousAuthorizationTrackingStatus",
                      PreviousLeaderboardRank = "{0}_previousRank",
                      PreviousLeaderboardLeague = "{0}_previousLeague",
                      AchievementTierCompleted = "{0}_{1}_Completed",
                      ActionQueueCountOnInitialBoot = "{0}_ActionCountOnInitialBoot", PlayerAge = "PlayerAge",
                      NewsLastSeenTimestampSeconds = "newsLastSeenSeconds",
                      NewsPrioritySortedLastSeenIds = "newsLastSeenIds",
                      AppsFlyerDayTwoRetentionEventTime = "af_d2_retention_time",
                      AppsFlyerDayTwoRetentionEventSent = "af_d2_retention_sent",
                      AppsFlyerTutorialCompletionEventSent = "af_tutorial_completion_sent",
                      FirstTimeNewsSeen = "{0}_FirstSeenTime", NewsSeenCount = "{0}_NewsSeenCount";
}

}  // namespace Tessarin::Constants
