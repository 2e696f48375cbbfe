#include "State/Login/AttributionEvents.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"

namespace Tessarin::AttributionEvents {
namespace {

constexpr const char* kInstall = "af_install";
constexpr const char* kRegistration = "af_complete_registration";

// A preference with the event's name remembers it. False: it was sent before.
bool MarkAsSent(const char* eventName) {
  if (Device::preferences().has(eventName)) return false;
  Device::preferences().setInt(eventName, 1);
  return true;
}

}  // namespace

void SendInstallOnce() {
  if (MarkAsSent(kInstall)) phone<Attribution>().sendEvent({.name = kInstall});
}

void SendRegistrationOnce(const std::string& userId, const std::string& providerKey) {
  if (!MarkAsSent(kRegistration)) return;
  phone<Attribution>().setUserId(userId);
  phone<Attribution>().sendEvent({kRegistration, {{"af_registration_method", providerKey}}});
}

}  // namespace Tessarin::AttributionEvents
