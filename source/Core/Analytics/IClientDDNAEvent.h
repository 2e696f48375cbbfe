#pragma once

namespace Tessarin {

// An analytics event that is also sent to the analytics service of another company. All others are sent only
// to our own backend.
class IClientDDNAEvent {
 public:
  virtual ~IClientDDNAEvent() = default;
  virtual std::string GetType() const = 0;
  virtual Map<Json> GetParams() const = 0;  // They are sent in this order.
};

}  // namespace Tessarin
