#pragma once
#include "engine/maths/Random.h"

namespace Tessarin {

// Returns a random element; all are equally likely. There must be at least one.
template <std::ranges::forward_range Things>
auto& GetRandomElement(Things& things) {
  const auto count = static_cast<std::int32_t>(std::ranges::distance(things));
  if (count == 0) throw NotFoundError("There is no element to choose from");
  return *std::ranges::next(std::ranges::begin(things), Random::global().intIn(0, count));
}

// Removes and returns the last element, or returns a new one when there is none.
template <std::default_initializable T>
T PopOrCreateNewElement(std::vector<T>& stack) {
  if (stack.empty()) return T();
  T top = std::move(stack.back());
  stack.pop_back();
  return top;
}

}  // namespace Tessarin
