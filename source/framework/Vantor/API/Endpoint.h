#pragma once
#include "framework/NetworkService/Endpoint.h"

// The operations of the backend, one header for each area: the first part of the path. Each is a plain struct,
// as Endpoint says; what they send and get stands in Models/. VantorCore makes requests of them.
namespace Aldoran::Vantor::API {

using Network::Endpoint;
using enum Network::HttpMethod;

}  // namespace Aldoran::Vantor::API
