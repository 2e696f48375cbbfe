#pragma once
#include "framework/IDisposable.h"

namespace Tessarin {

// Rewarded adverts.
class IAdManager : public Aldoran::IDisposable {
 public:
  virtual void SetVantorId(
      const std::string& userId) = 0;  // whom the backend rewards; no adverts before that
};

}  // namespace Tessarin
