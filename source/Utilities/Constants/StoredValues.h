#pragma once

// Keys of the values that the game stores on the device, and of those that describe the player's consent.
namespace Tessarin::Constants {

using Name = std::string_view;

namespace ConsentIds {
inline constexpr Name kMandatoryGDPR = "mandatory_gdpr", kTrackingConsent = "tracking_consent",
                      kLocalAcceptedPrefix = "ConsentAccepted_{0}";
}

// Keys of stored values, in two stores (see RECIPES.md). The code that writes a value replaces {0} and {1},
// usually by ids.
namespace PlayerPrefStrings {
// In Device::preferences(), for everybody who plays on this device.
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
                      kFreeAttemptIsPaid = "{0}_IsPaid",  // By an advert, and not used yet.
    kMissionReport = "MissionReport",                     // That the backend has not answered yet.
    kMissionReportFailures =
        "MissionReportFailures",                  // How often it has stood in the way of the next mission.
    kIsVictoryUntold = "MissionReport_IsUntold",  // The player hasn't seen its results.
    ShopOfferIsNewlyUpdated = "{0}_Is_Newly_Updated", CharacterIsNewlyUpdated = "{0}_Is_Newly_Updated",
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
