/*
 * Sets up the session for the account that has logged in, then passes control to the data update
 * inside this state. The login helper must have finished its login before this state is entered,
 * because the ads and the player's store take their user id from it.
 */
#include "State/Login/VantorLoggedInState.h"

#include "State/Login/PlayerStore.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Session/FirebaseMessagingController.h"
#include "State/Store/AdManager.h"
#include "State/Update/UpdateDataState.h"
#include "engine/device/DeviceFacts.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Analytics/PerformanceEvents.h"
#include "framework/Build/Version.h"

namespace Tessarin {

void VantorLoggedInState::OnEnter() {
  const SessionServices& services = GetServices();
  const std::string& userId = services.vantorLoginHelper->GetVantorUserId();
  services.adManager->SetVantorId(userId);
  // Version "1.4" and build version "77" are logged as "1.4.77".
  services.analyticsDispatcher->LogEvent(Aldoran::Analytics::ClientDeviceEvent(
      Device::facts().version + "." + Aldoran::Build::Version::GetBuildVersion()));
  OpenPlayerStore(userId);
  services.firebaseMessagingController->InitializeFirebaseMessaging();
}

Transition VantorLoggedInState::GetTransition() { return Transition::InnerEntry<UpdateDataState>(); }

}  // namespace Tessarin
