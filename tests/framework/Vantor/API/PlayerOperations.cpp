#include "framework/Vantor/API/Achievement.h"
#include "framework/Vantor/API/Achievements.h"
#include "framework/Vantor/API/ActionQueues.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Batch.h"
#include "framework/Vantor/API/Config.h"
#include "framework/Vantor/API/Consent.h"
#include "framework/Vantor/API/ConsentV2.h"
#include "framework/Vantor/API/Content.h"
#include "framework/Vantor/API/Counter.h"
#include "framework/Vantor/API/Coupon.h"
#include "framework/Vantor/API/Craft.h"
#include "framework/Vantor/API/CustomModelsDocs.h"
#include "framework/Vantor/API/DailyObjective.h"
#include "framework/Vantor/API/DedicatedServer.h"
#include "framework/Vantor/API/Device.h"
#include "framework/Vantor/API/Extensions.h"
#include "framework/Vantor/API/Feature.h"
#include "framework/Vantor/API/Feedback.h"
#include "framework/Vantor/API/Friends.h"
#include "framework/Vantor/API/GameDataAnalytics.h"
#include "framework/Vantor/API/GameLogs.h"
#include "framework/Vantor/API/Gameon.h"
#include "framework/Vantor/API/Goal.h"
#include "framework/Vantor/API/Guilds.h"
#include "framework/Vantor/API/Healthcheck.h"
#include "framework/Vantor/API/Inventories.h"
#include "framework/Vantor/API/LeaderboardState.h"
#include "framework/Vantor/API/LeaderboardStates.h"
#include "framework/Vantor/API/Leaderboards.h"
#include "framework/Vantor/API/MakeOperations.h"
#include "framework/Vantor/API/Marketplace.h"
#include "framework/Vantor/API/Match.h"
#include "framework/Vantor/API/Me.h"
#include "framework/Vantor/API/Messages.h"
#include "framework/Vantor/API/ModifierCenter.h"
#include "framework/Vantor/API/Party.h"
#include "framework/Vantor/API/Playername.h"
#include "framework/Vantor/API/Players.h"
#include "framework/Vantor/API/Profanityfilter.h"
#include "framework/Vantor/API/Progression.h"
#include "framework/Vantor/API/Public.h"
#include "framework/Vantor/API/Purchases.h"
#include "framework/Vantor/API/PushNotification.h"
#include "framework/Vantor/API/Queue.h"
#include "framework/Vantor/API/RealTimeMessaging.h"
#include "framework/Vantor/API/RedeemableCodes.h"
#include "framework/Vantor/API/Referrals.h"
#include "framework/Vantor/API/Rewards.h"
#include "framework/Vantor/API/Scenario.h"
#include "framework/Vantor/API/Segmentation.h"
#include "framework/Vantor/API/Store.h"
#include "framework/Vantor/API/Unifiedaccounts.h"
#include "framework/Vantor/API/Usersampling.h"
#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/API/Version.h"
#include "framework/Vantor/API/Wallet.h"

