#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

// Reports, at most once in a frame, that its object was moved, rotated or scaled.
class TransformChangeNotifier : public Component {
 public:
  Event<Transform&> OnTransformChanged;
  Event<> OnDestroyed;

 protected:
  void onUpdate() override;
  void onDestroyed() override { OnDestroyed(); }
};

}  // namespace Tessarin
