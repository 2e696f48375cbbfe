#pragma once

namespace Aldoran::Vantor::API {

// The names of the backend's features. The backend can switch off each of them; Feature::GetFeatureStatus
// returns the present status.
struct Features {
  static constexpr std::string_view kGlobal = "global";
  static constexpr std::string_view kAuthDevice = "authDevice";
  static constexpr std::string_view kReceiptValidation = "receiptValidation";
  static constexpr std::string_view kAchievement = "achievement";
  static constexpr std::string_view kAchievements = "achievements";
  static constexpr std::string_view kActionQueues = "actionQueues";
  static constexpr std::string_view kPublic = "public";
  static constexpr std::string_view kAuth = "auth";
  static constexpr std::string_view kBatch = "batch";
  static constexpr std::string_view kCraft = "craft";
  static constexpr std::string_view kUtils = "utils";
  static constexpr std::string_view kContent = "content";
  static constexpr std::string_view kDailyObjective = "dailyObjective";
  static constexpr std::string_view kStore = "store";
  static constexpr std::string_view kPlayers = "players";
  static constexpr std::string_view kConsent = "consent";
  static constexpr std::string_view kConsentV2 = "consentV2";
  static constexpr std::string_view kDevice = "device";
  static constexpr std::string_view kLeaderboards = "leaderboards";
  static constexpr std::string_view kLeaderboardState = "leaderboardState";
  static constexpr std::string_view kLeaderboardStates = "leaderboardStates";
  static constexpr std::string_view kMe = "me";
  static constexpr std::string_view kMessages = "messages";
  static constexpr std::string_view kParty = "party";
  static constexpr std::string_view kProfanityfilter = "profanityfilter";
  static constexpr std::string_view kDedicatedServer = "dedicatedServer";
  static constexpr std::string_view kHealthcheck = "healthcheck";
  static constexpr std::string_view kFeature = "feature";
  static constexpr std::string_view kFeedback = "feedback";
  static constexpr std::string_view kInventories = "inventories";
  static constexpr std::string_view kPlayername = "playername";
  static constexpr std::string_view kWallet = "wallet";
  static constexpr std::string_view kPurchases = "purchases";
  static constexpr std::string_view kPushNotification = "pushNotification";
  static constexpr std::string_view kProgression = "progression";
  static constexpr std::string_view kGoal = "goal";
  static constexpr std::string_view kCoupon = "coupon";
  static constexpr std::string_view kConfig = "config";
  static constexpr std::string_view kMatch = "match";
  static constexpr std::string_view kQueue = "queue";
  static constexpr std::string_view kMarketplace = "marketplace";
  static constexpr std::string_view kDocumentation = "documentation";
  static constexpr std::string_view kReferrals = "referrals";
  static constexpr std::string_view kFriends = "friends";
  static constexpr std::string_view kScenario = "scenario";
  static constexpr std::string_view kSegmentation = "segmentation";
  static constexpr std::string_view kRealTimeMessaging = "realTimeMessaging";
  static constexpr std::string_view kRedeemableCodes = "redeemableCodes";
  static constexpr std::string_view kRewards = "rewards";
  static constexpr std::string_view kGuilds = "guilds";
  static constexpr std::string_view kGameDataAnalytics = "gameDataAnalytics";
  static constexpr std::string_view kGameLogs = "gameLogs";
  static constexpr std::string_view kGameon = "gameon";
  static constexpr std::string_view kGas3 = "gas3";
  static constexpr std::string_view kModifierCenter = "modifierCenter";
  static constexpr std::string_view kCounter = "counter";
  static constexpr std::string_view kVersion = "version";
  static constexpr std::string_view kUnifiedaccounts = "unifiedaccounts";
  static constexpr std::string_view kUsersampling = "usersampling";
  static constexpr std::string_view kExtensions = "extensions";
  static constexpr std::string_view kCustomModelsDocs = "customModelsDocs";

  // clang-format off
  static constexpr std::array sAllFeatures = {
      kGlobal, kAuthDevice, kReceiptValidation, kAchievement, kAchievements, kActionQueues, kPublic, kAuth,
      kBatch, kCraft, kUtils, kContent, kDailyObjective, kStore, kPlayers, kConsent, kConsentV2, kDevice,
      kLeaderboards, kLeaderboardState, kLeaderboardStates, kMe, kMessages, kParty, kProfanityfilter,
      kDedicatedServer, kHealthcheck, kFeature, kFeedback, kInventories, kPlayername, kWallet, kPurchases,
      kPushNotification, kProgression, kGoal, kCoupon, kConfig, kMatch, kQueue, kMarketplace,
      kDocumentation, kReferrals, kFriends, kScenario, kSegmentation, kRealTimeMessaging, kRedeemableCodes,
      kRewards, kGuilds, kGameDataAnalytics, kGameLogs, kGameon, kGas3, kModifierCenter, kCounter, kVersion,
      kUnifiedaccounts, kUsersampling, kExtensions, kCustomModelsDocs};
  // clang-format on
};

}  // namespace Aldoran::Vantor::API
