/*
 * Closes BootView on entry and then moves on unconditionally to GameplayState, so nothing in this
 * state waits or fails.
 */
#include "State/Loading/LoadingDoneState.h"

#include "State/WorldMap/GameplayState.h"
#include "View/StartUp/BootView.h"
#include "View/TessarinPersistentUISubsystem.h"

namespace Tessarin {

void LoadingDoneState::OnEnter() { GetServices().persistentUI->CloseView<BootView>(); }

Transition LoadingDoneState::GetTransition() { return Transition::InnerEntry<GameplayState>(); }

}  // namespace Tessarin
