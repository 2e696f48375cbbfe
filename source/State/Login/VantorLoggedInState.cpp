#include "State/Login/VantorLoggedInState.h"

#include "State/IAdManager.h"
#include "State/IFirebaseMessagingController.h"
#include "State/Login/PlayerStore.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Update/UpdateDataState.h"
#include "engine/device/DeviceFacts.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Analytics/PerformanceEvents.h"
#include "framework/Build/Version.h"

namespace Tessarin {

void VantorLoggedInState::OnEnter() {
  TessarinStateBase::OnEnter();
  const TessarinStateMachine& machine = GetTessarinStateMachine();
  const std::string& userId = machine.GetVantorLoginHelper().GetVantorUserId();
  if (IAdManager* ads = machine.GetAdManager()) ads->SetVantorId(userId);
  machine.GetAnalyticsDispatcher().LogEvent(Aldoran::Analytics::ClientDeviceEvent(
      Device::facts().version + "." + Aldoran::Build::Version::GetBuildVersion()));
  OpenPlayerStore(userId);
  if (auto* messaging = machine.GetFirebaseMessagingController()) messaging->InitializeFirebaseMessaging();
}

Transition VantorLoggedInState::GetTransition() { return Transition::InnerEntry<UpdateDataState>(); }

}  // namespace Tessarin
