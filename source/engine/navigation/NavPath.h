#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

enum class NavPathStatus : std::uint8_t {
  Invalid,
  Partial,  // The path leads to the nearest place to the goal that can be reached.
  Complete,
};

struct NavPath {
  std::vector<Vec3> corners;  // Includes the start and the end; a single corner when they are the same place.
  NavPathStatus status = NavPathStatus::Invalid;

  bool complete() const { return status == NavPathStatus::Complete; }
  void clear() { *this = {}; }
};

}  // namespace engine
