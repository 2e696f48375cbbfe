#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Vec3.h"

namespace engine {

struct CameraNoiseProfileFields {
  Vec3 position{0.12f, 0.12f, 0};  // The farthest shift along the camera's own axes.
  Vec3 angles{0.3f, 0.3f, 0.2f};   // The farthest turn about them, in degrees.
  float frequency = 12;            // About so many swings in a second.
};

// How a camera shakes when the gains are 1. Each of the six channels has Perlin noise of its own.
class CameraNoiseProfile : public Asset, public CameraNoiseProfileFields {
 public:
  struct Sample {
    Vec3 position, angles;
  };
  Sample at(double seconds) const;
};

}  // namespace engine
