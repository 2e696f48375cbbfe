#pragma once
#include "engine/reflection/Members.h"

namespace Aldoran::Network {

enum class HttpMethod : std::uint8_t { Get, Post, Put, Create, Delete, Head, Patch };

// The address of an endpoint. Each "{name}" in the path is replaced by the path value of that name.
//
// Each operation of a server is a plain struct with its name. Its members are the values that a request
// carries, under the names that the server uses:
//
//   struct GetPurchases {
//     static constexpr Endpoint endpoint{HttpMethod::Get, "/players/{playerId}/purchases"};
//     using Success = List<Models::Purchase>;   what comes back: a record, a List, Text or Json, or nothing
//     struct Path {
//       Required<Text> playerId;                no request goes out before it is set
//     } path;
//     struct Query {
//       std::optional<std::int32_t> limit;      left out while it isn't set
//     } query;
//     Shared<Models::Filter> body;
//   };
//
// The struct may also name the type of error bodies, `using Failure = …;` (void: they aren't read), and texts
// for HTTP statuses, `static constexpr ResponseMessage responseMessages[] = {{404, "No such player"}};`.
struct Endpoint {
  HttpMethod method;
  std::string_view path;
};

struct ResponseMessage {
  int status;
  std::string_view text;
};

// The members of such a struct, for code that reads them by reflection.
struct EndpointValues {
  struct Part {
    const reflect::Type* type = nullptr;  // Null when the endpoint has no such member.
    const void* value = nullptr;
  };
  Part path, query, body;

  template <class TEndpoint>
  static EndpointValues Of(const TEndpoint& endpoint) {
    EndpointValues values;
    if constexpr (requires { endpoint.path; }) values.path = PartOf(endpoint.path);
    if constexpr (requires { endpoint.query; }) values.query = PartOf(endpoint.query);
    if constexpr (requires { endpoint.body; }) values.body = PartOf(endpoint.body);
    return values;
  }

 private:
  template <class T>
  static Part PartOf(const T& part) {
    return {&reflect::typeOf<T>(), &part};
  }
};

}  // namespace Aldoran::Network
