/*
 * Opens the value store under a fixed id that stands for a player without an account, then enters
 * the data update unless the target context already ends this mode.
 */
#include "State/Login/VantorAnonymousState.h"

#include "State/Consent/LocalConsentState.h"
#include "State/Login/PlayerStore.h"
#include "State/Update/AnonymousUpdateDataState.h"

namespace Tessarin {

static constexpr const char* kFakeVantorId = "AnonymousUser";

void VantorAnonymousState::OnEnter() { OpenPlayerStore(kFakeVantorId); }

Transition VantorAnonymousState::GetTransition() {
  if (GetTessarinStateMachine().GetTargetContext().Type == ContextType::AnonymousModeEnd)
    return Transition::Sibling<LocalConsentState>();
  return Transition::InnerEntry<AnonymousUpdateDataState>();
}

}  // namespace Tessarin
