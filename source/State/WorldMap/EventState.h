#pragma once
#include "State/TessarinStateBase.h"
#include "View/TessarinView.h"

namespace Tessarin {

// The screen of the live events, until the player goes back to the hub.
class EventState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  bool HandleBackRequested();

  Ref<TessarinView> _eventView;
};

}  // namespace Tessarin
