#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

struct FTUEWidgetFields {
  Text _ftueWidgetId;
};

// Base of the parts of a screen whose animations the tutorial waits for. The animation clips of its object or
// the derived class must call the two handlers, or the tutorial waits for ever.
class FTUEWidget : public Component, FTUEWidgetFields {
 public:
  const Text& GetFTUEWidgetId() const { return _ftueWidgetId; }

  Event<FTUEWidget&> OnWidgetOpeningDone, OnWidgetClosingDone;

  void HandleOpeningAnimationFinished() { OnWidgetOpeningDone(*this); }
  void HandleClosingAnimationFinished() { OnWidgetClosingDone(*this); }
};

}  // namespace Tessarin
