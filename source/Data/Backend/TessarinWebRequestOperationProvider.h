#pragma once
#include "Data/Backend/TessarinWebRequestOperation.h"
#include "framework/NetworkService/IRequestOperationProvider.h"

namespace Tessarin {

// The transport of all network services. There is one for the whole run of the program:
//
//   const auto provider = Resolver::GetInstance<TessarinWebRequestOperationProvider>();
//
// Its settings apply to requests that are queued afterwards. Only the load applies to all.
class TessarinWebRequestOperationProvider final : public Service, public Network::IRequestOperationProvider {
 public:
  bool isAnonymous = true;  // True until the player has an account.
  RetryDelegate retryDelegate;

  NetworkLoad& GetNetworkLoad() { return *_networkLoad; }

  std::shared_ptr<Network::IRequestOperation> CreateOperation() override {
    return std::make_shared<TessarinWebRequestOperation>(_networkLoad, isAnonymous, retryDelegate);
  }

 private:
  std::shared_ptr<NetworkLoad> _networkLoad = std::make_shared<NetworkLoad>();
};

}  // namespace Tessarin
