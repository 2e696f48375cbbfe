/*
 * Checks the analytics events that clients send, one at a time or in a batch, and answers with a
 * new record id for each. Nothing is kept, and no session is asked for, so events from before the
 * login are accepted too.
 */
#include "backend/Analytics.h"

#include "engine/core/Guid.h"

namespace backend {
namespace {

Models::FirehoseRecordId store(const Models::GameDataAnalyticsBody& event) {
  if (event.eventType.empty() || event.userId.empty() || event.timestamp <= 0 || !isGuid(event.eventId))
    throw Refusal::ofInput("an event needs a type, a user, a time and an id of its own");
  if (event.userId.view().starts_with("##") || !event.timestampReliable)
    throw Refusal::ofInput("an event was sent before its user or time was known");
  return {newGuid()};
}

}  // namespace

Analytics::Analytics(Backend& backend) {
  backend.answer(this, &Analytics::take);
  backend.answer(this, &Analytics::takeSeveral);
}

Models::FirehoseRecordId Analytics::take(const API::GameDataAnalytics::GameDataAnalyticsSend& asked, Call&) {
  if (!asked.body) throw Refusal::ofInput("the event is missing");
  return store(*asked.body);
}

Models::FirehoseRequestResponse Analytics::takeSeveral(
    const API::GameDataAnalytics::GameDataAnalyticsBatchSend& asked, Call&) {
  Models::FirehoseRequestResponse stored{.FailedPutCount = 0, .RequestResponses = noItems};
  // One invalid event refuses the whole batch, because the exception drops the ids collected so
  // far. That's why the count of failures stays 0.
  for (const auto& event : asked.body) stored.RequestResponses.push_back(store(event));
  return stored;
}

}  // namespace backend
