/*
 * Instantiates the reflection data for the kinds of event data, and gives a function name to the
 * events of a clip that have none.
 */
#include "Data/Animation/AnimationEventData.h"

#include "engine/animation/AnimationClip.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::AnimationEventData, engine::Asset>;
template struct reflect::Class<Tessarin::FireProjectileEventData, Tessarin::AnimationEventData>;
template struct reflect::Class<Tessarin::FXEventData, Tessarin::AnimationEventData,
                               Tessarin::FXEventDataFields>;

namespace Tessarin {

void NameUnnamedEvents(AnimationClip& clip) {
  List<AnimationEvent> events = clip.events();
  // An event without an object becomes "IgnoreEvent", because the cast of null gives null.
  // Existing names stay, so a second call changes nothing.
  for (AnimationEvent& event : events)
    if (isBlank(event.function))
      event.function = dynamic_cast<FXEventData*>(event.object.get()) ? "PlayFXData" : "IgnoreEvent";
  clip.setEvents(std::move(events));
}

}  // namespace Tessarin
