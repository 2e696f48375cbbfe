#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace Tessarin {

// Carries the news that the hero has left the room, from a scripted sequence to the mission. That wins the mission.
class ExitController : public Tracked {
 public:
  Event<bool> OnTriggered;  // With forceExit.

  void TriggerExit(bool forceExit) const { OnTriggered(forceExit); }
};

struct ExitFields {
  bool _shouldDisplayExitPopup = true;  // Whether the player is asked before he leaves.
};

// A way out of a room, with a trigger collider. It hides itself in its first frame, and waits for the room to activate it.
class Exit : public BridgedComponent, ExitFields {
 public:
  Event<bool> OnExitTriggered;  // Once for each activation, always with false.

  bool ShouldDisplayExitPopup() const { return _shouldDisplayExitPopup; }
  void Activate();
  void Deactivate();

 protected:
  void onStart() override;
  void onContactEnter(Collider& other) override;

 private:
  bool _isTriggered = false;
};

}  // namespace Tessarin
