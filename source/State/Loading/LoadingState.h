#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// A stand-in for the state that is to load the player's data and the assets and lead into the game. It loads
// nothing.
//
// Without an account it does at once what the end of the tutorial mission will do: it sends the player on to
// consent and login. With an account the game goes no further than here.
class LoadingState final : public TessarinStateBase {
 protected:
  void OnEnter() override {
    TessarinStateMachine& machine = GetTessarinStateMachine();
    if (machine.IsAnonymousMode()) machine.SetTargetContext(ContextType::AnonymousModeEnd);
    // Open place: DatabaseController::LoadAsync() and MobPowerController::BuildAllMobPowerLevels().
    // Open place: with an account, StoreController::InitializeAsync() is started once the player's data has come.
  }
};

}  // namespace Tessarin
