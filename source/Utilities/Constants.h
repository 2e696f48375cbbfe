/*
 * Gives one C++ name to each text or number that code would otherwise repeat as a literal. The
 * texts are views of string literals, so they need no allocation, stay valid for the whole run and
 * can be used in constant expressions. Comparing them compares characters, including case.
 * Changing a text still compiles, but it no longer matches what is already stored or authored with
 * the old one. Texts with {0} or {1} are templates, which the code that uses them has to fill in
 * first.
 */
#pragma once

// Texts that the content, the backend and the device's preferences have in common with the code, by subject.
namespace Tessarin::Constants {

using Name = std::string_view;

// The scaling values of a character and of a mission, by which prices, effects and conditions grow.
namespace UnlockType {
// These name the values and don't hold them: the number that belongs to "Level" has to come from
// elsewhere.
inline constexpr Name kLevel = "Level", kRank = "Rank", kMastery = "Mastery", kMissionCount = "MissionCount",
                      kDifficultyCount = "DifficultyCount";
// The level of what a character wears in each slot.
inline constexpr Name kEquipment1 = "Equipment01Level", kEquipment2 = "Equipment02Level",
                      kEquipment3 = "Equipment03Level", kEquipment4 = "Equipment04Level",
                      kEquipment5 = "Equipment05Level", kEquipment6 = "Equipment06Level",
                      kEquipment7 = "Equipment07Level", kEquipment8 = "Equipment08Level",
                      kEquipment9 = "Equipment09Level", kEquipment10 = "Equipment10Level";
// Lets code find a slot's name by number instead of by a switch. The index starts at 0 while the
// names start at 01, so index 0 gives "Equipment01Level" and index 9 gives "Equipment10Level". The
// order of the entries must therefore follow the slots, and an index above 9 is out of bounds.
inline constexpr Name kEquipmentByIndex[] = {kEquipment1, kEquipment2, kEquipment3, kEquipment4,
                                             kEquipment5, kEquipment6, kEquipment7, kEquipment8,
                                             kEquipment9, kEquipment10};
}  // namespace UnlockType

namespace Currencies {
// The case matters: "currency" starts with a small letter, unlike the other texts here. "currency"
// and "Blueprint" are also reward types below, so these texts alone don't tell whether a currency
// or a type is meant.
inline constexpr Name kSoftCurrency = "SC", kHardCurrency = "HC", kGachaKeyCurrency = "GachaKey",
                      kStaminaCurrency = "Stamina", kSquadFreeSkip = "SquadFreeSkip",
                      kSquadAccessFree = "SquadAccessFree", kSquadAccessPaid = "SquadAccessPaid",
                      kDinoXP = "DinoXP", kHandlerXP = "HandlerXP", kDynamic = "Dynamic",
                      kSanctuary = "Sanctuary", kDNA = "DNA", kCurrency = "currency",
                      kExperience = "Experience", kBasicCurrency = "BasicCurrency", kBlueprint = "Blueprint";
}

// The types of costs and rewards.
namespace RewardTypes {
// The first eight texts start with a capital and the rest with a small letter; a comparison with
// "Advert" or "Currency" finds nothing. kExperiencePoints is "xp", which differs from the
// "Experience" of Currencies::kExperience.
inline constexpr Name kGacha = "Gacha", kShard = "Shard", kItem = "Item", kEffect = "Effect",
                      kHeroAndCompanionAbility = "HeroAndCompanionAbility", kHeroAbility = "HeroAbility",
                      kCompanionAbility = "CompanionAbility", kBlueprint = "Blueprint",
                      kExperiencePoints = "xp", kCurrency = "currency", kWalletTier = "walletTier",
                      kLootTable = "lootTable", kInventory = "inventory", kCollection = "collection",
                      kLeaderboard = "leaderboard", kAdvert = "ad", kLevel = "level",
                      kCharacter = "character", kOfferwall = "offerwall", kCalendar = "calendar";
}

namespace CharacterTypes {
// A type is plain text, so a misspelt one compiles and simply equals none of these four.
inline constexpr Name kHero = "Hero", kCompanion = "Companion", kMob = "Mob", kBoss = "Boss";
}

namespace Rarity {
// This list has more names than the enum Order, so a name such as "Uncommon" or "Ultimate" has no
// counterpart there.
inline constexpr Name kCommon = "Common", kUncommon = "Uncommon", kRare = "Rare", kEpic = "Epic",
                      kLegendary = "Legendary", kUltimate = "Ultimate", kLocked = "Locked",
                      kHandler = "Handler", kHandlerSetup = "HandlerSetup";
// The rarest comes first: Legendary is 0 and Common is 3, so sorting by ascending value puts
// Legendary at the front.
enum class Order { Legendary, Epic, Rare, Common };
}  // namespace Rarity

// In which rewards are shown.
enum class RewardsOrder {
  // The position is the rank: this is 0, HardCurrency 3 and BasicCurrency 15. Inserting or moving
  // an entry shifts the numbers of those after it.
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
// DefaultDifficulty refers to EasyDifficulty instead of repeating "Easy", so the two stay equal
// when the text changes. It has to come after it in the declaration.
inline constexpr Name LocalizationKeyFormatString = "difficulties_{0}", EasyDifficulty = "Easy",
                      MediumDifficulty = "Medium", HardDifficulty = "Hard",
                      DefaultDifficulty = EasyDifficulty;
}

namespace MaxCompanionCount {
inline constexpr int kDefault = 3;
}

namespace Scenes {
// kEmpty is the name "Empty", not an empty text, so a check for blank text doesn't recognise it.
inline constexpr Name kEmpty = "Empty", kWorldMap = "WorldMapScene";
}

// For plain numbers; Duration (engine/time/Duration.h) needs none of these.
namespace Time {
// Both are factors to multiply by: 2.5 seconds times 1000 are 2500 milliseconds, and 2500 times
// 0.001 are 2.5 seconds again. A float can't hold 0.001 exactly, so results shouldn't be compared
// for equality.
inline constexpr float kMillisecondsInSeconds = 1000, kSecondsInMilliseconds = 0.001f;
// Whole numbers, so a division drops the rest: 90 / kSecondsInMinute is 1, and 90 %
// kSecondsInMinute gives the remaining 30. A product of ints stays an int, which with 32 bits
// holds the seconds of 24855 days but not of 24856.
inline constexpr int kSecondsInMinute = 60, kSecondsInHour = 3600, kSecondsInDay = 86400;
// The compiler turns the doubled backslash into one, so the text is five characters and a single
// backslash before the colon.
inline constexpr Name kMinutesSecondsStringFormat = "mm\\:ss";
}  // namespace Time

namespace ConsentIds {
// kLocalAcceptedPrefix contains its own placeholder: an id replaces the {0} and isn't appended to
// the text.
inline constexpr Name kMandatoryGDPR = "mandatory_gdpr", kTrackingConsent = "tracking_consent",
                      kLocalAcceptedPrefix = "ConsentAccepted_{0}";
}

// Names that follow from the actor of a dialogue's line.
namespace Dialogs {
// With "Raptor" for {0}, these give "Raptor_Atlas", "Raptor_name" and "Raptor_title".
// kAtlasSpriteTemplate differs in that it needs two values, which it joins with an underscore.
inline constexpr Name kCharacterAtlasTemplate = "{0}_Atlas", kAtlasSpriteTemplate = "{0}_{1}",
                      kActorNameTemplate = "{0}_name", kActorTitleTemplate = "{0}_title";
}

// Keys of what the game stores on the device, in two stores (see RECIPES.md). Whoever writes one fills {0} and {1}, mostly with ids.
namespace PlayerPrefStrings {
// In Device::preferences(), for whoever plays on this device.
inline constexpr Name Quality = "Quality", WasQualityForced = "WasQualityForced",
                      NotificationsAreEnabled = "Notifications_Are_Enabled",
                      NotificationIsToggledOn = "Notification_{0}_Is_On",
                      kAchievementsRefreshed = "AchievementsRefreshed",
                      kPreviousAuthorizationTrackingStatus = "PreviousAuthorizationTrackingStatus";
// In KeyValueStoreUtils, for the player who is logged in.
inline constexpr Name MusicEnabled = "Music Enabled", SFXEnabled = "Effects Enabled",
                      LeftHanded = "Left Handed", SavedCompanionFormat = "{0}Mission_Companion{1}",
                      SavedHeroFormat = "{0}Mission_Hero",
                      SavedDifficultyFormat = "{0}_LastSelectedDifficulty",
                      ShopOfferIsNewlyUpdated = "{0}_Is_Newly_Updated",
                      CharacterIsNewlyUpdated = "{0}_Is_Newly_Updated",
                      EquipmentIsNewlyUnlocked = "{0}_{1}_Is_Newly_Unlocked",
                      FirstShopOffersLoad = "ShopOffersLoaded",
                      kPlayerPrefShowGachaSequenceKey = "ShowGachaSequence",
                      kPlayerPrefEventViewedUnixSeconds = "{0}_LastViewedUnixSeconds",
                      kPlayerPrefLastSeenState = "{0}_LastViewedState",
                      kSquadMissionNextRefreshTime = "SquadMissionNextRefreshTime",
                      kPreviousLeaderboardRank = "{0}_previousRank",
                      kPreviousLeaderboardLeague = "{0}_previousLeague",
                      kAchievementTierCompleted = "{0}_{1}_Completed",
                      kActionQueueCountOnInitialBoot = "{0}_ActionCountOnInitialBoot",
                      kDialogSequenceWasChosen = "{0}_wasChosen",
                      kLastChosenDialogSequence = "{0}_lastChosenSequence", kPlayerAge = "PlayerAge",
                      kNewsLastSeenTimestampSeconds = "newsLastSeenSeconds",
                      kNewsPrioritySortedLastSeenIds = "newsLastSeenIds",
                      kAppsFlyerDayTwoRetentionEventTime = "af_d2_retention_time",
                      kAppsFlyerDayTwoRetentionEventSent = "af_d2_retention_sent",
                      kAppsFlyerTutorialCompletionEventSent = "af_tutorial_completion_sent",
                      kFirstTimeNewsSeen = "{0}_FirstSeenTime", kNewsSeenCount = "{0}_NewsSeenCount";
}  // namespace PlayerPrefStrings

}  // namespace Tessarin::Constants
