#pragma once
#include "framework/Vantor/Core/VantorRequestConverter.h"

namespace Tessarin {
namespace Network = Aldoran::Network;

// The headers that the game adds to every request: a new id, with which the backend recognises a repeated
// request and doesn't carry it out twice, and the device's time zone.
struct GameHeaders {
  static constexpr std::string_view kRequestId = "x-tessarin-request-id";
  // Seconds; positive to the east.
  static constexpr std::string_view kTimeZoneOffset = "x-vantor-client-timezone-offset";

  static void AddTo(Headers& headers);
};

// A converter that adds these headers to its requests.
template <std::derived_from<Network::RequestConverter> TBase>
class WithGameHeaders final : public TBase {
 public:
  std::optional<Network::RawRequest> ConvertRequest(
      const Network::RequestDefinition& definition, Network::INetworkConfig& config,
      const Headers& sessionHeaders, const Network::IJSONSerializer& serializer) const override {
    auto request = TBase::ConvertRequest(definition, config, sessionHeaders, serializer);
    if (request) GameHeaders::AddTo(request->headers);
    return request;
  }
};

// The converter for the backend's requests, which containers find, and one for other network services.
using TessarinVantorRequestConverter = WithGameHeaders<Aldoran::Vantor::Core::VantorRequestConverter>;
using TessarinRequestConverter = WithGameHeaders<Network::RequestConverter>;

}  // namespace Tessarin
