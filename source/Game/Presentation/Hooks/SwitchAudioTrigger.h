#pragma once
#include "engine/physics/Collider.h"

namespace Tessarin {

struct SwitchAudioTriggerFields {
  std::uint32_t _collisionLayer = 0;  // The layers that count, as a mask.
  Text _switchGroupName;
  Text _enterSwitch, _exitSwitch;    // States of that group. A blank one sets nothing.
  bool _isBindedToAnimator = false;  // The switch is set on a character's figure, which makes its sounds.
};

// Stands beside a trigger collider, and sets a sound switch on whatever walks through: footsteps on a wooden pier.
class SwitchAudioTrigger : public Component, SwitchAudioTriggerFields {
 public:
  void ProcessEvent(const Text& switchState, const Collider& collider) const;

 protected:
  void onContactEnter(Collider& other) override { ProcessEvent(_enterSwitch, other); }
  void onContactExit(Collider& other) override { ProcessEvent(_exitSwitch, other); }
};

}  // namespace Tessarin
