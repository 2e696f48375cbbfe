/*
 * Passes a simulated link to the event through answerLater(), not inside the call.
 */
#include "engine/services/PushMessages.h"

#include "engine/services/Phone.h"

namespace engine {

void PushMessages::openLink(std::string link) {
  forget(answerLater([this, link = std::move(link)] { onDynamicLink(link); }));
}

}  // namespace engine
