/*
 * Records the mandatory consent in the device's preferences and leads on to the login. OnEnter
 * either opens the screen and leaves the rest to HandleContinueRequested, or sets _shouldContinue
 * at once, for which GetTransition waits.
 */
#include "State/Consent/LocalConsentState.h"

#include "State/Login/VantorLoginState.h"
#include "Utilities/Constants/StoredValues.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/text/Format.h"

namespace Tessarin {

static std::string GetPreferenceKey() {
  return format(Constants::ConsentIds::kLocalAcceptedPrefix, Constants::ConsentIds::kMandatoryGDPR);
}

bool LocalConsentState::IsAcceptedOnDevice() { return Device::preferences().has(GetPreferenceKey()); }

void LocalConsentState::OnEnter() {
  TessarinStateMachine& machine = GetTessarinStateMachine();
  const bool isEndingAnonymousMode = machine.GetTargetContext().Type == ContextType::AnonymousModeEnd;
  // An anonymous session passes without a question unless its target context is the end of that
  // mode. Otherwise the screen appears only if the device has no acceptance yet.
  if ((isEndingAnonymousMode || !machine.IsAnonymousMode()) && !IsAcceptedOnDevice()) {
    _screen.Show(GetServices(), Constants::ConsentIds::kMandatoryGDPR, [this] { HandleContinueRequested(); });
    return;
  }
  if (isEndingAnonymousMode) machine.SetAnonymousMode(false);
  _shouldContinue = true;
}

void LocalConsentState::OnExit() {
  _screen.Close();  // a reboot may come before the answer
}

Transition LocalConsentState::GetTransition() {
  return _shouldContinue ? Transition::Sibling<VantorLoginState>() : Transition::None();
}

void LocalConsentState::HandleContinueRequested() {
  // IsAcceptedOnDevice tests only whether the key exists, so the 1 carries no meaning.
  Device::preferences().setInt(GetPreferenceKey(), 1);
  _screen.Close();
  GetTessarinStateMachine().SetAnonymousMode(false);
  _shouldContinue = true;
}

}  // namespace Tessarin
