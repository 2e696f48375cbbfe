#pragma once
#include "Data/Combat/FXData.h"

namespace engine {
class AnimationClip;
}

namespace Tessarin {

// What events in animation clips carry.
struct AnimationEventData : Asset {
 protected:
  AnimationEventData() = default;
};

// Fires the projectile whose index is the number of the event.
struct FireProjectileEventData : AnimationEventData {};

struct FXEventDataFields {
  FXData Data;
  bool AreVFXDeletedOnStateChange = false;  // The visual effects end when the animation state changes.
  Text SoundEventToPlayOnStateChange;
};
struct FXEventData : AnimationEventData, FXEventDataFields {};

// For clips that are played without a character: an AnimationEventListener has functions for events with an effect and
// for those without. Events that name a function stay as they are.
void NameUnnamedEvents(AnimationClip& clip);

}  // namespace Tessarin
