#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Utilities/Scene/Layers.h"

namespace Tessarin {

struct AudioProximityTriggerFields {
  float _transitionDelayOnExit = 3;  // In seconds of real time. If negative, leaving is never reported.
  std::uint32_t _triggerers = ShiftedLayerIds::Hero;
  Ref<TriggerZone> _audioTriggerZone;
};

// Reports to objectives when the hero is near, so that the music can change. Leaving is reported after a
// delay, and not at all if the hero returns in time.
class AudioProximityTrigger : public Component, AudioProximityTriggerFields {
 public:
  Event<> OnAudioTriggerEntered, OnAudioTriggerExited;

 protected:
  void onStart() override;

 private:
  void HandleEnter(Collider& collider);
  void HandleExit(Collider& collider);
  Steps ReportExitLater();

  // The delay after the latest exit. Earlier ones can't be cancelled.
  std::shared_ptr<Routine> _transitionRoutine;
};

}  // namespace Tessarin
