#pragma once
#include "Data/Backend/TessarinWebRequestOperationProvider.h"

namespace Tessarin {

// While one of these exists, a large download slows the network down, and no request counts as late.
class HeavyNetworkOperation {
 public:
  explicit HeavyNetworkOperation(TessarinWebRequestOperationProvider& provider) : _provider(&provider) {
    provider.GetNetworkLoad().isHeavyNetworkOperationInProgress = true;
  }
  HeavyNetworkOperation(const HeavyNetworkOperation&) = delete;
  HeavyNetworkOperation& operator=(const HeavyNetworkOperation&) = delete;
  ~HeavyNetworkOperation() {
    if (_provider) _provider->GetNetworkLoad().isHeavyNetworkOperationInProgress = false;
  }

 private:
  Ref<TessarinWebRequestOperationProvider> _provider;
};

}  // namespace Tessarin
