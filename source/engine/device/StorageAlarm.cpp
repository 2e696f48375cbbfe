/*
 * Passes each alarm to Loop::post, so that the handlers of onRaised don't run inside raise().
 */
#include "engine/device/StorageAlarm.h"

#include "engine/frame/Loop.h"

namespace engine {

void StorageAlarm::raise() {
  Loop::post([] { onRaised.callAll(); });
}

}  // namespace engine
