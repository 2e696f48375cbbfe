#pragma once
#include "engine/maths/Random.h"

namespace Tessarin::RandomUtils {

// Returns a random element by weight, or null when there are no elements. Elements have a Weight or point to
// something that has one. Those with a weight of 0 or less are never chosen, unless there are no others; then
// the last one is returned.
//
//   if (const WeatherScenario* scenario = Pick(scenarios, &levelRandom)) …
template <class Things>
auto* Pick(Things&& things, Random* random = nullptr) {
  const auto pointer = [](auto& thing) {
    if constexpr (requires { thing->Weight; })
      return &*thing;
    else
      return &thing;
  };
  std::int64_t total = 0;
  for (auto& thing : things) total += std::max(pointer(thing)->Weight, 0);
  const double roll = random ? random->fraction() : Random::global().floatIn(0, 1);

  float reached = 0;
  decltype(pointer(*things.begin())) picked = nullptr;
  for (auto& thing : things) {
    picked = pointer(thing);
    if (picked->Weight <= 0) continue;
    reached += static_cast<float>(picked->Weight) / static_cast<float>(total);
    if (roll <= reached) break;
  }
  return picked;  // The last one is also returned when rounding has left the sum just below the roll.
}

// Shuffles the elements; all orders are equally likely.
template <class T>
void Shuffle(std::vector<T>& things) {
  for (int count = static_cast<int>(things.size()); count > 1; --count)
    std::swap(things[count - 1], things[Random::global().intIn(0, count)]);
}

// Both values are equally likely.
inline bool Boolean() { return Random::global().intIn(0, 2) == 0; }

}  // namespace Tessarin::RandomUtils
