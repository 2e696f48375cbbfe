#pragma once
#include "Data/Combat/FXData.h"

namespace engine {
class AnimationClip;
}

namespace Tessarin {

// The data of events in animation clips.
struct AnimationEventData : Asset {
 protected:
  AnimationEventData() = default;
};

// Fires the projectile whose index is the event's number.
struct FireProjectileEventData : AnimationEventData {};

struct FXEventDataFields {
  FXData Data;
  bool AreVFXDeletedOnStateChange = false;  // The visual effects end when the animation state changes.
  Text SoundEventToPlayOnStateChange;
};
struct FXEventData : AnimationEventData, FXEventDataFields {};

// For clips that are played without a character. It sets the function names of events that have none, so that
// they call an AnimationEventListener, which has one function for events with an effect and one for the
// others.
void NameUnnamedEvents(AnimationClip& clip);

}  // namespace Tessarin
