#pragma once
#include "engine/assets/Asset.h"

namespace engine {

// The shaders that a graphics card compiles before they are needed. Our display uses no shaders, so the calls
// are only counted.
class ShaderCollection : public Asset {
 public:
  void warmUp() { ++warmUps_; }
  int warmUps() const { return warmUps_; }

 private:
  int warmUps_ = 0;
};

}  // namespace engine
