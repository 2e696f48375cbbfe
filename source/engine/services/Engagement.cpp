/*
 * Collects events behind a gate: the consent question must be answered before start(), and
 * record() keeps an event only while the service runs and may collect.
 */
#include "engine/services/Engagement.h"

#include "engine/services/Phone.h"

namespace engine {

Task<bool> Engagement::askWhetherConsentIsRequired() {
  return answerLater([this] {
    // Set when the answer arrives, not when the question is asked, so start() in the same frame
    // still throws.
    wasAskedAboutConsent_ = true;
    return isConsentRequired;
  });
}

void Engagement::start(std::string userId) {
  if (!wasAskedAboutConsent_)
    throw StateError("the engagement service doesn't know yet whether it needs a consent");
  userId_ = std::move(userId);
  isRunning_ = true;
}

void Engagement::record(Record event) {
  // Worked out for each event, so a later consent takes effect without a restart. Where consent is
  // required, toUse without toExport gives false.
  const bool isAllowed = !isConsentRequired || (consent && consent->toUse && consent->toExport);
  if (isRunning_ && isAllowed) events.push_back(std::move(event));
}

void Engagement::registerForPushNotifications() {
  forget(answerLater([this] {
    if (pushToken.empty())
      onRegistrationFailed("this device takes no push notifications");
    else
      onRegistered(pushToken);
  }));
}

}  // namespace engine
