#pragma once
#include "engine/reflection/Text.h"
#include "engine/tasks/Task.h"

namespace Aldoran::Network {
class IJSONSerializer;
}

namespace Tessarin {

class BackendCore;

// Tells the backend by which ids the advertisers and the attribution service know this player's phone, if it doesn't
// know them yet. Nobody waits for that to succeed.
Task<> UpdateThirdPartyIdsAsync(std::shared_ptr<BackendCore> backendCore,
                                std::shared_ptr<const Aldoran::Network::IJSONSerializer> serializer,
                                Text playerId);

}  // namespace Tessarin
