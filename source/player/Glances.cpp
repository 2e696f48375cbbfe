#include "player/Glances.h"

#include "framework/UI/ViewStateChanges.h"

namespace player {

bool Glances::isDue() {
  constexpr double secondsBetweenLooks = 0.5;
  const double now = engine::Loop::exactRealTime();
  const std::uint64_t changes = Aldoran::UI::CountViewStateChanges();
  if (viewStateChanges_ == changes && std::abs(now - lastLook_) < secondsBetweenLooks) return false;
  viewStateChanges_ = changes;
  lastLook_ = now;
  return true;
}

}  // namespace player
