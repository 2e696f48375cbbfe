#pragma once
#include "Core/Sound/AudioController.h"

namespace Tessarin {

// The sounds of an attack, a part of its authored data. An event without a name is silent.
struct ProjectileSoundEvents {
  Text _fireEvent;        // on the attacker
  Text _startRangeEvent;  // a burst begins
  Text _stopRangeEvent;
  Text _defaultImpactEvent;  // on what flies, when it hits

  void PostFireEvent(const Ref<SceneObject>& gameObject) const {
    AudioController::PostEvent(_fireEvent, gameObject);
  }
  void PostStartRangeEvent(const Ref<SceneObject>& gameObject) const {
    AudioController::PostEvent(_startRangeEvent, gameObject);
  }
  void PostStopRangeEvent(const Ref<SceneObject>& gameObject) const {
    AudioController::PostEvent(_stopRangeEvent, gameObject);
  }
  void PostImpactEvent(const Ref<SceneObject>& gameObject) const {
    AudioController::PostEvent(_defaultImpactEvent, gameObject);
  }
};

}  // namespace Tessarin
