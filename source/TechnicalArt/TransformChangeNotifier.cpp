/*
 * Checks the change flag of its transform in each frame and raises the event when it is set.
 */
#include "TechnicalArt/TransformChangeNotifier.h"

#include "engine/scene/Transform.h"

template struct reflect::Class<Tessarin::TransformChangeNotifier, engine::Component>;

namespace Tessarin {

void TransformChangeNotifier::onUpdate() {
  if (!transform().changed()) return;
  OnTransformChanged(transform());
  // Cleared after the event, so a change that a listener makes to this transform isn't reported
  // again.
  transform().clearChanged();
}

}  // namespace Tessarin
