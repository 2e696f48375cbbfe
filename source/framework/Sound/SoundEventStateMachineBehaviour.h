#pragma once
#include "engine/animation/StateBehaviour.h"

namespace Aldoran::Sound {

struct SoundEventStateMachineBehaviourFields {
  Text _onStateEnterEventId;
  Text _onStateExitEventId;
};

// Posts sound events on the animator's object when it enters and leaves the state.
class SoundEventStateMachineBehaviour final : public StateBehaviour, SoundEventStateMachineBehaviourFields {
 public:
  void onEnter(SceneObject& object, const StateInfo&, int) override { Post(_onStateEnterEventId, object); }
  void onExit(SceneObject& object, const StateInfo&, int) override { Post(_onStateExitEventId, object); }

 private:
  static void Post(const Text& eventId, SceneObject& object);
};

}  // namespace Aldoran::Sound
