#pragma once
#include "framework/IDisposable.h"

namespace Tessarin {

// Rewarded adverts.
class IAdManager : public Aldoran::IDisposable {
 public:
  // Names the player whom the backend rewards for adverts. No advert is offered before this call.
  virtual void SetVantorId(const std::string& userId) = 0;
};

}  // namespace Tessarin
