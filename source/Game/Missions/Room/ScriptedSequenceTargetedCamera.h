#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace engine {
class RigCamera;
}

namespace Tessarin {

class ScriptedSequenceElement;

struct ScriptedSequenceTargetedCameraFields {
  Ref<RigCamera> _camera;  // If null, the one on the same object.
  Text _targetId;          // The track id of the element to follow.
};

// A camera for scripted sequences that follows an element of the room, for example a mob that is created
// during the mission.
class ScriptedSequenceTargetedCamera : public BridgedComponent, ScriptedSequenceTargetedCameraFields {
 public:
  const Text& GetTargetId() const { return _targetId; }
  void SetTarget(const ScriptedSequenceElement& target);

 protected:
  void validate() override;
};

}  // namespace Tessarin
