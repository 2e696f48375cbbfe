#pragma once

namespace Tessarin {

// An analytics event that also goes to the analytics service of another company. Events without this
// interface stay with our own backend.
class IClientDDNAEvent {
 public:
  virtual ~IClientDDNAEvent() = default;
  virtual std::string GetType() const = 0;
  virtual Map<Json> GetParams() const = 0;  // sent in this order
};

}  // namespace Tessarin
