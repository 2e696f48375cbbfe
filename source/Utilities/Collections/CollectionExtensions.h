#pragma once
#include "engine/maths/Random.h"

namespace Tessarin {

// Each is as likely as the others. There has to be one.
template <std::ranges::forward_range Things>
auto& GetRandomElement(Things& things) {
  const auto count = static_cast<std::int32_t>(std::ranges::distance(things));
  if (count == 0) throw NotFoundError("There is no element to choose from");
  return *std::ranges::next(std::ranges::begin(things), Random::global().intIn(0, count));
}

// Takes the last one, or a new one when there is none left.
template <std::default_initializable T>
T PopOrCreateNewElement(std::vector<T>& stack) {
  if (stack.empty()) return T();
  T top = std::move(stack.back());
  stack.pop_back();
  return top;
}

}  // namespace Tessarin
