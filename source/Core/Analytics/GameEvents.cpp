/*
 * Computes the event fields that a caller doesn't supply in their final form.
 */
#include "Core/Analytics/GameEvents.h"

#include "engine/reflection/Enumeration.h"

namespace Tessarin {

// An age of 12 gives "kid" and 13 gives "13"; zero and negative numbers also give "kid".
AgeGateResponseEvent::AgeGateResponseEvent(int ageEntered)
    : BaseEvent({.age = ageEntered <= 12 ? "kid" : std::to_string(ageEntered)}) {}

FTUEStepEvent::FTUEStepEvent(FTUEStepEventData data) : BaseEvent(std::move(data)) {
  // Replaces any version that the caller has put into the data.
  Data.ftue_version = FTUEVersion;
}

PlayerChangeNameEvent::PlayerChangeNameEvent(bool nameAccepted, RejectReason rejectReason)
    : BaseEvent({.name_accepted = nameAccepted, .reject_reason = reflect::nameOf(rejectReason)}) {}

}  // namespace Tessarin
