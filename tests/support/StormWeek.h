#pragma once
#include "backend/Backend.h"
#include "engine/device/Clock.h"

namespace engine {

// Lets the backend's clock show noon before the storm ends and the tide begins. That is every other week.
inline void advanceToTheStorm(backend::Backend& backend) {
  constexpr double fortnight = 1'209'600;
  const double untilThen = (DateTime::utc(2126, 1, 13, 12) - Clock::utcNow()).totalSeconds();
  backend.advanceClock(Duration::fromSeconds(std::fmod(untilThen, fortnight)));
}

}  // namespace engine
