#pragma once
#include "engine/physics/Collider.h"

namespace Tessarin {

struct SwitchAudioTriggerFields {
  std::uint32_t _collisionLayer = 0;  // A mask of the layers that trigger it.
  Text _switchGroupName;
  Text _enterSwitch, _exitSwitch;    // States of that group. A blank one has no effect.
  bool _isBindedToAnimator = false;  // Sets the switch on the model of a character, which plays its sounds.
};

// Sets a sound switch on the characters that enter its trigger, for example to change their footsteps on a
// wooden pier. Belongs on the object with the trigger collider.
class SwitchAudioTrigger : public Component, SwitchAudioTriggerFields {
 public:
  void ProcessEvent(const Text& switchState, const Collider& collider) const;

 protected:
  void onContactEnter(Collider& other) override { ProcessEvent(_enterSwitch, other); }
  void onContactExit(Collider& other) override { ProcessEvent(_exitSwitch, other); }
};

}  // namespace Tessarin
