/*
 * Keeps rewards as JSON text in the device's key-value store, one entry for each origin. Add()
 * appends to an entry, Forget() deletes it, and TryShow() empties both entries into a single view.
 */
#include "State/Store/UnseenRewards.h"

#include "Data/Rewards/RewardsUtils.h"
#include "State/SessionServices.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/reflection/Enumeration.h"
#include "engine/reflection/Records.h"

namespace Tessarin::UnseenRewards {

// The enumerator's name is part of the key, as in "UnseenRewards_Crates", so renaming one would
// orphan the lists already on devices.
static std::string GetStoreKey(Origin origin) { return format("UnseenRewards_{0}", reflect::nameOf(origin)); }

static List<Reward> FindKept(Origin origin) {
  const Text kept = KeyValueStoreUtils::GetString(GetStoreKey(origin), {});
  if (kept.empty()) return noItems;
  try {
    return reflect::fromJson<List<Reward>>(kept);
  } catch (const FormatError& error) {
    // Text that can't be read counts as an empty list, and the next Add() that has something to
    // keep overwrites it.
    logWarning(std::string("Rewards that the player hasn't seen can't be read: ") + error.what());
    return noItems;
  }
}

// Not the points of a ranking, nor what has only helped in the fight.
static bool IsPossession(const Reward& reward) {
  return reward.type != Constants::RewardTypes::kLeaderboard && !RewardsUtils::IsForTheFightOnly(reward.type);
}

// Nothing is compared with the kept list, so adding the same rewards twice lists them twice.
void Add(Origin origin, const List<Reward>& rewards) {
  List<Reward> all = FindKept(origin);
  std::ranges::copy_if(rewards, std::back_inserter(all), &IsPossession);
  if (!all.empty()) KeyValueStoreUtils::SetString(GetStoreKey(origin), reflect::toJson(all));
}

void Forget(Origin origin) { KeyValueStoreUtils::Delete(GetStoreKey(origin)); }

bool TryShow(const SessionServices& services) {
  List<Reward> unseen = noItems;
  for (const Origin origin : {Origin::Crates, Origin::Victory}) {
    for (const Reward& reward : FindKept(origin)) unseen.push_back(reward);
    // Deleted before the view opens, so each list is offered once at most. A new origin must be
    // added to this loop as well.
    Forget(origin);
  }
  // The counters have them already, so no icons fly.
  return !unseen.empty() &&
         services.sessionUI->ShowView<GenericRewardsView>({.Rewards = unseen,
                                                           .DescriptionKey = "generic_Reward_Unseen_desc",
                                                           .HaveAlreadyBeenRewarded = true,
                                                           .OpenGacha = true}) != nullptr;
}

}  // namespace Tessarin::UnseenRewards
