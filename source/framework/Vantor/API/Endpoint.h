#pragma once
#include "framework/NetworkService/Endpoint.h"

// The operations of the backend, with one header for each area, which is the first part of the path. Each
// operation is a plain struct, as Endpoint explains. The data that they send and receive is in Models/.
// VantorCore creates requests from them.
namespace Aldoran::Vantor::API {

using Network::Endpoint;
using enum Network::HttpMethod;

}  // namespace Aldoran::Vantor::API
