#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace engine {
class RigCamera;
}

namespace Tessarin {

class ScriptedSequenceElement;

struct ScriptedSequenceTargetedCameraFields {
  Ref<RigCamera> _camera;  // Looked for on the same object when it is left out.
  Text _targetId;          // The track id of the element.
};

// A camera for scripted sequences that follows an element of the room, such as a mob that is made only during play.
class ScriptedSequenceTargetedCamera : public BridgedComponent, ScriptedSequenceTargetedCameraFields {
 public:
  const Text& GetTargetId() const { return _targetId; }
  void SetTarget(const ScriptedSequenceElement& target);

 protected:
  void validate() override;
};

}  // namespace Tessarin
