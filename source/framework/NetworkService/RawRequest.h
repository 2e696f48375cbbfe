#pragma once
#include "engine/http/Headers.h"

namespace Aldoran::Network {

// A request as it is sent.
struct RawRequest {
  std::string method;  // "GET"
  std::string url;
  Headers headers;
  std::string data;
};

}  // namespace Aldoran::Network
