#pragma once
#include <set>

#include "engine/http/ServerRequest.h"

namespace Tessarin {

// Returns the operations that source/backend/README.md lists for whoever runs the game's server, such as
// "GET /config/{keyName}".
const std::set<std::string>& askedOperations();

// Returns the requests that are for none of these, without duplicates.
std::set<std::string> unlistedRequests(const std::vector<ServerRequest>& requests);

}  // namespace Tessarin
