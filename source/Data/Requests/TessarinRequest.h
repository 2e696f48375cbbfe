#pragma once
#include "Data/Models/TessarinRequestResponse.h"
#include "framework/NetworkService/Endpoint.h"

namespace Tessarin {
namespace Network = Aldoran::Network;

using Network::Endpoint;
using Network::HttpMethod;

// Base of the game's own operations on the backend, one header for each area. BackendCore makes requests of them
// and hands out their answers.
struct TessarinRequest {
  using Success = TessarinRequestResponse;
  // Nothing changes on the backend, so nobody needs to know whether a failed one was carried out. So it is with GET.
  static constexpr bool onlyReads = false;
};

// For operations that expect an object but read nothing in it.
struct EmptyBody {};

}  // namespace Tessarin