namespace Aldoran::Vantor::API {

Operations PlayerOperations() {
  return MakeOperations<
      Achievement::IncrementAchievementContribution, Achievement::IncrementMultipleAchievementContribution,
      Achievement::ClaimAchievement, Achievement::GetAchievement, Achievements::GetAchievements,
      ActionQueues::GetActionQueues, ActionQueues::GetActionQueue, ActionQueues::AppendAction,
      ActionQueues::AppendActions, ActionQueues::GetActions, ActionQueues::GetAction,
      ActionQueues::ClaimAction, ActionQueues::ClaimActions, Auth::GuestLogin, Auth::GuestToken,
      Auth::LoginWithFacebook, Auth::LinkFacebook, Auth::UnlinkFacebook, Auth::LoginWithGoogle,
      Auth::LinkGoogle, Auth::UnlinkGoogle, Auth::LoginWithVantor, Auth::LoginWithApple, Auth::LinkApple,
      Auth::UnlinkApple, Auth::ServerLogin, Auth::GetPublicKey, Auth::LoginWithNintendo, Auth::LinkNintendo,
      Auth::LinkNintendoAccount, Auth::UnlinkNintendo, Auth::UnlinkNintendoAccount,
      Auth::IsUnifiedNintendoAccountOnline, Auth::LoginWithPsn, Auth::LinkPsn, Auth::UnlinkPsn,
      Auth::LoginWithPsnCode, Auth::LinkPsnCode, Auth::UnlinkPsnCode, Auth::LoginWithPsnV3,
      Auth::LoginWithXbox, Auth::LinkXbox, Auth::UnlinkXbox, Auth::LoginWithGrdk, Auth::LinkGrdkloginWithGrdk,
      Auth::UnlinkGrdkloginWithGrdk, Auth::LoginWithStadia, Auth::LinkStadia, Auth::UnlinkStadia,
      Auth::IsUnifiedStadiaAccountOnline, Auth::LoginWithEGS, Auth::LoginWithSteam, Auth::LinkSteam,
      Auth::UnlinkSteam, Auth::IsUnifiedSteamAccountOnline, Auth::LoginWithTwitch, Auth::LinkTwitch,
      Auth::UnlinkTwitch, Auth::LoginWithDmm, Auth::LinkDmm, Auth::UnlinkDmm, Auth::LoginWithCognito,
      Auth::LinkCognito, Auth::UnlinkCognito, Auth::LoginWithGameCenter, Auth::LinkGameCenter,
      Auth::UnlinkGameCenter, Auth::LoginWithVantorId, Auth::LoginWithWeibo, Auth::LinkWeibo,
      Auth::UnlinkWeibo, Auth::LoginWithGas3, Auth::LinkGas3, Auth::UnlinkGas3, Auth::MigrateToGas3,
      Auth::LoginWithZevezovu, Batch::Batch, Config::GetConfigItem, Config::GetConfigItemRaw,
      Config::GetConfig, Consent::FindAllConsent, Consent::FindOneConsent, Consent::UpdateConsent,
      Consent::UpdateMultipleConsent, ConsentV2::UpdateConsentV2, Content::GetContent, Content::GetContentUrl,
      Counter::GetCounter, Counter::IncrementCounter, Coupon::RedeemCoupon, Craft::Crafting,
      CustomModelsDocs::CustomModelsDocs, DailyObjective::GetObjectivesInfo, DailyObjective::InstantRefresh,
      DailyObjective::InstantRefreshWithClaim, DailyObjective::ProgressObjective,
      DailyObjective::ClaimObjectiveReward, DailyObjective::ClaimObjectiveRewardv2,
      DedicatedServer::DsSanitizeMessage, DedicatedServer::DsGetUsersInSamplingPool,
      Device::GenerateDeviceLinkCode, Extensions::Call, Extensions::CallVersion, Feature::GetFeatureStatus,
      Feature::ListFeatureStatus, Feedback::CreateFeedback, Friends::FriendsRichPresence,
      Friends::FriendRichPresence, GameDataAnalytics::GameDataAnalyticsSend,
      GameDataAnalytics::GameDataAnalyticsBatchSend, GameDataAnalytics::GameDataAnalyticsBatchV2Send,
      GameDataAnalytics::GameDataAnalyticsBinarySend, GameDataAnalytics::GameDataAnalyticsBatchBinarySend,
      GameDataAnalytics::GameDataAnalyticsEventTypes, GameLogs::GameLogsBatchSend,
      Gameon::GameOnPlayerRegisterStandard, Gameon::GameonAuthenticatePlayer, Gameon::GameOnIsPlayerLinked,
      Gameon::GameOnLinkStreamingPlatform, Gameon::GameOnGetTournaments, Gameon::GameOnGetPlayerTournaments,
      Gameon::GameOnGetMatches, Gameon::GameOnEnterMatch, Gameon::GameOnEnterPlayerTournament,
      Gameon::GameOnGetMatchDetails, Gameon::GameOnAddAttempts, Goal::Contribute, Goal::GetTotal,
      Guilds::GetGuildList, Guilds::GetGuildsByName, Guilds::CreateGuild, Guilds::GetGuild,
      Guilds::UpdateGuild, Guilds::DisbandGuild, Guilds::GetGuildMembers, Guilds::RequestMembership,
      Guilds::QuitGuild, Guilds::PromoteMember, Guilds::DemoteMember, Guilds::TransferLeader,
      Guilds::RemoveMember, Healthcheck::Check, Healthcheck::Checkfull, Inventories::InventoryGet,
      Inventories::GetInventoryItem, Inventories::DropInventory, Inventories::ConsumeInventoryV2,
      Inventories::ConsumeInventory, Inventories::GiftInventory, LeaderboardState::GetLeaderboardState,
      LeaderboardStates::GetLeaderboardStates, Leaderboards::ListLeaderboards, Leaderboards::GetLeaderboard,
      Leaderboards::ListLeaderboardScores, Leaderboards::ListWindows, Leaderboards::SubmitLeaderboardScore,
      Leaderboards::ClaimLeaderboardScore, Marketplace::AddMarketplaceLot, Marketplace::BuyMarketplaceLot,
      Marketplace::GetMarketplaceLot, Marketplace::FindAllMarketplaceLot, Marketplace::CollectMarketplaceLot,
      Marketplace::CollectAllMarketplaceLot, Marketplace::SearchMarketplace, Match::PostMatch,
      Match::CreatePrivateMatch, Match::RegisterMatch, Match::ServeMatch, Match::GetMatch, Match::PutMatch,
      Match::RemovePlayer, Me::Logout, Me::Me, Me::Mytime, Me::Location, Me::Heartbeat, Me::Reward,
      Me::ActivePlayerSubscription, Me::DmmGetNickname, Me::RichPresence, Messages::GetMessages,
      Messages::GetMessagesList, Messages::GetMessagesListV2, Messages::GetMessagesCount,
      Messages::SendMessages, Messages::GetMessage, Messages::GetMessageV2, Messages::RemoveMessagesList,
      Messages::RemoveMessage, Messages::RemoveMessages, Messages::ClaimMessages, Messages::ClaimMessagesV2,
      Messages::ClaimMessageRewards, Messages::MarkMessagesAs, Messages::MarkMessagesAsV2,
      ModifierCenter::GetAllActiveModifiers, ModifierCenter::GetAllActiveModifiersById,
      Party::GetCurrentPartyDetails, Party::GetParty, Party::GetCurrentParty, Party::CreateParty,
      Party::UpdateParty, Party::ChangePartyHost, Party::DelMember, Party::PartyLeave, Party::DeleteParty,
      Party::InviteToParty, Party::AcceptPartyInvite, Party::RejectPartyInvite, Party::CancelPartyInvite,
      Party::RequestJoinParty, Party::RequestJoinPartyV2, Party::RequestJoinPlayer,
      Party::RequestJoinPlayerV2, Party::CancelRequestJoin, Party::AcceptJoinRequest,
      Party::RejectJoinRequest, Party::SetPlayerPartyState, Party::SendPartyChatMessage,
      Playername::RegisterPlayerName, Playername::RegisterProviderPlayerName, Playername::GetPlayerName,
      Playername::SearchPlayerName, Playername::SearchPlayerNameCrossplatform,
      Playername::SearchPlayerNameCrossplatformV2, Playername::SearchProviderPlayerName,
      Playername::GetPlayerNameByUserId, Playername::GetAPlayerNameCrossplatform,
      Players::GetSplinteredStates, Players::UpsertSplinteredState, Players::GetBan,
      Players::ConfirmBanMessage, Players::UploadState, Players::GetBatchSplinteredStates,
      Players::UpsertBatchSplinteredState, Players::DeleteSplinteredState,
      Players::DeleteBatchSplinteredState, Players::ClearSplinteredState, Players::ClearBatchSplinteredState,
      Players::ListPlayerStates, Players::GetPlayerStateByKey, Players::DeletePlayerStateByKey,
      Players::AddPlayerState, Players::GetPlayerStateByKeyBinary, Players::AddPlayerStateBinary,
      Players::AddPlayerStatesBatch, Players::GetPlayer, Players::GetPlayerCrossplatform,
      Players::AddAnalyticId, Players::AddMultipleAnalyticIds, Players::BindThirdPartyAnalytics,
      Players::DeltaDnaIdFromPlayerId, Players::AddUserDeviceInfo, Players::AddClientData,
      Players::GetBanInfo, Players::ResetHackerCounters, Players::Friends, Players::FriendsCrossplatform,
      Players::GetFriendInfo, Players::SyncFriends, Players::SyncFriendsV2, Players::StartSyncFriendsV2,
      Players::AddFriends, Players::RemoveFriends, Players::SetFriendFavorite, Players::SetFriendAttributes,
      Players::SetFriendInviteAttributes, Players::AddRecentlyPlayedWithPlayers,
      Players::GetRecentlyPlayedWithPlayers, Players::GetFriendSuggestions, Players::GetFriendSuggestionsV2,
      Players::BlockPlayer, Players::UnblockPlayer, Players::BlockedPlayers, Players::UploadStateBatch,
      Players::PatchState, Players::GetFullState, Players::GetPatches, Players::DeleteState,
      Players::ClearState, Profanityfilter::SanitizeMessage, Progression::UpdateProgressionGroup,
      Progression::ResetProgressionGroup, Progression::UpdateExperience, Public::GetAsyncApi,
      Public::ConsumeDeviceLinkCode, Purchases::Purchase, Purchases::PurchaseWithConsume,
      Purchases::PurchaseRemaining, Purchases::PurchaseStatuses, Purchases::NintendoPurchases,
      Purchases::StadiaPurchases, Purchases::PremiumPurchase, Purchases::PremiumPurchaseWithConsume,
      Purchases::SubscriptionPurchase, PushNotification::PushNotificationActivated,
      PushNotification::RegisterDeviceToken, PushNotification::SendMessage,
      PushNotification::SendBatchScheduledMessage, Queue::QueueInfo, Queue::QueueForMatch,
      Queue::QueueIssueToken, Queue::CancelQueue, RealTimeMessaging::RealTimeMessagingGetUrl,
      RealTimeMessaging::RealTimeMessagingGetMetrics, RealTimeMessaging::RealTimeMessagingRebalanceInstances,
      RealTimeMessaging::RealTimeMessagingRebalanceUser, RedeemableCodes::RedeemRedeemableCode,
      Referrals::GetReferral, Referrals::PutReferrer, Rewards::ClaimRetentionReward,
      Rewards::GetCurrentlyActiveCalendars, Rewards::GetUserCalendarState, Scenario::StartScenario,
      Scenario::CompleteScenario, Segmentation::ContentModifierTrigger, Segmentation::ManualTrigger,
      Store::GetOffers, Store::PurchaseOffer, Store::PurchasePremiumOffer,
      Unifiedaccounts::MergeUnifiedAccount, Unifiedaccounts::UnmergeUnifiedAccount,
      Unifiedaccounts::DetailUnifiedAccount, Unifiedaccounts::DetailUnifiedAccountTask,
      Unifiedaccounts::GetTasksCountInQueue, Usersampling::GetMeInUserSamplingPool,
      Utils::GetLatestSupportedVersion, Utils::GetAllAvailableVersions, Utils::Now, Utils::CronJobExecute,
      Utils::NotificationPaymentValidation, Utils::NotificationPaymentEcho, Utils::QueueMetrics,
      Utils::IosValidation, Utils::AndroidValidation, Utils::MicrosoftValidation, Utils::AmazonValidation,
      Utils::PsnValidation, Utils::FacebookValidation, Utils::SubscriptionValidationAndroid,
      Utils::SubscriptionIosValidationIos, Utils::SubscriptionAmazonValidation,
      Utils::SubscriptionValidationFacebook, Utils::ActiveSubscriptionFacebook,
      Utils::NotificationSubscriptionValidation, Utils::NotificationSubscriptionEcho, Utils::RedeemCode,
      Utils::CallPublic, Version::GetVersion, Wallet::GetActiveAccounts, Wallet::GetAccount,
      Wallet::ConvertFundsV2, Wallet::WithdrawFunds, Wallet::ConvertFunds, Wallet::ExpireCurrencies,
      Wallet::GetNextAmountToExpire>();
}

}  // namespace Aldoran::Vantor::API
