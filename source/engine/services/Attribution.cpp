/*
 * Simulates the attribution service: answers come a frame later, and events are kept in memory
 * unless the service is stopped.
 */
#include "engine/services/Attribution.h"

#include "engine/services/Phone.h"

namespace engine {

void Attribution::start(bool isStopped) {
  started = true;
  stopped = isStopped;
}

std::string Attribution::installId() { return lastingId("AttributionId"); }

Task<std::string> Attribution::makeInviteLink() {
  return answerLater(
      [this] { return inviteLink.empty() ? throw IoError("no invite link could be made") : inviteLink; });
}

void Attribution::openLink(std::string link) {
  forget(answerLater([this, link = std::move(link)] {
    // Listeners are counted when the answer runs, so one added right after openLink() still gets
    // the link. A second unheard link replaces the first.
    if (onUniversalLink.size() > 0)
      onUniversalLink(link);
    else
      unheardLink_ = link;
  }));
}

void Attribution::sendEvent(Event event) {
  if (stopped) return;
  logInfo("Attribution event " + event.name);
  events.push_back(std::move(event));
}

}  // namespace engine
