#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

namespace Aldoran::Network {
class IJSONSerializer;
}

namespace Tessarin {

class BackendCore;

// Sends the backend the ids by which advertisers and the attribution service know this player's phone, unless
// it has them already. Without permission to track they are "undefined", which also takes back those that the backend has.
// The game doesn't depend on its success.
Task<> UpdateThirdPartyIdsAsync(std::shared_ptr<BackendCore> backendCore,
                                std::shared_ptr<const Aldoran::Network::IJSONSerializer> serializer,
                                Text playerId, bool isTrackingAllowed);

}  // namespace Tessarin
