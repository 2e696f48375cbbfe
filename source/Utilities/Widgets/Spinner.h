#pragma once
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace Tessarin {

struct SpinnerFields {
  Vec3 SpinSpeed{0, 0, -1};  // Degrees per second about its own axes.
};

// Turns its object for ever.
class Spinner : public Component, SpinnerFields {
 public:
  using SpinnerFields::SpinSpeed;

 protected:
  void onUpdate() override;
};

}  // namespace Tessarin
