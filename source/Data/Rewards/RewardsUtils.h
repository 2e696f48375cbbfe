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

// ---- Conversions between the content's rewards and the backend's. Functions for lists append.

Reward ToReward(const Models::ReceivedReward& receivedReward);  // Without the item-specific data.
void ToRewards(const List<Models::ReceivedReward>& receivedRewards, List<Reward>& rewards);
// A negative amount becomes 0.
Reward ToReward(const ProgressionReward& progressionReward, std::int32_t amount);
Models::ReceivedReward ToReceivedReward(const Reward& reward);
Reward FromAldoranToDataModels(const Models::Reward& aldoranReward);
void FromAldoranToDataModels(const List<Models::Reward>& aldoranRewards, List<Reward>& rewards);

// ---- Choosing the rewards that count, and those that are shown.

bool ValidateRewardRequirements(const Reward& reward, const IPlayerState& player,
                                const GameContent& gameContent);
// An absent list stays absent.
List<Reward> FilterBySatisfiedRequirements(const List<Reward>& rewards, const IPlayerState& player,
                                           const GameContent& gameContent);
// Returns, for each predicted reward, the first one with the same id, type and amount, if there is one.
List<Reward> FilterByPredictedRewards(const List<Reward>& rewards, const List<Reward>& predictedRewards);
bool IsSkippedMissionRewardShowable(const Reward& reward);
bool IsForTheFightOnly(std::string_view rewardType);  // True for effects and abilities.

// Appends the rewards that a screen shows. Leaves out experience and levels of the player or a mastery, and
// amounts of 0. All rewards from the same gacha crate are shown as that crate; with `openGacha`, its content
// is shown, but no collections.
void GetRewardsToDisplay(const List<Reward>& allRewards, List<Reward>& displayedRewards, bool openGacha,
                         const IPlayerState& player, const GameContent& gameContent);

// Returns the chance, from 0 to 1, that a picked loot item is really given. Throws FormatError when it is no
// number.
float GetTriggerChance(const LootItem& item);

// ---- Subscriptions.

// Multiplies and divides the amounts by the perks of the player's active subscriptions that have one of the
// sources, and rounds once at the end. An "Addition" perk appends a second reward in a currency that is
// already among them.
void ApplySubscriptionPerks(List<Reward>& rewards, const Map<VIP>& vips, const List<Text>& sourceIds,
                            const IPlayerState& player);
bool HasAnySource(const SubscriptionPerk& perk, const List<Text>& sourceIds);
// Replaces the content of the list with the sources of a mission. It is empty for an unknown one.
void FillVIPPerkSources(List<Text>& vipPerkSources, std::string_view missionId,
                        const GameContent& gameContent);

}  // namespace Tessarin::RewardsUtils
