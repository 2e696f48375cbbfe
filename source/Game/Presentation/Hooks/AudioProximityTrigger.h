#pragma once
#include "Game/Missions/Interactive/TriggerZone.h"
#include "Utilities/Scene/Layers.h"

namespace Tessarin {

struct AudioProximityTriggerFields {
  float _transitionDelayOnExit = 3;  // Seconds of real time. Negative: leaving is never reported.
  std::uint32_t _triggerers = ShiftedLayerIds::Hero;
  Ref<TriggerZone> _audioTriggerZone;
};

// Tells the objectives when the hero comes near, so that the music can change. Leaving is told late, and not at all
// when the hero comes back in time.
class AudioProximityTrigger : public Component, AudioProximityTriggerFields {
 public:
  Event<> OnAudioTriggerEntered, OnAudioTriggerExited;

 protected:
  void onStart() override;

 private:
  void HandleEnter(Collider& collider);
  void HandleExit(Collider& collider);
  Steps ReportExitLater();

  std::shared_ptr<Routine> _transitionRoutine;  // Only the latest exit can be taken back.
};

}  // namespace Tessarin
