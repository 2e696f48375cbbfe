#pragma once
#include "engine/http/Headers.h"
#include "framework/NetworkService/Endpoint.h"
#include "framework/NetworkService/RequestResponse.h"

namespace Aldoran::Network {

// The values that one request sends, and the place for its answer. Converters use this class; the calling
// code has a DefinitionOf its endpoint:
//
//   DefinitionOf<GetAccount> definition;
//   definition.data.path.currencyName = "gems";
//   …                                            the request is sent
//   if (auto* account = definition.GetSuccess()) …
class RequestDefinition {
 public:
  RequestDefinition(const RequestDefinition&) = delete;
  virtual ~RequestDefinition() = default;

  const Endpoint endpoint;
  Headers headers;  // They replace headers of the same name from the configuration and the session.
  Text bodyText;    // When it is set, it is sent as it is, in place of the endpoint's body.
  RequestResponse response;

  virtual EndpointValues GetValues() const = 0;

 protected:
  RequestDefinition(const Endpoint& to, RequestResponse expected)
      : endpoint(to), response(std::move(expected)) {}
};

template <class TEndpoint>
struct SuccessOf : std::type_identity<void> {};
template <class TEndpoint>
  requires requires { typename TEndpoint::Success; }
struct SuccessOf<TEndpoint> : std::type_identity<typename TEndpoint::Success> {};

template <class TEndpoint>
class DefinitionOf : public RequestDefinition {
 public:
  using Success = typename SuccessOf<TEndpoint>::type;

  DefinitionOf() : RequestDefinition(TEndpoint::endpoint, RequestResponse::For<Success>()) {
    if constexpr (requires { typename TEndpoint::Failure; })
      response.template SetFailureType<typename TEndpoint::Failure>();
    if constexpr (requires { TEndpoint::responseMessages; })
      response.responseMessages = TEndpoint::responseMessages;
  }

  TEndpoint data;

  EndpointValues GetValues() const override { return EndpointValues::Of(data); }

  // Returns the endpoint's result; null before the answer, after an error, and when the answer can't be read.
  const Success* GetSuccess() const
    requires(!std::is_void_v<Success>)
  {
    return response.template Get<Success>();
  }
};

}  // namespace Aldoran::Network
