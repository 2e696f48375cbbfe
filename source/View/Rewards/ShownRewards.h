#pragma once
#include "View/BaseUISubsystem.h"

namespace Tessarin {

// Whether the player is looking at something that he has got: a list of rewards, crates or a new creature. What comes by
// itself waits until he has collected it, such as a new level or somebody who speaks to him.
bool AreRewardsShown(const BaseUISubsystem& ui);

}  // namespace Tessarin
