/*
 * Links a rig camera during validation, and later makes it follow and face the element that is
 * passed in.
 */
#include "Game/Missions/Room/ScriptedSequenceTargetedCamera.h"

#include "Game/Missions/Room/ScriptedSequenceElement.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/camera/RigCamera.h"

template struct reflect::Class<Tessarin::ScriptedSequenceTargetedCamera, Tessarin::BridgedComponent,
                               Tessarin::ScriptedSequenceTargetedCameraFields>;

namespace Tessarin {

void ScriptedSequenceTargetedCamera::validate() { LinkRequired(*this, _camera, "_camera"); }

// Needs a linked camera. It passes on the transform, not a position, so the target may move.
void ScriptedSequenceTargetedCamera::SetTarget(const ScriptedSequenceElement& target) {
  _camera->follow = _camera->lookAt = &target.transform();
}

}  // namespace Tessarin
