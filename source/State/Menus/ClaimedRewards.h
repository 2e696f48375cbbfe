#pragma once
#include "GameData/Rewards.h"
#include "State/SessionServices.h"

namespace Tessarin {

class TessarinView;

// What the backend has given the player for a claim.
struct ClaimedRewards {
  List<Reward> Rewards;
  Text Origin;  // Where he has claimed them, for analytics.
  // Where their icons start; none: wherever they do by default.
  Ref<const engine::Transform> DooberStartTarget;
  Ref<TessarinView> Screen;  // It refuses the back key until he has collected them.
};

// Lists them. When the player closes the list, they fly to their counters, and the crates among them open. This goes on
// to its end also when he leaves the screen meanwhile. Without rewards nothing happens.
void ShowClaimedRewards(const SessionServices& services, const ClaimedRewards& claimed);
// For rewards that come when there is no place to list them: the counters just show them.
void ReleaseRewards(const SessionServices& services, const List<Reward>& rewards);

}  // namespace Tessarin
