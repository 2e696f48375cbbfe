#pragma once
#include "framework/IDisposable.h"

namespace Tessarin {

// Rewarded adverts.
class IAdManager : public Aldoran::IDisposable {
 public:
  // Whom the backend rewards; there are no adverts before that.
  virtual void SetVantorId(const std::string& userId) = 0;
};

}  // namespace Tessarin
