/*
 * Finds the sequence manager beside the director when the graph starts, then calls it on a clip's
 * first frame. onClipPaused() sets the flag that permits a call, and each call clears it.
 */
#include "State/Sequences/Clips/ManagerClips.h"

#include "engine/scene/SceneObject.h"
#include "engine/timelines/TimelineDirector.h"

template struct reflect::Class<Tessarin::SkipPartPlayableBehaviour, engine::ClipBehaviour>;
template struct reflect::Class<Tessarin::ChangeObjectsActivationPlayableBehaviour, engine::ClipBehaviour>;

namespace Tessarin {

void GetManagerPlayableBehaviour::onGraphStart() { Manager = director()->object().find<SequenceManager>(); }

void GetManagerPlayableBehaviour::onFrame(float, SceneObject*) {
  if (std::exchange(_firstFrame, false)) FirstFrame();
}

}  // namespace Tessarin
