#pragma once
#include "Data/Models/TessarinRequestResponse.h"
#include "framework/NetworkService/Endpoint.h"

namespace Tessarin {
namespace Network = Aldoran::Network;

using Network::Endpoint;
using Network::HttpMethod;

// Base of the game's own operations on the backend. There is one header for each area. BackendCore creates
// requests from them and distributes the answers.
struct TessarinRequest {
  using Success = TessarinRequestResponse;
  // When true, the request changes nothing on the backend, so it doesn't matter whether a failed one was
  // carried out. The same is true for GET.
  static constexpr bool onlyReads = false;
};

// For operations that require a JSON object but read nothing in it.
struct EmptyBody {};

}  // namespace Tessarin
