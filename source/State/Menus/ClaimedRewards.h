#pragma once
#include "GameData/Rewards.h"
#include "State/SessionServices.h"

namespace Tessarin {

class GenericRewardsView;
class TessarinView;

// The rewards of a claim.
struct ClaimedRewards {
  List<Reward> Rewards;
  Text Origin;  // Where the player has claimed them, for analytics.
  // The place where the icons start. Null uses the default place.
  Ref<const engine::Transform> DooberStartTarget;
  Ref<TessarinView> Screen;  // Ignores the back key until he has collected them.
};

// Shows a list of the rewards. When the player closes it, they fly to their counters, and crates are opened.
// This continues even if he leaves the screen meanwhile. Does nothing without rewards.
void ShowClaimedRewards(const SessionServices& services, const ClaimedRewards& claimed);
// Does so for a list that is shown already, and then also calls the function.
void ReleaseWhenCollected(const SessionServices& services, GenericRewardsView& view, Text origin,
                          Ref<TessarinView> screen, std::function<void()> whenCollected = {});
// For rewards that can't be listed now: only the counters show them.
void ReleaseRewards(const SessionServices& services, const List<Reward>& rewards);

}  // namespace Tessarin
