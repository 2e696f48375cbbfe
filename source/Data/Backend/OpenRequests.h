#pragma once

namespace Aldoran::Network {
class Request;
}

// The game's requests that have no answer yet. At the end of a session they are given up: one that still waits for a busy
// server would otherwise buy something in the next session, which doesn't hear of it and may be another player's.
namespace Tessarin::OpenRequests {

void Add(const std::shared_ptr<Aldoran::Network::Request>& request);
void AbortAll();

}  // namespace Tessarin::OpenRequests
