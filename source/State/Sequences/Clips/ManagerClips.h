#pragma once
#include "State/Sequences/SequenceManager.h"
#include "engine/timelines/Timeline.h"

namespace Tessarin {

// A clip that calls the manager beside the director, once each time that the play head enters it.
class GetManagerPlayableBehaviour : public ClipBehaviour {
 protected:
  void onGraphStart() override;
  void onClipPaused() override { _firstFrame = true; }
  void onFrame(float seconds, SceneObject* bound) override;
  virtual void FirstFrame() = 0;

  Ref<SequenceManager> Manager;

 private:
  bool _firstFrame = false;
};

// Jumps to the next point to which the player could skip.
class SkipPartPlayableBehaviour : public GetManagerPlayableBehaviour {
 protected:
  void FirstFrame() override { Manager->Skip(); }
};

class ChangeObjectsActivationPlayableBehaviour final : public GetManagerPlayableBehaviour {
  void FirstFrame() override { Manager->ChangeObjectsActivation(); }
};

}  // namespace Tessarin
