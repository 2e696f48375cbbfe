#pragma once
#include "engine/core/Ref.h"

namespace Tessarin {

class OverheadTarget;
class TrackingUnderfootWidget;
class UnderfootWidget;

// The rings and the marker of a character. Each may be null.
struct CharacterTargetWidgets {
  Ref<UnderfootWidget> OwnUnderfootWidget;
  Ref<TrackingUnderfootWidget> OwnTrackingUnderfootWidget;
  // The character shows these two below and above its target.
  Ref<UnderfootWidget> TargetUnderfootWidget;
  Ref<OverheadTarget> TargetOverheadWidget;

  void SetActive(bool isActive) const;
  void Clean() const;  // Destroys their objects.
};

}  // namespace Tessarin
