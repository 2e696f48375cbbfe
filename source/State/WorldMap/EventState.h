#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

class EventView;

// The screen of the live events.
class EventState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  bool HandleBackRequested();

  Ref<EventView> _eventView;
};

}  // namespace Tessarin
