#pragma once
#include "Data/Rules/IPlayerState.h"
#include "GameData/Subscriptions.h"
#include "framework/Vantor/API/Models/Common.h"

namespace DataModels {
struct LootItem;
}
namespace Tessarin {
namespace Models = Aldoran::Vantor::API::Models;
}

namespace Tessarin::RewardsUtils {

// ---- Between the content's rewards and the backend's. The forms for lists append.

Reward ToReward(const Models::ReceivedReward& receivedReward);  // Without its item-specific data.
void ToRewards(const List<Models::ReceivedReward>& receivedRewards, List<Reward>& rewards);
Reward ToReward(const ProgressionReward& progressionReward, std::int32_t amount);  // Never below 0.
Models::ReceivedReward ToReceivedReward(const Reward& reward);
Reward FromAldoranToDataModels(const Models::Reward& aldoranReward);
void FromAldoranToDataModels(const List<Models::Reward>& aldoranRewards, List<Reward>& rewards);

// ---- Which rewards count, and which are shown.

bool ValidateRewardRequirements(const Reward& reward, const IPlayerState& player,
                                const GameContent& gameContent);
// An absent list stays absent.
List<Reward> FilterBySatisfiedRequirements(const List<Reward>& rewards, const IPlayerState& player,
                                           const GameContent& gameContent);
// For each predicted reward the first one with the same id, type and amount, if there is one.
List<Reward> FilterByPredictedRewards(const List<Reward>& rewards, const List<Reward>& predictedRewards);
bool IsSkippedMissionRewardShowable(const Reward& reward);
bool IsForTheFightOnly(std::string_view rewardType);  // An effect or an ability.

// Appends what a screen shows: no experience of the player or a mastery, no levels, nothing of amount 0. All that came
// out of one gacha crate is shown as that crate; with `openGacha` the contents are shown and no collections.
void GetRewardsToDisplay(const List<Reward>& allRewards, List<Reward>& displayedRewards, bool openGacha,
                         const IPlayerState& player, const GameContent& gameContent);

// From 0 to 1: that a loot item which was picked is also given. Throws FormatError when it is no number.
float GetTriggerChance(const LootItem& item);

// ---- Subscriptions.

// Multiplies and divides the amounts by the perks of the player's active subscriptions that have one of the sources,
// and rounds once at the end. An "Addition" perk appends a second reward of a currency that is among them.
void ApplySubscriptionPerks(List<Reward>& rewards, const Map<VIP>& vips, const List<Text>& sourceIds,
                            const IPlayerState& player);
bool HasAnySource(const SubscriptionPerk& perk, const List<Text>& sourceIds);
// Replaces the list's content with the sources of a mission; it is empty for an unknown one.
void FillVIPPerkSources(List<Text>& vipPerkSources, std::string_view missionId,
                        const GameContent& gameContent);

}  // namespace Tessarin::RewardsUtils
