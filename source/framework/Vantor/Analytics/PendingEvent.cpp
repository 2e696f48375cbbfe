#include "framework/Vantor/Analytics/PendingEvent.h"

#include "engine/reflection/Json.h"
#include "engine/text/Unicode.h"

namespace Aldoran::Vantor::Analytics {

namespace {
void Fill(Text& event, const Json& tag, const Json& value) {
  event = replaceAll(event, tag.toText(), value.toText());
}
}  // namespace

void PendingEvent::SetUser(const Text& userId) {
  Fill(serializedEvent, userIdTag, userId);
  pendingUser = false;
}

void PendingEvent::SetTime(std::int64_t timestamp, bool isReliable) {
  Fill(serializedEvent, timestampTag, timestamp);
  Fill(serializedEvent, timestampReliableTag, isReliable);
  pendingTime = false;
}

}  // namespace Aldoran::Vantor::Analytics
