#pragma once
#include "Core/Bridge/BridgedComponent.h"

namespace Tessarin {

// Passes the event that the hero has left the room from a scripted sequence to the mission. This wins the
// mission.
class ExitController : public Tracked {
 public:
  Event<bool> OnTriggered;  // Passes the parameter `forceExit`.

  void TriggerExit(bool forceExit) const { OnTriggered(forceExit); }
};

struct ExitFields {
  bool _shouldDisplayExitPopup = true;  // Whether the player is asked before leaving.
};

// An exit of a room, with a trigger collider. It deactivates itself in its first frame, until the room
// activates it.
class Exit : public BridgedComponent, ExitFields {
 public:
  Event<bool> OnExitTriggered;  // Raised once after each activation, and always passes false.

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
