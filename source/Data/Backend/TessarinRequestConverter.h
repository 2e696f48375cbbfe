#pragma once
#include "framework/Vantor/Core/VantorRequestConverter.h"

namespace Tessarin {
namespace Network = Aldoran::Network;

// What the game tells the backend with every request: a new id, by which the backend knows a repeated request
// and doesn't carry it out twice, and the device's time zone.
struct GameHeaders {
  static constexpr std::string_view kRequestId = "x-tessarin-request-id";
  // In seconds, east is +.
  static constexpr std::string_view kTimeZoneOffset = "x-vantor-client-timezone-offset";

  static void AddTo(Headers& headers);
};

// A converter whose requests have these headers.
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

// That of the backend's requests, which containers find, and one for other network services.
using TessarinVantorRequestConverter = WithGameHeaders<Aldoran::Vantor::Core::VantorRequestConverter>;
using TessarinRequestConverter = WithGameHeaders<Network::RequestConverter>;

}  // namespace Tessarin
