/*
 * Sends events to the attribution service and stores a mark for each, so that later calls return
 * early. The marks for the install and the registration are in the device's preferences, the
 * others in the key-value store that OpenPlayerStore initializes with a user id.
 * PlanDayTwoRetentionOnce has to run before SendDayTwoRetentionOnce can send anything, because it
 * stores the time that the latter waits for.
 */
#include "State/Login/AttributionEvents.h"

#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Constants/Time.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"

namespace Tessarin::AttributionEvents {
namespace {

constexpr const char* kInstall = "af_install";
constexpr const char* kRegistration = "af_complete_registration";
constexpr const char* kDayTwoRetention = "af_d2_retention";
constexpr const char* kTutorialCompletion = "af_tutorial_completion";

// Returns false when the event was sent before. A preference with the event's name remembers that.
bool MarkAsSent(const char* eventName) {
  if (Device::preferences().has(eventName)) return false;
  // The mark is set before the caller sends, so an event isn't repeated if the app stops in
  // between.
  Device::preferences().setInt(eventName, 1);
  return true;
}

}  // namespace

void SendInstallOnce() {
  if (MarkAsSent(kInstall)) phone<Attribution>().sendEvent({.name = kInstall});
}

void SendRegistrationOnce(const std::string& userId, const std::string& providerKey) {
  if (!MarkAsSent(kRegistration)) return;
  // The id is set first, so that the service knows it when the registration event is sent.
  phone<Attribution>().setUserId(userId);
  phone<Attribution>().sendEvent({kRegistration, {{"af_registration_method", providerKey}}});
}

void SendDayTwoRetentionOnce(const Aldoran::Vantor::Time::VantorTime& vantorTime) {
  using namespace Constants::PlayerPrefStrings;
  if (KeyValueStoreUtils::Exists(kAppsFlyerDayTwoRetentionEventSent)) return;
  const auto time =
      parseDouble(KeyValueStoreUtils::GetString(kAppsFlyerDayTwoRetentionEventTime, ""), invariantCulture);
  // Without a planned time, the default "" yields no number, and nothing is sent or marked.
  if (!time || VantorTimeExtensions::SecondsUntil(vantorTime, *time) > 0) return;
  phone<Attribution>().sendEvent({.name = kDayTwoRetention});
  KeyValueStoreUtils::SetInt(kAppsFlyerDayTwoRetentionEventSent, 1);
}

void PlanDayTwoRetentionOnce(const Aldoran::Vantor::Time::VantorTime& vantorTime) {
  using namespace Constants;
  // The first time is kept, or each later call would move the second day further away.
  if (KeyValueStoreUtils::Exists(PlayerPrefStrings::kAppsFlyerDayTwoRetentionEventTime)) return;
  const double secondDay = VantorTimeExtensions::NowInSeconds(vantorTime) + Time::kSecondsInDay;
  // Writing and reading both use the invariant culture, so the number can still be read after the
  // phone's language changes.
  KeyValueStoreUtils::SetString(PlayerPrefStrings::kAppsFlyerDayTwoRetentionEventTime,
                                formatValue(secondDay, {}, invariantCulture));
}

void SendTutorialCompletionOnce() {
  using namespace Constants::PlayerPrefStrings;
  if (KeyValueStoreUtils::Exists(kAppsFlyerTutorialCompletionEventSent)) return;
  phone<Attribution>().sendEvent({.name = kTutorialCompletion});
  KeyValueStoreUtils::SetInt(kAppsFlyerTutorialCompletionEventSent, 1);
}

}  // namespace Tessarin::AttributionEvents
